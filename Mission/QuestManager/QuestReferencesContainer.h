#pragma once

#include "Bindero/Core/BinderoContext.h"

#include <vector>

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
    // Any service.
    template <class T>
    T& Get() const
    {
        return context->GetBean<T>();
    }

    BinderoContext* context = nullptr;
    std::vector<IVehicleManager*> vehicleManagerInstances;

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
