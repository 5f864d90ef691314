#include "Mission/Collections/CollectionManager.h"

#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Sprite.h"
#include "Mission/Pickups/PickupInfo.h"
#include "Mission/Pickups/PickupSpawner.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

static const ComponentClass<CollectionManager> componentClass{"CollectionManager", Singleton};

namespace
{
const std::string CollectionContainersKey = "CollectionContainers";
const std::string CollectionCompletePrefix = "CollectionComplete";
const std::string CollectionSetCompletePrefix = "CollectionSetComplete";
constexpr const char* SpecialRewardDueKey = "CollectionSpecialRewardDue"; // in case the game ends before it is paid
constexpr std::string_view PiecePrefix = "Pickup/Collection/";

const std::map<std::string_view, GameStatisticsType> CollectionCounters{
    {"Collection/PoliceDropCollection", GameStatisticsType::DropCopCollection},
    {"Collection/PoliceStarDropCollection", GameStatisticsType::DropCopStarCollection},
    {"Collection/Bomb", GameStatisticsType::BombCollection},
    {"Collection/Book", GameStatisticsType::BookCollection},
    {"Collection/Cigar", GameStatisticsType::CigarCollection}};
}

void CollectionManager::PostResolved()
{
    collectionTypes = databaseManager->GetAllInfoByType<CollectionInfo>();
    loadSceneManager->AddListener<LoadSceneEvent>(this, &CollectionManager::OnSceneLoad);
}

// The first location that brings pieces.
void CollectionManager::OnSceneLoad(const SceneEventParametrs&)
{
    const auto* helper = collectionContainers.empty() ? Scenes::FindComponent<PickupSpawnerHelper>() : nullptr;
    if (!helper)
        return;
    for (const Ref<PickupSpawner>& spawner : helper->pickupSpawners)
    {
        const auto* pickup = databaseManager->FindInfo<PickupInfo>(spawner->pickupName);
        const auto* piece = dynamic_cast<const class CollectionPickup*>(pickup);
        // One that the catalogue has lost keeps its number for those behind it.
        if (!piece && (pickup || !spawner->pickupName.starts_with(PiecePrefix)))
            continue;
        CollectionContainer container;
        container.index = static_cast<int>(collectionContainers.size());
        if (piece)
            container.collectionInfo = databaseManager->FindInfo<CollectionInfo>(piece->collectionName);
        container.isCollected =
            preferenceManager->LoadValue(CollectionContainersKey + std::to_string(container.index), false);
        if (!container.isCollected)
            container.id = pickupManager->CreatePickupNonConsumable(
                spawner->pickupName, 1, spawner->Object().Position(), spawner->Object().Rotation(), false, nullptr);
        collectionContainers.push_back(container);
    }
    isSpecialRewardDue = preferenceManager->LoadValue(SpecialRewardDueKey, false);
}

// Taking

void CollectionManager::CollectionPickup(const PickupInfo& info, int id)
{
    const auto* piece = dynamic_cast<const class CollectionPickup*>(&info);
    const auto* collection = piece ? databaseManager->FindInfo<CollectionInfo>(piece->collectionName) : nullptr;
    if (!collection)
        return;
    if (const auto counter = CollectionCounters.find(piece->collectionName); counter != CollectionCounters.end())
        gameStatisticsManager->SendEvent(counter->second, 1);
    if (const auto* dropped = dynamic_cast<const DroppableCollectionInfo*>(collection))
        TakeDropped(*dropped);
    else
        TakePlaced(*collection, id);
}

void CollectionManager::TakeDropped(const DroppableCollectionInfo& collection)
{
    if (IsCompleted(collection.collectionName))
        return;
    const int count = preferenceManager->LoadValue(collection.collectionName, 0) + 1;
    preferenceManager->SaveValue(collection.collectionName, count);
    ShowProgress(collection, count, collection.collectionCount);
    if (count >= collection.collectionCount)
        CompleteCollection(collection);
}

void CollectionManager::TakePlaced(const CollectionInfo& collection, int id)
{
    const auto container = std::ranges::find(collectionContainers, id, &CollectionContainer::id);
    if (container == collectionContainers.end())
        return;
    container->isCollected = true;
    preferenceManager->SaveValue(CollectionContainersKey + std::to_string(container->index), true);
    int total = 0;
    int taken = 0;
    GetCollectionsCountsByType(collection, total, taken);
    ShowProgress(collection, taken, total);
    if (taken < total)
        return;
    isSpecialRewardDue =
        collectionTypes.size() >= 2 && std::ranges::all_of(collectionContainers, &CollectionContainer::isCollected);
    preferenceManager->SaveValue(SpecialRewardDueKey, isSpecialRewardDue);
    CompleteCollection(collection);
}

void CollectionManager::ShowProgress(const CollectionInfo& collection, int taken, int total)
{
    commonGameUIController->CreateInGameMessage(fmt::format("{}/{}", taken, total), MessageType::Collect,
                                                collection.icon);
}

// Rewards

void CollectionManager::CompleteCollection(const CollectionInfo& collection)
{
    preferenceManager->SaveValue(collection.collectionName + CollectionCompletePrefix, true);
    Pay(collection.rewardContainer);
    CheckSets();
}

void CollectionManager::CheckSets()
{
    for (const CollectionSetInfo* set : databaseManager->GetAllInfoByType<CollectionSetInfo>())
    {
        const std::string key = set->collectionSetName + CollectionSetCompletePrefix;
        if (preferenceManager->LoadValue(key, false) ||
            !std::ranges::all_of(set->collectionSetNames,
                                 [this](const std::string& name) { return IsCompleted(name); }))
            continue;
        preferenceManager->SaveValue(key, true);
        Pay(set->collectionRewardContainer);
    }
}

void CollectionManager::PhysicsStep()
{
    if (!std::exchange(isSpecialRewardDue, false))
        return;
    preferenceManager->SaveValue(SpecialRewardDueKey, false);
    Pay(specialRewardContainer);
}

void CollectionManager::Pay(const CollectionRewardContainer& container)
{
    if (container.rewardExp > 0)
    {
        expManager->AddExperience(static_cast<float>(container.rewardExp));
        commonGameUIController->CreateInGameMessage(fmt::format("+{} EXP", container.rewardExp),
                                                    MessageType::Experience, nullptr);
    }
    for (const CollectionReward& reward : container.rewards)
        storageManager->GiveReward(reward);
    std::vector<RewardItem> items;
    storageManager->GetUIRewardItems(container.rewards, items);
    if (gameRewardView->IsActive())
        gameRewardView->Close();
    gameRewardView->Open(items);
}

// Answers

bool CollectionManager::IsCompleted(const std::string& collection) const
{
    return preferenceManager->LoadValue(collection + CollectionCompletePrefix, false);
}

bool CollectionManager::IsCollectableAndAvailable(const class CollectionPickup& info) const
{
    const auto* collection = databaseManager->FindInfo<CollectionInfo>(info.collectionName);
    const auto* dropped = dynamic_cast<const DroppableCollectionInfo*>(collection);
    return collection && (!dropped || preferenceManager->LoadValue(info.collectionName, 0) < dropped->collectionCount);
}

void CollectionManager::GetCollectionsCountsByType(const CollectionInfo& collectionInfo, int& total,
                                                   int& pickedUp) const
{
    total = pickedUp = 0;
    for (const CollectionContainer& container : collectionContainers)
        if (container.collectionInfo == &collectionInfo)
        {
            ++total;
            pickedUp += container.isCollected;
        }
}
