#include "Mission/Pickups/PickupManager.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Database/ShopItemInfo.h"
#include "Common/Item/CurrencyInfo.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Collections/ICollectionManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Pickups/PickupFlyOut.h"
#include "Mission/Pickups/PickupInfo.h"
#include "Mission/Pickups/PickupObject.h"
#include "Mission/Pickups/PickupSpawner.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>

constexpr int MostLoot = 60;
constexpr float DeepestFall = 200.0f; // metres, of what somebody drops

static const ComponentClass<PickupManager> componentClass{"PickupManager", Singleton};

void PickupManager::Describe(Fields& fields)
{
    fields("flyOutPrefab", flyOutPrefab)("pickThreshold", pickThreshold)("pickupVisibleRange", pickupVisibleRange);
}

void PickupManager::PostResolved()
{
    pickups.reserve(100);
    loadSceneManager->AddListener<LoadSceneEvent>(this, &PickupManager::OnSceneLoaded);
}

// The first location that brings spawners. Those of collections are filled by their own service, those whose entry the
// catalogue has lost stay empty.
void PickupManager::OnSceneLoaded(const SceneEventParametrs&)
{
    const auto* helper = areSpawnersFilled ? nullptr : Scenes::FindComponent<PickupSpawnerHelper>();
    if (!helper)
        return;
    areSpawnersFilled = true;
    for (const Ref<PickupSpawner>& spawner : helper->pickupSpawners)
        if (!databaseManager->FindInfo<CollectionPickup>(spawner->pickupName))
            CreatePickupConsumable(spawner->pickupName, spawner->amount, spawner->Object().Position(),
                                   spawner->Object().Rotation(), spawner->respawnTime, false, nullptr);
}

// Coming and going

int PickupManager::CreatePickupNonConsumable(std::string_view pickupName, int amount, const Vector3& pos,
                                             const Quaternion& rot, bool destroyIfOutVisibleRange,
                                             PickupCallback pickupCallback)
{
    return CreatePickupConsumable(pickupName, amount, pos, rot, -1.0f, destroyIfOutVisibleRange,
                                  std::move(pickupCallback));
}

int PickupManager::CreatePickupConsumable(std::string_view pickupName, int amount, const Vector3& pos,
                                          const Quaternion& rot, float respawnTime, bool destroyIfOutVisibleRange,
                                          PickupCallback pickupCallback)
{
    const int id = runtimeGeneratorID->GetUniqueID();
    const auto* info = databaseManager->FindInfo<PickupInfo>(pickupName);
    const auto* piece = dynamic_cast<const CollectionPickup*>(info);
    if (!info || (piece && !collectionManager->IsCollectableAndAvailable(*piece)))
        return -1;
    RemoveOldLoot();
    pickups.push_back({.id = id,
                       .amount = amount,
                       .info = info,
                       .pickupObject = &PlaceModel(*info, pos, rot),
                       .respawnTime = respawnTime,
                       .destroyIfOutVisible = destroyIfOutVisibleRange,
                       .onPickup = std::move(pickupCallback)});
    return id;
}

int PickupManager::CreatePickupFlyOut(std::string_view pickupName, int amount, const Vector3& pos,
                                      bool destroyIfOutVisibleRange, const Vector3& velocity, Collider* ignoredCollider,
                                      PickupCallback pickupCallback)
{
    const auto* info = databaseManager->FindInfo<PickupInfo>(pickupName);
    if (!info)
        return -1;
    RemoveOldLoot();
    PickupFlyOut& flyOut = poolManager->GetFromPool(*flyOutPrefab, pos, Quaternion::Identity);
    const int id = runtimeGeneratorID->GetUniqueID();
    pickups.push_back({.id = id,
                       .amount = amount,
                       .info = info,
                       .flyOut = &flyOut,
                       .destroyIfOutVisible = destroyIfOutVisibleRange,
                       .onPickup = std::move(pickupCallback)});
    flyOut.Init(*this, id, velocity, ignoredCollider);
    return id;
}

PickupObject& PickupManager::PlaceModel(const PickupInfo& info, const Vector3& position, const Quaternion& rotation)
{
    return poolManager->GetFromPool<PickupObject>(*info.modelPrefab, position, rotation);
}

