#include "Mission/VehicleDelivery/VehicleDeliveryManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Map/IMapManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/VehicleColors/VehicleColorsInfo.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/NewVehicle.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/VehicleDelivery/DeliveryVehiclePresenter.h"
#include "Mission/VehicleDelivery/VehicleDeliveryBox.h"
#include "Mission/Water/IWaterManager.h"

static const ComponentClass<VehicleDeliveryManager> componentClass{"VehicleDeliveryManager", Singleton};

namespace
{
constexpr const char* VehicleInAirKey = "OrderedVehicleInAir";

constexpr float DropDeliveryHeight = 20.0f; // metres, as the next four
constexpr float CarWidth = 2.0f;
constexpr float PlayerAdditionalOffset = 0.8f; // between the player and the vehicle
constexpr float MaxYHeight = 500.0f;
constexpr float SunkOffset = -0.2f; // the wrapping reaches a little below the wheels
constexpr float EffectDimensionsMultipler = 1.3f;
constexpr float BoxDimensionsMultipler = 1.2f;

// From the ground below a wrapping of this height to its middle.
Vector3 MiddleOf(float height)
{
    return Vector3::Up * (0.5f * height + SunkOffset);
}
}

VehicleDeliveryManager::VehicleDeliveryManager() = default;
VehicleDeliveryManager::~VehicleDeliveryManager() = default;

void VehicleDeliveryManager::Describe(Fields& fields)
{
    Required(fields)("vehiclePresenterPrefab", vehiclePresenterPrefab)("boxPrefab", boxPrefab);
    fields("checkSpawnCollisionRadius", checkSpawnCollisionRadius)("checkSpawnLayer", checkSpawnLayer);
    fields("obstacleLayer", obstacleLayer);
    fields("maxOrderedVehiclesCount", maxOrderedVehiclesCount);
}

void VehicleDeliveryManager::PostResolved()
{
    shopUIController->SetVehicleDeliveryManager(*this);
    RefundLostVehicle();
}

void VehicleDeliveryManager::RefundLostVehicle()
{
    const std::string vehicle = preferenceManager->LoadValue(VehicleInAirKey, "");
    if (vehicle.empty())
        return;
    preferenceManager->SaveValue(VehicleInAirKey, "");
    if (const auto* info = databaseManager->FindInfo<VehicleInfo>(vehicle))
        storageManager->ChangeItemCount(info->orderCurrencyName, info->orderCurrencyPrice);
}

// Orders

bool VehicleDeliveryManager::IsCanOderVehicle() const
{
    return static_cast<int>(vehicleContainers.size()) < maxOrderedVehiclesCount &&
           std::ranges::all_of(vehicleContainers, &DeliveredVehicleContainer::IsLanded);
}

void VehicleDeliveryManager::OrderVehicle(std::string_view vehicleName)
{
    if (const auto* info = databaseManager->FindInfo<VehicleInfo>(vehicleName))
        OrderVehicle(*info);
}

void VehicleDeliveryManager::OrderVehicle(const VehicleInfo& info)
{
    if (!IsCanOderVehicle())
        return;
    DeliveredVehicleContainer container{.status = NewVehicle::Make(info)};
    VehicleStatus& status = *container.status;
    status.info = &info;
    status.currentHealth = static_cast<float>(info.defaultHealth);
    status.vehicleID = generatorID->GetUniqueID();
    if (const auto paints = databaseManager->FindInfos<VehicleColorsInfo>(info.vehicleColors); !paints.empty())
        status.currentVehiclePalette = paints.front()->palette;
    ChoosePlace(info, container);
    Pack(container);
    vehicleContainers.push_back(std::move(container));
    preferenceManager->SaveValue(VehicleInAirKey, info.GetName());
}

void VehicleDeliveryManager::Pack(DeliveredVehicleContainer& container)
{
    const VehicleStatus& status = *container.status;
    const VehicleInfo& info = *status.info;
    auto& vehicle = poolManager->GetFromPool<DeliveryVehiclePresenter>(*vehiclePresenterPrefab);
    status.SetUpView(*context, vehicle, *info.model);
    vehicle.GetRigidBody().SetVelocity({});
    vehicle.GetRigidBody().SetAngularVelocity({});
    container.presenterInstance = &vehicle;

    const Vector3 shieldSize = info.vehicleDimensions * EffectDimensionsMultipler;
    container.shield.Set("Other/BoxShield", &vehicle.Object(), MiddleOf(shieldSize.y), shieldSize);
    vfxManager->PlayEffect(container.shield);

    const Vector3 boxSize = info.vehicleDimensions * BoxDimensionsMultipler;
    container.boxInstance = &poolManager->GetFromPool<VehicleDeliveryBox>(
        *boxPrefab, vehicle.GetPosition() + MiddleOf(boxSize.y), vehicle.GetRotation());
    container.boxInstance->Init(boxSize);
    container.boxInstance->Object().SetParent(&vehicle.Object());
}

// Where it comes down

