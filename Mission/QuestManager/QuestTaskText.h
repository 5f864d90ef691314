#pragma once

#include "Bindero/Core/Inject.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

class ICommonGameView;

// Tells the player on the screen what to do, and how much of it is done.
class QuestTaskText
{
public:
    QuestTaskText();
    ~QuestTaskText();

    // In each frame. Without a text the last one stays.
    void Show(const AbstractTask& task) { Show(task.TextKey(), task.GetProgress(), ""); }
    void ShowNextQuest(std::string_view titleKey) { Show(titleKey, {}, "QuestNextKey"); }
    void Hide();

private:
    // frameKey: a text with a place for the other one, or empty.
    void Show(std::string_view textKey, const AbstractTask::Progress& progress, std::string_view frameKey);

    Inject<ICommonGameView> commonGameView;
    Inject<ILocalizationManager> localizationManager;

    std::string shownKey; // empty while nothing is shown
    AbstractTask::Progress shownProgress;
    LanguageType shownLanguage = LanguageType::None;
};