void PickupManager::FlyOutLanded(int id, const Vector3& pos)
{
    const auto pickup = std::ranges::find(pickups, id, &PickupContainer::id);
    if (pickup == pickups.end() || !pickup->flyOut)
        return;
    pickup->flyOut->DeInit();
    poolManager->ReturnToPool(pickup->flyOut.Get());
    pickup->flyOut = nullptr;
    pickup->pickupObject = &PlaceModel(*pickup->info, pos, Quaternion::Identity);
}

// From a place on a part of a vehicle to the nearer side.
static Vector3 FindPlaceBeside(const IVehiclePresenter& vehicle, const Collider& part, const Vector3& place)
{
    constexpr float farAway = 100.0f; // metres, as the next
    constexpr float room = 0.5f;
    const Vector3 right = Cross(Vector3::Up, vehicle.ForwardDir()).Normalised();
    const Vector3 side = right * Sign(Dot(place - vehicle.GetPosition(), right));
    return place + side * (Dot(part.ClosestPoint(place + side * farAway) - place, side) + room);
}

Vector3 PickupManager::FindDropPlace(const Vector3& owner, const Vector3& offset) const
{
    static const LayerMask solid =
        Layers::Mask({"Default", "Default-IgnoreCameraCollision", "Terrain", "IgnoreWheelController"});
    const Vector3 start = owner + Vector3::Up * 0.3f;
    RaycastHit hit;
    const bool isBehindWall = Physics::Linecast(start, start + offset, hit, solid, Triggers::Ignored);
    const Vector3 place = isBehindWall ? start : start + offset;
    if (!Physics::Raycast(place, -Vector3::Up, DeepestFall, hit, solid, Triggers::Ignored))
        return place;
    if (const auto* vehicle = hit.collider->OnRoot<IVehiclePresenter>())
    {
        // It would hang in the air once that has driven on.
        const Vector3 beside = FindPlaceBeside(*vehicle, *hit.collider, place);
        RaycastHit ground;
        if (!Physics::Linecast(place, beside, ground, solid, Triggers::Ignored) &&
            Physics::Raycast(beside, -Vector3::Up, DeepestFall, ground, solid, Triggers::Ignored))
            hit = ground;
    }
    if (float floating; waterManager->GetWaterLevelWithSwimOffset(hit.point, floating)) // where swimmers reach it
        return {hit.point.x, std::max(hit.point.y, floating), hit.point.z};
    return hit.point;
}

bool PickupManager::RemovePickup(int id)
{
    const auto pickup = std::ranges::find(pickups, id, &PickupContainer::id);
    if (pickup == pickups.end())
        return false;
    Remove(pickup - pickups.begin());
    return true;
}

void PickupManager::Remove(size_t index)
{
    const PickupContainer& pickup = pickups[index];
    if (pickup.flyOut)
        pickup.flyOut->DeInit();
    poolManager->ReturnToPool(pickup.flyOut.Get());
    poolManager->ReturnToPool(pickup.pickupObject.Get());
    pickups.erase(pickups.begin() + static_cast<ptrdiff_t>(index));
}

// Where many die and nobody picks up, what they leave would pile up without end.
void PickupManager::RemoveOldLoot()
{
    const auto isLoot = [](const PickupContainer& pickup) { return pickup.destroyIfOutVisible && !pickup.onPickup; };
    if (std::ranges::count_if(pickups, isLoot) >= MostLoot)
        Remove(std::ranges::find_if(pickups, isLoot) - pickups.begin());
}

bool PickupManager::IsContainsParentId(int id) const
{
    return std::ranges::find(pickups, id, &PickupContainer::id) != pickups.end();
}

// Each frame

void PickupManager::Frame()
{
    const Vector3 player = playerManager->GetPlayerPosition();
    for (size_t i = pickups.size(); i-- > 0;)
        if (Update(i, player))
            return;
}

bool PickupManager::Update(size_t index, const Vector3& player)
{
    PickupContainer& pickup = pickups[index];
    if (pickup.isPickuped)
    {
        UpdateTaken(index);
        return false;
    }
    const SceneObject& object = pickup.flyOut ? pickup.flyOut->Object() : pickup.pickupObject->Object();
    const float distance = Distance(object.Position(), player);
    if (pickup.pickupObject && distance < pickThreshold)
    {
        Pickup(pickup);
        return true;
    }
    const bool isVisible = distance < pickupVisibleRange;
    if (!isVisible && pickup.destroyIfOutVisible)
        Remove(index);
    else if (pickup.pickupObject)
    {
        pickup.pickupObject->Object().SetActive(isVisible);
        if (isVisible)
            pickup.pickupObject->Rotate();
    }
    return false;
}