void VehicleDeliveryManager::ChoosePlace(const VehicleInfo& info, DeliveredVehicleContainer& container)
{
    const SceneObject& player = playerManager->GetPlayerTransform();
    const Vector3& size = info.vehicleDimensions;
    Vector3 place;
    Quaternion heading;
    if (info.prototype != VehiclePrototype::Aircraft || waterManager->IsDeep(player.Position()) ||
        !FindRunway(player.Position(), size, place, heading))
    {
        container.holdedRoadPoint = FindParkingPlace(player.Position(), size, place, heading);
        if (!container.holdedRoadPoint)
        {
            heading = Quaternion::Euler(0.0f, player.EulerAngles().y, 0.0f);
            place = FindFreePlaceBeside(player.Position(), heading, size);
        }
    }
    place.y = std::clamp(place.y + DropDeliveryHeight, 0.0f, MaxYHeight);
    container.status->lastWorldPosition = place;
    container.status->lastWorldRotation = heading;
}

// The nearest place from which an aircraft takes off. It looks along the map's axes, as most open land lies.
bool VehicleDeliveryManager::FindRunway(const Vector3& target, const Vector3& size, Vector3& place,
                                        Quaternion& heading) const
{
    constexpr float farthest = 100.0f; // metres, as the next
    constexpr float step = 10.0f;
    constexpr float turn = 45.0f; // degrees
    for (float away = size.x * 0.5f + PlayerAdditionalOffset; away < farthest; away += step)
        for (float side = 0.0f; side < 360.0f; side += turn)
            for (float nose = 0.0f; nose < 360.0f; nose += turn)
            {
                place = target + Quaternion::Euler(0.0f, side, 0.0f) * Vector3::Forward * away;
                heading = Quaternion::Euler(0.0f, nose, 0.0f);
                if (IsRunway(place, heading, size))
                    return true;
            }
    return false;
}

// Land that is free until it is above the trees, and no road: cars would come.
bool VehicleDeliveryManager::IsRunway(const Vector3& place, const Quaternion& heading, const Vector3& size) const
{
    constexpr float length = 40.0f; // metres before its nose, as the next four
    constexpr float downhill = 1.0f;
    constexpr float besideRoad = 5.0f;
    constexpr float track = 3.0f; // only its wings pass over low walls and flower boxes
    constexpr float kerb = 0.3f;
    const Vector3 middle = place + heading * Vector3::Forward * (length * 0.5f);
    const Vector3 room{size.x, size.y, size.z + length};
    if (!IsOnLand(middle, heading, room, downhill) || !IsFreeAbove(middle, heading, room, obstacleLayer) ||
        !IsFreeAbove(middle, heading, {track, room.y, room.z}, obstacleLayer, kerb))
        return false;
    for (int i = 0; i < roadManager->GetCountRoadPoints(RoadMapType::CAR); ++i)
    {
        const Vector3 way = heading.Inverse() * (roadManager->GetRoadPoint(i, RoadMapType::CAR).point - middle);
        if (std::abs(way.x) < room.x * 0.5f + besideRoad && std::abs(way.z) < room.z * 0.5f + besideRoad)
            return false;
    }
    return true;
}

// On the left if possible.
Vector3 VehicleDeliveryManager::FindFreePlaceBeside(const Vector3& player, const Quaternion& heading,
                                                    const Vector3& size) const
{
    const Vector3 aside = heading * Vector3::Right * (size.x * 0.5f + PlayerAdditionalOffset);
    const Vector3 ahead = heading * Vector3::Forward * (size.z * 0.5f + PlayerAdditionalOffset);
    static const LayerMask ends = Layers::Mask({"Ends"}); // from there it doesn't come down
    for (const LayerMask obstacles : {obstacleLayer, ends})
        for (const Vector3& way : {-aside, aside, ahead, -ahead})
            if (IsOnLand(player + way, heading, size) && IsFreeAbove(player + way, heading, size, obstacles))
                return player + way;
    return player - aside;
}

// From end to end: over the edge of a pier the vehicle would fall into the sea.
bool VehicleDeliveryManager::IsOnLand(const Vector3& place, const Quaternion& heading, const Vector3& size,
                                      float below) const
{
    constexpr float above = 1.0f; // metres
    for (const float side : {-0.5f, 0.5f})
        for (const float along : {-0.5f, 0.0f, 0.5f})
        {
            const Vector3 edge = place + heading * Vector3{side * size.x, above, along * size.z};
            if (!Physics::Raycast(edge, -Vector3::Up, above + below, obstacleLayer, Triggers::Ignored))
                return false;
        }
    return true;
}

// Nothing hangs over the place, such as a lamp, from which the vehicle would fall over.
bool VehicleDeliveryManager::IsFreeAbove(const Vector3& place, const Quaternion& heading, const Vector3& size,
                                         LayerMask obstacles, float lowest) const
{
    const Vector3 halfSize{size.x * 0.5f, (DropDeliveryHeight - lowest) * 0.5f, size.z * 0.5f};
    const Vector3 middle = place + Vector3::Up * (lowest + halfSize.y);
    return !Physics::IsTouching(QueryShape::Box(middle, halfSize, heading), obstacles, Triggers::Ignored);
}

