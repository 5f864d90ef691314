#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/LoadScene/SceneEvents.h"
#include "Mission/CommonGameUI/MessageType.h"
#include "Mission/Pickups/IPickupManager.h"

#include <vector>

class ICollectionManager;
class ICommonGameUIController;
class IDatabaseManager;
class ILoadSceneManager;
class ILocalizationManager;
class IPlayerManager;
class IPoolManager;
class IQuestManager;
class IRuntimeGeneratorID;
class ISlotsManager;
class ISoundManager;
class IStorageManager;
class IWaterManager;
class PickupFlyOut;
class PickupObject;
class ShopItemInfo;
class Sprite;
class WeaponInfo;

class PickupManager final : public Component, public IPickupManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IDatabaseManager, IStorageManager, IPoolManager>;

    void PostResolved() override;

    int CreatePickupNonConsumable(std::string_view pickupName, int amount, const Vector3& pos, const Quaternion& rot,
                                  bool destroyIfOutVisibleRange, PickupCallback pickupCallback) override;
    int CreatePickupConsumable(std::string_view pickupName, int amount, const Vector3& pos, const Quaternion& rot,
                               float respawnTime, bool destroyIfOutVisibleRange,
                               PickupCallback pickupCallback) override;
    int CreatePickupFlyOut(std::string_view pickupName, int amount, const Vector3& pos, bool destroyIfOutVisibleRange,
                           const Vector3& velocity, Collider* ignoredCollider, PickupCallback pickupCallback) override;
    Vector3 FindDropPlace(const Vector3& owner, const Vector3& offset) const override;
    bool RemovePickup(int id) override;
    void FlyOutLanded(int id, const Vector3& pos) override;

    bool IsContainsParentId(int id) const override;
    bool IsContainsChildId(int) const override { return false; }

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    struct PickupContainer
    {
        int id = 0;
        int amount = 0;
        const PickupInfo* info = nullptr;
        Ref<PickupObject> pickupObject; // none in flight
        Ref<PickupFlyOut> flyOut;       // only then
        float respawnTime = -1.0f;      // seconds; 0 or less for never
        double pickupTime = 0.0;        // when it was taken
        bool isPickuped = false;
        bool destroyIfOutVisible = false;
        PickupCallback onPickup;
    };

    void OnSceneLoaded(const SceneEventParametrs& parametrs);
    PickupObject& PlaceModel(const PickupInfo& info, const Vector3& position, const Quaternion& rotation);
    void Remove(size_t index);
    void RemoveOldLoot();

    // True when the player took it.
    bool Update(size_t index, const Vector3& player);
    void UpdateTaken(size_t index);
    void Pickup(PickupContainer& container);
    void Give(const PickupInfo& info, int amount, int id);
    void GiveWeapon(const WeaponInfo& weapon);
    void GiveItem(const std::string& item, int amount, MessageType messageType);

    Ref<PickupFlyOut> flyOutPrefab; // set by designers, as the next two
    float pickThreshold = 0.9f;     // metres, as the next
    float pickupVisibleRange = 100.0f;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IPoolManager> poolManager;
    Inject<IPlayerManager> playerManager;
    Inject<IStorageManager> storageManager;
    Inject<ISlotsManager> slotsManager;
    Inject<ISoundManager> soundManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ILocalizationManager> localizationManager;
    Inject<IQuestManager> questManager;
    Inject<ICollectionManager> collectionManager;
    Inject<IWaterManager> waterManager;

    std::vector<PickupContainer> pickups;
    bool areSpawnersFilled = false;
};
