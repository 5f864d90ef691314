#pragma once

#include "Engine/Objects/Ref.h"

#include <vector>

class IAdsManager;
class IAerostatManager;
class IBossManager;
class ICommonGameUIController;
class ICurrentActorProcessor;
class ICutsceneUIController;
class IDialogView;
class IGameModeManager;
class IGpsManager;
class IInventoryManager;
class IJumperManager;
class ILocalizationManager;
class IMapManager;
class INPCManager;
class INpcGeneratorManager;
class IPickupManager;
class IPlayerManager;
class IPoliceManager;
class IPoolManager;
class IPreferenceManager;
class IQuestManager;
class IRaceResultsUIController;
class IRuntimeGeneratorID;
class ISectorManager;
class IShopUIController;
class ISlotsManager;
class ISmartCarManager;
class ISoundManager;
class ISpatialObjectManager;
class IStorageManager;
class ITargetMarkManager;
class ITimeScaleManager;
class ITutorialManager;
class IUniversalDialer;
class IVehicleManager;
class QuestAdsHelper;
class QuestAreaCleaner;
class QuestBossHelper;
class QuestCustomPrefabHelper;
class QuestGuideHelper;
class QuestJumperHelper;
class QuestNpcHelper;
class QuestPlayerHelper;
class QuestPoliceHelper;
class QuestScoreHelper;
class QuestSpatialObjectHelper;
class QuestTimerHelper;
class QuestVehicleHelper;
class QuestZoneHelper;
class SceneObject;

// All that the tasks and helpers of quests work with. What it points to lives as long as the mission.
struct QuestReferencesContainer
{
    IPlayerManager* playerManagerInstance = nullptr;
    IPoolManager* poolManagerInstance = nullptr;
    IPickupManager* pickupManagerInstance = nullptr;
    IQuestManager* questManagerInstance = nullptr;
    IDialogView* dialogViewInstance = nullptr;
    ISmartCarManager* smartCarManagerInstance = nullptr;
    IGameModeManager* gameModeManagerInstance = nullptr;
    ITutorialManager* tutorialManagerInstance = nullptr;
    ITimeScaleManager* timeScaleManagerInstance = nullptr;
    IPreferenceManager* preferenceManagerInstance = nullptr;
    ISectorManager* sectorManagerInstance = nullptr;
    IGpsManager* gpsManagerInstance = nullptr;
    ITargetMarkManager* targetMarkManagerInstance = nullptr;
    IAerostatManager* aerostatManagerInstance = nullptr;
    IUniversalDialer* universalDialerInstance = nullptr;
    INPCManager* npcManagerInstance = nullptr;
    std::vector<IVehicleManager*> vehicleManagerInstances;
    IInventoryManager* inventoryManagerInstance = nullptr;
    IPoliceManager* policeManagerInstance = nullptr;
    IRuntimeGeneratorID* generatorIdInstance = nullptr;
    ICommonGameUIController* commonGameUIControllerInstance = nullptr;
    IMapManager* mapManagerInstance = nullptr;
    ICurrentActorProcessor* currentActorProcessorInstance = nullptr;
    ICutsceneUIController* cutsceneUiControllerInstance = nullptr;
    ISlotsManager* slotsManagerInstance = nullptr;
    IStorageManager* storageManagerInstance = nullptr;
    IAdsManager* adsManagerInstance = nullptr;
    IBossManager* bossManagerInstance = nullptr;
    IShopUIController* shopUiController = nullptr;
    INpcGeneratorManager* npcGeneratorManagerInstance = nullptr;
    ISoundManager* soundManager = nullptr;
    ISpatialObjectManager* spatialObjectManagerInstance = nullptr;
    IJumperManager* jumperManagerInstance = nullptr;
    IRaceResultsUIController* raceResultsUiControllerInstance = nullptr;
    ILocalizationManager* localizationManagerInstance = nullptr;

    // What they put into the world and change there is undone when the quest ends.
    QuestAreaCleaner* spawnCleaner = nullptr;
    QuestNpcHelper* npcHelper = nullptr;
    QuestBossHelper* bossHelper = nullptr;
    QuestVehicleHelper* vehicleHelper = nullptr;
    QuestCustomPrefabHelper* customPrefabHelper = nullptr;
    QuestPlayerHelper* playerHelper = nullptr;
    QuestPoliceHelper* policeHelper = nullptr;
    QuestScoreHelper* scoreHelper = nullptr;
    QuestTimerHelper* timerHelper = nullptr;
    QuestZoneHelper* zoneHelper = nullptr;
    QuestAdsHelper* adsHelper = nullptr;
    QuestSpatialObjectHelper* spatialObjectHelper = nullptr;
    QuestJumperHelper* jumperHelper = nullptr;
    QuestGuideHelper* guideHelper = nullptr;

    // Templates
    Ref<SceneObject> greenArrowPrefab; // over the player's quest car
    Ref<SceneObject> redArrowPrefab;   // over an enemy's
    Ref<SceneObject> reachPointPrefab; // where to go, for tasks that bring none of their own
};
