#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Component.h"
#include "Mission/BrawlScore/IBrawlScoreManager.h"

#include <string>
#include <vector>

class ICommonGameUIController;
class ILocalizationManager;
class IPoliceManager;
class IPreferenceManager;

// A brawl lasts as long as one action follows another soon enough. It is worth more the more the player is wanted.
class BrawlScoreManager final : public Component, public IBrawlScoreManager, public IPostResolved
{
public:
    void PostResolved() override;
    void Started() override { StopBrawl(); }
    void PhysicsStep() override { slowUpdate.ProceedOnFixedUpdate(); }

    void OnBrawlAction(std::string_view brawlName) override;
    void StopBrawl() override;
    bool BrawlIsActive() const override { return brawlIsActive; }
    int GetTimeToAggressiveAction() const override { return timeToAggressiveAction; }
    float GetTimeLeft() const override { return timeLeft; }

    // As of the last brawl's beginning, or better.
    int GetRecordScore() const override { return record; }

    void Describe(Fields& fields) override;

private:
    struct BrawlAction
    {
        std::string name; // one of BrawlActionTypes
        int score = 0;

        void Describe(Fields& fields) { fields("name", name)("score", score); }
    };

    // Shown once in a mission, when the score has passed its border.
    struct BrawlTitleMessage
    {
        std::string text; // a key of the translations
        int scoreBorder = 0;
        bool achieved = false;

        void Describe(Fields& fields) { fields("text", text)("scoreBorder", scoreBorder); }
    };

    void StartBrawl();
    void CountDown();
    void ShowTitle();

    // Set by designers
    int timeToAggressiveAction = 0; // seconds
    std::vector<BrawlAction> brawlActions;
    std::vector<BrawlTitleMessage> brawlTitleMessages; // with rising borders

    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ILocalizationManager> localizationManager;
    Inject<IPoliceManager> policeManager;
    Inject<IPreferenceManager> preferenceManager;

    bool brawlIsActive = false;
    float timeLeft = 0.0f; // seconds
    int currentScore = 0;
    int record = 0;
    SlowUpdateProc slowUpdate{{this, &BrawlScoreManager::CountDown}, 1.0f, true};
};
