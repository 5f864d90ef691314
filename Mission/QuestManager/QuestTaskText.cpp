#include "Mission/QuestManager/QuestTaskText.h"

#include "Global/Localization/ILocalizationManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

#include <fmt/format.h>

QuestTaskText::QuestTaskText() = default;
QuestTaskText::~QuestTaskText() = default;

void QuestTaskText::Show(const AbstractTask& task)
{
    const AbstractTask::Progress& progress = task.GetProgress();
    if (task.TextKey().empty() || (task.TextKey() == shownKey && progress == shownProgress))
        return;
    shownKey = task.TextKey();
    shownProgress = progress;
    std::string text = localizationManager->Translate(shownKey);
    if (progress.total > 0)
        text += fmt::format("  {}/{}", progress.done, progress.total);
    commonGameView->ShowQuestTask(text);
}

void QuestTaskText::Hide()
{
    if (!shownKey.empty())
        commonGameView->ShowQuestTask("");
    shownKey.clear();
}
