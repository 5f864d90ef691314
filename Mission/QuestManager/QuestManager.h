#pragma once

#include "Common/FactManager/IFactReceiver.h"
#include "Common/Map/IBaseMapInfo.h"
#include "Engine/Data/DispensableFile.h"
#include "Engine/Maths/Colour.h"
#include "Mission/QuestManager/Helpers/QuestAdsHelper.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"
#include "Mission/QuestManager/Helpers/QuestBossHelper.h"
#include "Mission/QuestManager/Helpers/QuestCustomPrefabHelper.h"
#include "Mission/QuestManager/Helpers/QuestGuideHelper.h"
#include "Mission/QuestManager/Helpers/QuestJumperHelper.h"
#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/Helpers/QuestPoliceHelper.h"
#include "Mission/QuestManager/Helpers/QuestScoreHelper.h"
#include "Mission/QuestManager/Helpers/QuestSpatialObjectHelper.h"
#include "Mission/QuestManager/Helpers/QuestTimerHelper.h"
#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/Helpers/QuestZoneHelper.h"
#include "Mission/QuestManager/NextQuest.h"
#include "Mission/QuestManager/QuestActionReceiver.h"
#include "Mission/QuestManager/QuestActors.h"
#include "Mission/QuestManager/QuestProgress.h"
#include "Mission/QuestManager/QuestRewards.h"
#include "Mission/QuestManager/QuestRun.h"
#include "Mission/QuestManager/QuestStartPoints.h"
#include "Mission/QuestManager/QuestTaskText.h"
#include "Mission/QuestManager/QuestWeaponOfferController.h"

class BinderoContext;
class ICanvasManager;
class ICommonGameUIController;
class ICurrentActorProcessor;
class IDefaultView;
class IGameStarsUIController;
class IGameStarsView;
class IGameStatisticsManager;
class IGameWheelOfFortuneManager;
class IMainUIController;
class IMapUIController;
class IMenuToolbarView;
class IPickupManager;
class IQuestUIController;
class IRateUsUIController;
class IShopUIController;
class ISoundManager;
class ITimedAnalyticManager;
class IWeaponTestOfferPanelView;
struct GameStarsViewEventParametrs;

// Offers quests, runs one at a time and pays for it.
class QuestManager final : public Component, public IQuestManager, public IPostResolved, public IFactReceiver
{
public:
    using PostResolveDependency = Types<IPreferenceManager, IPoolManager, IMapUIController, ILocalizationManager,
                                        IPickupManager, IPlayerManager, IDatabaseManager>;

    QuestManager();
    ~QuestManager() override;

    void PostResolved() override;

    void FinishQuest(const Quest& quest, bool isCompleted) override;
    void CompleteCurrentQuest() override;
    void FailCurrentQuest() override;
    void AbortCurrentQuest(bool needRestart) override;
    bool IsQuestFinished(std::string_view questId) const override { return progress.IsQuestFinished(questId); }

    const IBaseMapInfo* GetQuestMapInfo(int questMapId) const override { return startPoints.GetMapInfo(questMapId); }
    const IBaseMapInfo* GetCurrentQuestInfo() override;
    bool StartQuestFromMap(int questMapId) override;
    void StartPreparedQuest() override;
    void ResetPreparedQuest() override;

    Vector3 GetQuestActorPosition(int index) const override { return questActors.GetPosition(index); }
    Quaternion GetQuestActorRotation(int index) const override { return questActors.GetRotation(index); }
    bool IsQuestActorAllRight(int index) const override { return questActors.IsAllRight(index); }

    void GiveRewardItemsForQuest(const std::vector<QuestReward>& rewards) override { questRewards.GiveItems(rewards); }
    IQuestAction& GetActionReceiver() override { return questActionReceiver; }
    bool HasQuest() const override { return questRun.CurrentQuest(); }
    int GetMaximumAmountOfMarks() const override { return settings.maximumNumberOfMarks; }
    QuestWeaponInfo GetQuestInfo() const override;

    bool GetQuestTimer(float& timeLeft) const override { return timerHelper.GetQuestTimer(timeLeft); }
    bool IsIDQuestVehicle(int id) const override { return vehicleHelper.IsIDQuestVehicle(id); }
    const std::vector<Vector3>* GetQuestVehicleWayPoints(int id) const override
    {
        return vehicleHelper.GetQuestVehicleWayPoints(id);
    }
    bool IsCarAccelerationAllowed() const override { return playerHelper.isCarAccelerationAllowed; }

