#include "Mission/QuestManager/QuestTaskText.h"

#include "Mission/CommonGameUI/ICommonGameView.h"

#include <fmt/format.h>

QuestTaskText::QuestTaskText() = default;
QuestTaskText::~QuestTaskText() = default;

void QuestTaskText::Show(const AbstractTask& task)
{
    const LanguageType language = localizationManager->GetCurrentLanguageType();
    const AbstractTask::Progress& progress = task.GetProgress();
    const bool isNew = !task.TextKey().empty() && (task.TextKey() != shownKey || progress != shownProgress);
    if (isNew)
    {
        shownKey = task.TextKey();
        shownProgress = progress;
    }
    if (shownKey.empty() || (!isNew && language == shownLanguage))
        return;
    shownLanguage = language;
    std::string text = localizationManager->Translate(shownKey);
    if (shownProgress.total > 0)
        text += fmt::format("  {}/{}", shownProgress.done, shownProgress.total);
    commonGameView->ShowQuestTask(text);
}

void QuestTaskText::Hide()
{
    if (!shownKey.empty())
        commonGameView->ShowQuestTask("");
    shownKey.clear();
}
