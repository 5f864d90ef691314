#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Data/FieldTypes.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/VehicleDelivery/IVehicleDeliveryManager.h"

#include <memory>

class BinderoContext;
class DeliveryVehiclePresenter;
class IDatabaseManager;
class IMapManager;
class IPlayerManager;
class IPoolManager;
class IPreferenceManager;
class IRoadManager;
class IRuntimeGeneratorID;
class IShopUIController;
class ISpecialVehicleManager;
class IStorageManager;
class ITargetMarkManager;
class ITrafficManager;
class IVFXManager;
class IVehicleManager;
class IWaterManager;
class VehicleDeliveryBox;
class VehicleStatus;
struct RoadPoint;

// A vehicle comes down by parachute on the nearest free place at a road, or beside the player; an aircraft, where it
// can take off. What it touches first ends its fall; whoever holds vehicles of its kind has it from then on. It is
// marked until the player drives it. For what is still in the air when the game or the mission ends he gets his money
// back at the next start.
class VehicleDeliveryManager final : public Component,
                                     public IVehicleDeliveryManager,
                                     public IPostResolved,
                                     public ICollisionEnterManager
{
public:
    using PostResolveDependency = Types<IPreferenceManager, IStorageManager>;

    VehicleDeliveryManager();
    ~VehicleDeliveryManager() override;

    void PostResolved() override;

    // One comes down at a time, and so many may be about.
    bool IsCanOderVehicle() const override;
    void OrderVehicle(std::string_view vehicleName) override;
    void OrderVehicle(const VehicleInfo& vehicleInfo) override;

    // For those in the air.
    bool IsContainsParentId(int id) const override;
    bool IsContainsChildId(int) const override { return false; }
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;

    void PhysicsStep() override;
    void Describe(Fields& fields) override;

private:
    struct DeliveredVehicleContainer
    {
        std::shared_ptr<VehicleStatus> status;
        const RoadPoint* holdedRoadPoint = nullptr; // kept free of others; none beside the player
        SizedBoxEffectParametrs shield;

        // In the air
        DeliveryVehiclePresenter* presenterInstance = nullptr;
        VehicleDeliveryBox* boxInstance = nullptr;

        IVehicleManager* controlledVehicleManager = nullptr; // once it has landed
        bool haveBeenUsed = false;

        bool IsLanded() const { return controlledVehicleManager; }
    };

    void RefundLostVehicle();

    // Where it comes down
    void ChoosePlace(const VehicleInfo& info, DeliveredVehicleContainer& container);
    bool FindRunway(const Vector3& target, const Vector3& size, Vector3& place, Quaternion& heading) const;
    Vector3 FindFreePlaceBeside(const Vector3& player, const Quaternion& heading, const Vector3& size) const;
    bool IsRunway(const Vector3& place, const Quaternion& heading, const Vector3& size) const;
    // It may go downhill by so many metres.
    bool IsOnLand(const Vector3& place, const Quaternion& heading, const Vector3& size, float below = 2.0f) const;
    // What is lower than so many metres doesn't matter.
    bool IsFreeAbove(const Vector3& place, const Quaternion& heading, const Vector3& size, LayerMask obstacles,
                     float lowest = 1.0f) const;
    const RoadPoint* FindParkingPlace(const Vector3& target, const Vector3& size, Vector3& place, Quaternion& heading);
    bool AvailableSpawn(const RoadPoint& point) const;
    Quaternion HeadingAt(const RoadPoint& point) const;

    void Pack(DeliveredVehicleContainer& container);
    void OnEndLanding(DeliveredVehicleContainer& container);
    void ShowMark(const DeliveredVehicleContainer& container);

    // Set by designers
    Ref<SceneObject> vehiclePresenterPrefab;
    Ref<SceneObject> boxPrefab;
    float checkSpawnCollisionRadius = 5.0f; // metres around a place that must be free
    LayerMask checkSpawnLayer;
    LayerMask obstacleLayer; // what a vehicle must not fall on beside the player
    int maxOrderedVehiclesCount = 2;

    Inject<BinderoContext> context;
    Inject<ITrafficManager> trafficManager;
    Inject<ISpecialVehicleManager> specialVehicleManager;
    Inject<IRuntimeGeneratorID> generatorID;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPoolManager> poolManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IStorageManager> storageManager;
    Inject<IPlayerManager> playerManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<IMapManager> mapManager;
    Inject<IVFXManager> vfxManager;
    Inject<IShopUIController> shopUIController;
    Inject<IRoadManager> roadManager;
    Inject<IWaterManager> waterManager;

    std::vector<DeliveredVehicleContainer> vehicleContainers; // the oldest first
    std::vector<const RoadPoint*> activeParkingRoadPoints;
};