    void ReceiveEvent(const HitNPCContainer& fact) override;

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    // What happens behind the black screen.
    enum class Interlude
    {
        None,
        ComingToFeet, // before a prepared quest
        Restarting
    };

    void FillReferences();
    void RefuseWrongQuests();
    void StartQuest(const Quest& quest);
    void StartQuestAtOnce(const Quest& quest);
    void StartFromAfar(const Quest& quest);
    void StartWeaponQuest();
    bool TeleportToStart(const Quest& quest);
    void CompleteQuest(const Quest& quest, int score);
    void OfferWeapon(const WeaponOfferContainer* offer);
    void ResetHelpers();

    void UpdateInterlude();
    void EndInterlude();
    Routine HearOfFrame();
    void UpdateQuest();
    void CheckStartPoints();
    void OfferRestart();
    void AskToGetOut();
    void OnStarsClosed(const GameStarsViewEventParametrs&);
    void OnPlayerDie(const PlayerEventParametrs&);

    struct Settings
    {
        float activateQwestDistance = 2.0f; // metres from which a quest is offered
        int maximumNumberOfMarks = 3;       // on the screen at once
        float pauseForRestartTime = 2.0f;   // seconds of black screen before a quest begins anew
        LayerMask clearAreaMask;            // what may have to make room for a quest
        Colour questZoneMapColor{0.0f, 1.0f, 1.0f, 1.0f};
        Sprite* iconForOffer = nullptr;
        Sprite* iconForRestart = nullptr;
        DispensableFile greenArrow;
        DispensableFile redArrow;
        DispensableFile reachPoint;
        DispensableFile defaultWeaponQuest;
    } settings;

    const Quest* weaponQuest = nullptr; // in which the player tries a weapon

    Inject<BinderoContext> context;
    Inject<ICanvasManager> canvasManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IDefaultView> defaultView;
    Inject<IGameStarsUIController> gameStarsUIController;
    Inject<IGameStarsView> gameStarsView;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IGameWheelOfFortuneManager> wheelOfFortuneManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMainUIController> mainUIController;
    Inject<IMapUIController> mapUiController;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IPlayerManager> playerManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IQuestUIController> questUIController;
    Inject<IRateUsUIController> rateUsUiController;
    Inject<IShopUIController> shopUIController;
    Inject<ISoundManager> soundManager;
    Inject<IStorageManager> storageManager;
    Inject<ITimedAnalyticManager> timedAnalyticsManager;
    Inject<IWeaponTestOfferPanelView> weaponTestOfferPanelView;

    QuestAreaCleaner areaCleaner;
    QuestNpcHelper npcHelper;
    QuestVehicleHelper vehicleHelper;
    QuestCustomPrefabHelper customPrefabHelper;
    QuestPlayerHelper playerHelper;
    QuestPoliceHelper policeHelper;
    QuestScoreHelper scoreHelper;
    QuestTimerHelper timerHelper;
    QuestZoneHelper zoneHelper;
    QuestAdsHelper adsHelper;
    QuestBossHelper bossHelper;
    QuestSpatialObjectHelper spatialObjectHelper;
    QuestJumperHelper jumperHelper;
    QuestGuideHelper guideHelper;
    std::vector<Helper*> helpers; // in the order in which they are updated and reset

    QuestReferencesContainer references;
    QuestProgress progress;
    QuestRun questRun;
    QuestActionReceiver questActionReceiver{questRun, helpers};
    QuestStartPoints startPoints;
    QuestActors questActors;
    QuestRewards questRewards;
    QuestWeaponOfferController questWeaponOfferController;
    QuestTaskText questTaskText;
    NextQuest nextQuest;

    const Quest* preparedQuest = nullptr;  // waits for the player to leave the shop
    bool isStartFar = false;               // of the prepared quest, so that the player is brought there
    const Quest* questToRestart = nullptr; // as soon as the player can
    const Quest* failedQuest = nullptr;    // that the player may try again
    const Quest* endedQuest = nullptr;     // is only offered until the player has left its start
    const Quest* offeredQuest = nullptr;   // at whose start the player is, unless he must get out of his car first
    bool isPaidUp = false;                 // what the last mission owed
    Interlude interlude = Interlude::None;
    double restartTime = 0.0;      // unscaled
    double askAgainToGetOut = 0.0; // game time

    QuestRewardMapInfo currentQuestInfo;
};
