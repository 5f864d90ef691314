#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/FactManager/IFactReceiver.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Component.h"
#include "Global/Achievements/IAchievementManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"

class GameStatisticsManager final : public Component,
                                    public IGameStatisticsManager,
                                    public IFactReceiver,
                                    public IPostResolved
{
public:
    using PostResolveDependency = Types<IPreferenceManager, IDatabaseManager>;

    void SendEvent(GameStatisticsType type, int count) override;
    void SendEvent(GameStatisticsType type, float count) override;
    void SendEvent(GameStatisticsType type, std::string_view id, float count) override;
    float GetRate(GameStatisticsType type) const override;
    const Rates& GetRates(GameStatisticsType type) const override;
    const GameStatisticsInfo& GetInfos() const override { return *statisticsInfo; }

    void ReceiveEvent(const HitNPCContainer& data) override;
    void ReceiveEvent(const TrafficManagerContainer& data) override;
    void ReceiveEvent(const VehicleDestroyedContainer& data) override;
    void ReceiveEvent(const KillPassengerContainer& data) override;

    void Describe(Fields& fields) override;
    void PostResolved() override;
    void PhysicsStep() override { saveUpdateProc.ProceedOnFixedUpdate(); }

private:
    // What is stored are floats. The sums beside them still grow by a step after thousands of kilometres.
    struct Counter
    {
        float rate = 0.0f;
        double sum = 0.0;
        std::string key;      // of the preference
        bool isSavedInUpdate; // else at each change
    };
    struct Container
    {
        Rates rates;
        std::map<std::string, double, std::less<>> sums; // of those that have grown
        std::string key;
    };

    void Count(GameStatisticsType type) { SendEvent(type, 1); }
    void SaveInSlowUpdate();

    // Set by designers
    std::vector<GameStatisticsType> statsContainerTypes;
    std::vector<GameStatisticsType> savedStatisticTypesInUpdate;
    GameStatisticsInfo* statisticsInfo = nullptr;

    Inject<IPreferenceManager> preferenceManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IAchievementManager> achievementManager;

    std::map<GameStatisticsType, Counter> statsByType;
    std::map<GameStatisticsType, Container> containersByType;
    SlowUpdateProc saveUpdateProc{{this, &GameStatisticsManager::SaveInSlowUpdate}, 2.0f, true};
};
