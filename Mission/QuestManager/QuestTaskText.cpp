#include "Mission/QuestManager/QuestTaskText.h"

#include "Common/Texts/Texts.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

#include <array>
#include <fmt/format.h>
#include <utility>

QuestTaskText::QuestTaskText() = default;
QuestTaskText::~QuestTaskText() = default;

void QuestTaskText::Show(std::string_view textKey, const AbstractTask::Progress& progress, std::string_view frameKey)
{
    const LanguageType language = localizationManager->GetCurrentLanguageType();
    const bool isNew = !textKey.empty() && (textKey != shownKey || progress != shownProgress);
    if (isNew)
    {
        shownKey = textKey;
        shownProgress = progress;
    }
    const bool wasLesson = std::exchange(isLesson, tutorialManager->IsTutorialSpeaking());
    if (shownKey.empty() || (!isNew && language == shownLanguage && isLesson == wasLesson))
        return;
    shownLanguage = language;
    if (isLesson)
        return commonGameView->ShowQuestTask("");
    std::string text = localizationManager->Translate(shownKey);
    if (!frameKey.empty())
        text = FillPlaces(localizationManager->Translate(frameKey), std::array{text});
    if (shownProgress.total > 0)
        text += fmt::format("  {}/{}", shownProgress.done, shownProgress.total);
    commonGameView->ShowQuestTask(text);
}

bool QuestTaskText::ShowNextQuest(std::string_view titleKey)
{
    if (commonGameUIController->HasOffer() || commonGameView->IsPhonePanelOpened())
    {
        Hide();
        return false;
    }
    Show(titleKey, {}, "QuestNextKey");
    return !isLesson;
}

void QuestTaskText::Hide()
{
    if (!shownKey.empty())
        commonGameView->ShowQuestTask("");
    shownKey.clear();
}
