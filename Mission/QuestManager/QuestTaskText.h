#pragma once

#include "Bindero/Core/Inject.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

class ICommonGameUIController;
class ICommonGameView;
class ITutorialManager;

// Tells the player on the screen what to do, and how much of it is done. Gives way to a lesson, which says how.
class QuestTaskText
{
public:
    QuestTaskText();
    ~QuestTaskText();

    // In each frame. Without a text the last one stays.
    void Show(const AbstractTask& task) { Show(task.TextKey(), task.GetProgress(), ""); }
    void Hide();

    // False while something else has to be read first.
    bool ShowNextQuest(std::string_view titleKey);

private:
    // frameKey: a text with a place for the other one, or empty.
    void Show(std::string_view textKey, const AbstractTask::Progress& progress, std::string_view frameKey);

    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ICommonGameView> commonGameView;
    Inject<ILocalizationManager> localizationManager;
    Inject<ITutorialManager> tutorialManager;

    std::string shownKey; // empty while nothing is shown
    AbstractTask::Progress shownProgress;
    LanguageType shownLanguage = LanguageType::None;
    bool isLesson = false; // in its place
};
