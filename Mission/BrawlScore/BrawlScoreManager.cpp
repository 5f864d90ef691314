#include "Mission/BrawlScore/BrawlScoreManager.h"

#include "Engine/Objects/ComponentClass.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Police/IPoliceManager.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<BrawlScoreManager> componentClass{"BrawlScoreManager", Singleton};

static constexpr const char* BrawlRecord = "BrawlRecord";

void BrawlScoreManager::Describe(Fields& fields)
{
    fields("timeToAggressiveAction", timeToAggressiveAction)("brawlActions", brawlActions);
    fields("brawlTitleMessages", brawlTitleMessages);
}

void BrawlScoreManager::PostResolved()
{
    commonGameUIController->EnableBrawlPanel(false);
}

void BrawlScoreManager::OnBrawlAction(std::string_view brawlName)
{
    if (!brawlIsActive)
        StartBrawl();
    const auto action = std::ranges::find(brawlActions, brawlName, &BrawlAction::name);
    if (action != brawlActions.end())
    {
        const float factor = static_cast<float>(policeManager->CurrentCriminalStars()) * 0.1f + 1.0f;
        currentScore += static_cast<int>(std::nearbyint(factor * static_cast<float>(action->score)));
        timeLeft = static_cast<float>(timeToAggressiveAction);
    }
    ShowTitle();
    if (currentScore > record)
    {
        record = currentScore;
        preferenceManager->SaveValue(BrawlRecord, record);
    }
    commonGameUIController->ChangeBrawlScore(currentScore);
}

void BrawlScoreManager::StartBrawl()
{
    brawlIsActive = true;
    currentScore = 0;
    record = preferenceManager->LoadValue(BrawlRecord, 0);
    commonGameUIController->EnableBrawlPanel(true);
}

// At most one at a time.
void BrawlScoreManager::ShowTitle()
{
    const auto passed = std::ranges::find_if(brawlTitleMessages, [this](const BrawlTitleMessage& title)
                                             { return title.scoreBorder < currentScore && !title.achieved; });
    if (passed == brawlTitleMessages.end())
        return;
    passed->achieved = true;
    commonGameUIController->ShowBrawlMessage(localizationManager->Translate(passed->text));
}

void BrawlScoreManager::CountDown()
{
    if (!brawlIsActive)
        return;
    timeLeft -= 1.0f;
    if (timeLeft <= 0.0f)
        StopBrawl();
}

void BrawlScoreManager::StopBrawl()
{
    brawlIsActive = false;
    currentScore = 0;
    commonGameUIController->EnableBrawlPanel(false);
}