// The nearest one. What is wider than a car stands farther in the road, not on the pavement.
const RoadPoint* VehicleDeliveryManager::FindParkingPlace(const Vector3& target, const Vector3& size, Vector3& place,
                                                          Quaternion& heading)
{
    activeParkingRoadPoints.clear();
    trafficManager->GetActiveParkingRoadPoints(activeParkingRoadPoints);
    const Vector3 towardsRoad = -Vector3::Right * (std::max(size.x - CarWidth, 0.0f) * 0.5f);
    const RoadPoint* best = nullptr;
    float bestDistance = std::numeric_limits<float>::max();
    for (const RoadPoint* point : activeParkingRoadPoints)
    {
        const float distance = Distance(point->point, target);
        if (distance >= bestDistance || !point->spawner || point->linkedPointIndexes.empty() || !AvailableSpawn(*point))
            continue;
        const Quaternion along = HeadingAt(*point);
        const Vector3 middle = point->point + along * towardsRoad;
        if (!IsFreeAbove(middle, along, size, obstacleLayer))
            continue;
        best = point;
        bestDistance = distance;
        place = middle;
        heading = along;
    }
    return best;
}

bool VehicleDeliveryManager::AvailableSpawn(const RoadPoint& point) const
{
    if (std::ranges::any_of(vehicleContainers,
                            [&point](const auto& container) { return container.holdedRoadPoint == &point; }))
        return false;
    std::array<Collider*, 1> colliders;
    return Physics::Overlap(QueryShape::Sphere(point.point, checkSpawnCollisionRadius), colliders, checkSpawnLayer,
                            Triggers::Ignored) == 0;
}

// Along the road.
Quaternion VehicleDeliveryManager::HeadingAt(const RoadPoint& point) const
{
    const std::vector<int>& links = point.linkedPointIndexes;
    const int next = links[Random::Range(0, static_cast<int>(links.size()))];
    const Vector3 way = roadManager->GetRoadPoint(next, RoadMapType::CAR).point - point.point;
    return way.IsZero() ? point.rotation : Quaternion::LookRotation(way);
}

// The end of the fall

bool VehicleDeliveryManager::IsContainsParentId(int id) const
{
    return std::ranges::any_of(vehicleContainers, [id](const DeliveredVehicleContainer& container)
                               { return !container.IsLanded() && container.status->vehicleID == id; });
}

void VehicleDeliveryManager::CollisionEnter(int ownerID, int otherID, const Collision&)
{
    if (ownerID == otherID)
        return;
    const auto container =
        std::ranges::find(vehicleContainers, ownerID,
                          [](const DeliveredVehicleContainer& delivery) { return delivery.status->vehicleID; });
    if (container == vehicleContainers.end())
        throw std::out_of_range("Not found ordered vehicle with id '" + std::to_string(ownerID) + "'.");
    if (!container->IsLanded())
        OnEndLanding(*container);
}

void VehicleDeliveryManager::OnEndLanding(DeliveredVehicleContainer& container)
{
    vfxManager->StopEffect(container.shield);
    VehicleDeliveryBox* box = std::exchange(container.boxInstance, nullptr);
    box->Object().SetParent(nullptr);
    box->Open([this, box] { poolManager->ReturnToPool(box); });

    DeliveryVehiclePresenter* vehicle = std::exchange(container.presenterInstance, nullptr);
    container.status->SaveData(*vehicle);
    container.status->playerLeftTime = Time::Now(); // nobody else takes it
    poolManager->ReturnToPool(vehicle);
    container.controlledVehicleManager = trafficManager;
    if (container.status->info->IsSpecial())
        container.controlledVehicleManager = specialVehicleManager;
    container.controlledVehicleManager->AddVehicleControl(container.status);
    preferenceManager->SaveValue(VehicleInAirKey, "");
}

// Marks

void VehicleDeliveryManager::PhysicsStep()
{
    for (size_t i = vehicleContainers.size(); i-- > 0;)
    {
        DeliveredVehicleContainer& container = vehicleContainers[i];
        const int id = container.status->vehicleID;
        const bool isElsewhere = container.IsLanded() && !container.controlledVehicleManager->IsContainsParentId(id);
        if (isElsewhere && playerManager->IsCarIDPlayer(id))
            container.haveBeenUsed = true;
        else if (isElsewhere)
            vehicleContainers.erase(vehicleContainers.begin() + static_cast<ptrdiff_t>(i));
        else if (!container.haveBeenUsed)
            ShowMark(container);
    }
}

void VehicleDeliveryManager::ShowMark(const DeliveredVehicleContainer& container)
{
    const int id = container.status->vehicleID;
    Vector3 position;
    Quaternion rotation;
    if (container.IsLanded())
        container.controlledVehicleManager->GetVehiclePositionAndRotation(id, position, rotation);
    else
    {
        position = container.presenterInstance->GetPosition();
        rotation = container.presenterInstance->GetRotation();
    }
    targetMarkManager->SetTarget(TargetMarkType::DeliveredVehicle, id, position);
    mapManager->SetMapIcon(id, MapIconType::DeliveredVehicle, position, rotation);
}
