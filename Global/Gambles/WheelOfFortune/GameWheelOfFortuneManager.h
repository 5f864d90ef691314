#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Component.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/Gambles/WheelOfFortune/UI/IWheelOfFortuneView.h"
#include "Global/Gambles/WheelOfFortune/WheelReward.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Player/IPlayerLeisure.h"
#include "Mission/RewardUI/IGameRewardView.h"

// Brings up the wheel every few minutes, when it disturbs nothing, and gives the prize.
class GameWheelOfFortuneManager final : public Component, public IGameWheelOfFortuneManager
{
public:
    void PostResolved() override {}
    bool IsRewardReady() const override { return adsManager->IsRewardReady(true); }
    void GetReward(bool doubleReward) override;
    void StopFortuneWheel() override;
    void StartWheel() override;
    void CloseWheel() override { gameWheelOfFortuneTimeManager->ResetWheelTimer(); }
    bool IsFirstPlayed() const override { return gameWheelOfFortuneTimeManager->FirstGamePlayed(); }
    bool IsInterstitialShowed() const override { return interstitialShowed; }
    void SetBlockStatus(bool blocked) override { hasBlock = blocked; }
    void AddExtraTimeIfNeeded() override;
    bool IsWheelActive() const override { return gameWheelOfFortuneView->IsActive(); }

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    static constexpr int MaxItems = 19; // cells, where the view has none

    float Period() const { return IsFirstPlayed() ? periodForGameWheel : firstPeriodForGameWheel; }
    void SlowUpdate();
    bool IsDisturbing() const;
    bool CanOpen() const;
    void OpenPanel();
    const WheelReward* FindOwedPrize() const;
    void AddReward(bool hasDouble);
    void Give(const Reward& reward, Sprite* icon, bool isDoubled, std::vector<RewardItem>& rows);
    RewardItem MakeRow(const Reward& reward, Sprite* icon) const;

    // Set by designers
    WheelOfFortuneDatabase* database = nullptr;
    float firstPeriodForGameWheel = 240.0f; // seconds of real time to the first wheel after a start of the game
    float periodForGameWheel = 240.0f;      // and to all others
    std::string sound;

    Inject<IAdsManager> adsManager;
    Inject<IStorageManager> storageManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IGameWheelOfFortuneView> gameWheelOfFortuneView;
    Inject<IGameRewardView> gameRewardView;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IGameWheelOfFortuneTimeManager> gameWheelOfFortuneTimeManager;
    Inject<ISoundManager> soundManager;
    Inject<IPlayerLeisure> playerLeisure;

    SlowUpdateProc slowUpdateProc{{this, &GameWheelOfFortuneManager::SlowUpdate}, 1.0f, true};
    const WheelReward* currentReward = nullptr; // of the open wheel, or owed
    std::vector<int> selectedItems;             // cells that won lately
    bool interstitialShowed = false;
    bool hasBlock = true; // until a quest manager says otherwise
};