void PickupManager::UpdateTaken(size_t index)
{
    PickupContainer& pickup = pickups[index];
    if (pickup.respawnTime <= 0.0f)
        Remove(index);
    else if (Time::Now() > pickup.pickupTime + pickup.respawnTime)
        pickup.isPickuped = false;
}

// Taking. The callback and whoever gets the thing may create and remove pickups.
void PickupManager::Pickup(PickupContainer& container)
{
    container.pickupObject->Object().SetActive(false);
    container.isPickuped = true;
    container.pickupTime = Time::Now();
    const PickupInfo& info = *container.info;
    const int amount = container.amount;
    const int id = container.id;
    const PickupCallback onPickup = container.onPickup;
    soundManager->Play(info.soundType, container.pickupObject->Object().Position(), 1.0f);
    if (onPickup)
        onPickup(info, id);
    Give(info, amount, id);
}

void PickupManager::Give(const PickupInfo& info, int amount, int id)
{
    if (const auto* ammo = dynamic_cast<const AmmoPickup*>(&info))
        GiveItem(ammo->ammoName, amount, MessageType::Ammo);
    else if (const auto* currency = dynamic_cast<const CurrencyPickup*>(&info))
    {
        storageManager->ChangeItemCount(currency->currencyName, amount);
        if (const auto* currencyInfo = databaseManager->FindInfo<CurrencyInfo>(currency->currencyName))
            commonGameUIController->CreateInGameMessage(std::to_string(amount), MessageType::Money, currencyInfo->icon);
    }
    else if (const auto* weapon = dynamic_cast<const WeaponPickup*>(&info))
    {
        if (const auto* found = databaseManager->FindInfo<WeaponInfo>(weapon->weaponName))
            GiveWeapon(*found);
        else
            GiveItem(weapon->weaponName, 1, MessageType::Weapon);
    }
    else if (const auto* quest = dynamic_cast<const QuestPickup*>(&info))
    {
        questManager->GetActionReceiver().PickUpTaskItemAction(info.pickupName, amount);
        questManager->GetActionReceiver().RemoveItemById(id);
        commonGameUIController->CreateInGameMessage(localizationManager->Translate(quest->titleKey),
                                                    MessageType::QuestItem, quest->icon);
    }
    else if (dynamic_cast<const CollectionPickup*>(&info))
        collectionManager->CollectionPickup(info, id);
}

// A gun comes with a full clip. Whoever carries no other weapon in its place has it at hand from now on, and so has who
// carries a weaker and cheaper one for close combat.
void PickupManager::GiveWeapon(const WeaponInfo& weapon)
{
    const std::string& name = weapon.GetName();
    const bool isNew = !storageManager->IsItemBought(name);
    GiveItem(name, isNew ? 1 : 0, MessageType::Weapon);
    std::vector<const IInfo*> equipped;
    slotsManager->GetAllEquippedItems(equipped);
    const auto* gun = dynamic_cast<const RangeWeaponInfo*>(&weapon);
    const auto takesItsPlace = [&](const IInfo* info)
    {
        const auto* other = dynamic_cast<const WeaponInfo*>(info);
        return other && other->weaponSlot == weapon.weaponSlot &&
               (gun || other->damage >= weapon.damage || other->currencyPrice >= weapon.currencyPrice);
    };
    const bool isAtHand = isNew && std::ranges::none_of(equipped, takesItsPlace);
    if (gun)
        storageManager->ChangeItemCount(isAtHand ? storageManager->GetAmmoTypeCartridge(name) : gun->ammoType,
                                        gun->cartridgeClipSize);
    if (isAtHand)
        slotsManager->EquipItem(name);
}

void PickupManager::GiveItem(const std::string& item, int amount, MessageType messageType)
{
    storageManager->ChangeItemCount(item, amount);
    if (const auto* info = databaseManager->FindInfo<ShopItemInfo>(item))
        commonGameUIController->CreateInGameMessage(localizationManager->Translate(info->titleKey), messageType,
                                                    info->icon);
}
