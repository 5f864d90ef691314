#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Collection/CollectionSetInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Collections/ICollectionManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Pickups/IPickupManager.h"
#include "Mission/Player/ExpManager/IExpManager.h"
#include "Mission/RewardUI/IGameRewardView.h"

// Lays out the pieces that the player has not found yet, counts them, and pays for whole collections and sets.
class CollectionManager final : public Component, public ICollectionManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPickupManager>;

    void PostResolved() override;
    int GetCollectionsTypeCount() const override { return static_cast<int>(collectionTypes.size()); }
    void GetCollectionsCountsByType(const CollectionInfo& collectionInfo, int& total, int& pickedUp) const override;
    void CollectionPickup(const PickupInfo& info, int id) override;
    bool IsCollectableAndAvailable(const class CollectionPickup& info) const override;

    void PhysicsStep() override;
    void Describe(Fields& fields) override { fields("specialRewardContainer", specialRewardContainer); }

private:
    // A piece in the city. Its number is its place among the spawners, which saved games rely on.
    struct CollectionContainer
    {
        int id = -1;                                    // of its pickup
        const CollectionInfo* collectionInfo = nullptr; // none when the catalogue has lost it
        int index = 0;
        bool isCollected = false;
    };

    void OnSceneLoad(const SceneEventParametrs&);
    void TakeDropped(const DroppableCollectionInfo& collection);
    void TakePlaced(const CollectionInfo& collection, int id);
    void ShowProgress(const CollectionInfo& collection, int taken, int total);
    void CompleteCollection(const CollectionInfo& collection);
    void CheckSets();
    void Pay(const CollectionRewardContainer& container);
    bool IsCompleted(const std::string& collection) const;

    CollectionRewardContainer specialRewardContainer; // set by designers: for all pieces in the city

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IPickupManager> pickupManager;
    Inject<IStorageManager> storageManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IExpManager> expManager;
    Inject<IGameRewardView> gameRewardView;
    Inject<IGameStatisticsManager> gameStatisticsManager;

    std::vector<const CollectionInfo*> collectionTypes;
    std::vector<CollectionContainer> collectionContainers;
    bool isSpecialRewardDue = false;
};
