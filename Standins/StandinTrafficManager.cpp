/*
 * Parks the cars set by designers and keeps them in a list of containers, each joining a car's
 * status, its pooled body and its seated crew. PostResolved raises a flag, and the next
 * PhysicsStep fills the pools and parks the cars. From then on the methods look a car up by id
 * through Find. AddVehicleControl and RemoveVehicleControl bring a car into the list and out of
 * it, while the status outlives the body. Damage that brings health to zero ends in that same
 * removal and hands the status to the destroyed vehicles manager.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Common/VehicleColors/VehicleColorsInfo.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/VehicleCrew.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

// Cars that stand in the streets. They can be taken, knocked about and shot.
class StandinTrafficManager final : public Component, public ITrafficManager, public IPostResolved
{
public:
    // Just raises the flag; the parking itself waits for the next physics step.
    void PostResolved() override { mustPark = true; }
    void PhysicsStep() override;

    std::shared_ptr<VehicleStatus> RemoveVehicleControl(int id) override;
    void AddVehicleControl(std::shared_ptr<VehicleStatus> status) override;
    void SetCarRemovableInactiveSector(int id, bool removable) override;
    bool GetVehiclePositionAndRotation(int id, Vector3& position, Quaternion& rotation) const override;
    bool IsPlayerCanGetInVehicle(int id) const override;

    // The pointer turns into true when a car has this id.
    bool IsContainsParentId(int id) const override { return Find(id); }
    bool GetChildrensIds(int, std::vector<int>&) const override { return false; }
    bool IsContainsChildId(int) const override { return false; }
    bool GetDistance(int id, const Vector3& position, float& distance) const override;
    int GetNpcCount() const override { return 0; }

    // ownerId is looked up among the cars, so a hit with an id that isn't listed changes nothing.
    void Hit(const HitParams& hitParams) override { Damage(hitParams.ownerId, hitParams.damage); }
    void HitMelee(const HitParams& hitParams) override { Hit(hitParams); }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return false; }
    void HitByVoidZone(int targetID, int, float damage, DamageType, const Vector3&) override
    {
        Damage(targetID, damage);
    }
    void CollisionEnter(int, int, const Collision&) override {}
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode forceMode) override;
    void ClearAreaFromObject(int id, const Vector3& position, float radius) override;
    // The returned status is dropped here, so unless somebody else holds it the car's health and
    // crew are lost with it.
    bool ForcedRemoveObjectByID(int id) override { return RemoveVehicleControl(id) != nullptr; }
    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;
    bool IsIgnoreStatusEffect(int id, std::string_view effectType) const override;

    // Nobody drives yet.
    const RoadPoint* GetRandomRoadPointInactiveSector() override { return nullptr; }
    const RoadPoint* GetNearestRoadPoint(const Vector3&) const override { return nullptr; }
    void GetActiveParkingRoadPoints(std::vector<const RoadPoint*>&) const override {}

    // Whoever boards sits there then.
    std::vector<int> GetParkedCarsForBoarding() const override;
    AnimatorController* PrepareCarForBoarding(int carId, std::string_view npcName) override;
    // The id must belong to a listed car. From here until SetNpcAsDriver the player can't get in.
    void BoardingInCar(int carId) override { Find(carId)->isBoarded = true; }
    bool GetCarDoorState(int carId, int seat) const override;
    void SetCarDoorState(int carId, int seat, bool open) override;
    bool GetCarDoorOpenParameters(int carId, int seat, Vector3& position, Quaternion& rotation) const override;
    void SetNpcAsDriver(int carId, std::shared_ptr<NPCStatus> npcStatus, SceneObject& npcModel) override;

    void Describe(Fields& fields) override
    {
        fields("presenter", presenter)("seatedPresenter", seatedPresenter)("parkedCars", parkedCars);
    }

private:
    // One car as designers describe it. vehicleName is looked up as a CarInfo and each name in
    // crew as an NPCInfo, so both must exist in the database.
    struct ParkedCar
    {
        std::string vehicleName;
        Vector3 position;
        float yaw = 0.0f;
        std::vector<std::string> crew; // the driver first

        void Describe(Fields& fields)
        {
            fields("vehicleName", vehicleName)("position", position)("yaw", yaw)("crew", crew);
        }
    };

    // One car in the street. The body and the crew models are borrowed from the pool and must go
    // back before the container is erased.
    struct Container
    {
        std::shared_ptr<VehicleStatus> status;
        IPhysicsCarPresenter* view = nullptr;
        // Carried from one ProcessDamageEffect to the next. A type other than "None" means an
        // effect has to be stopped when the car leaves.
        ParentedVFXParameters damageEffect;
        VehicleCrew crew;
        bool isPrepared = false; // somebody comes
        bool isBoarded = false;
    };

    // Searches from the front and returns the first match or null, so ids must be unique. It reads
    // the status of each container, which is why a status must be in place before a container
    // joins the list.
    const Container* Find(int id) const
    {
        const auto place =
            std::ranges::find(containers, id, [](const auto& container) { return container->status->vehicleID; });
        return place != containers.end() ? place->get() : nullptr;
    }
    // as_const picks the overload above; without it this one would call itself forever. Casting
    // const away is allowed because the containers themselves aren't const.
    Container* Find(int id) { return const_cast<Container*>(std::as_const(*this).Find(id)); }

    void MakeBodies();
    void Park(const ParkedCar& car);
    void Damage(int id, float damage);

    // Set by designers
    Ref<SceneObject> presenter;
    Ref<SceneObject> seatedPresenter;
    std::vector<ParkedCar> parkedCars;

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IVFXManager> vfxManager;

    // Held by pointer, so that a Container keeps its address while the list grows or others are
    // erased. A pointer from Find is good until that very car is removed.
    std::vector<std::unique_ptr<Container>> containers;
    bool mustPark = false;
};

static const ComponentClass<StandinTrafficManager> componentClass{"TrafficManager"};

void StandinTrafficManager::PhysicsStep()
{
    // Reads and lowers the flag in one go, so the cars are parked once for each PostResolved and
    // later steps return here.
    if (!std::exchange(mustPark, false))
        return;
    // Must come before parking, which takes bodies from these pools.
    MakeBodies();
    for (const ParkedCar& car : parkedCars)
        Park(car);
}

// At once, with some to spare, so that the pool needn't make more during play.
void StandinTrafficManager::MakeBodies()
{
    const int count = static_cast<int>(parkedCars.size());
    // One presenter for each car and one over: three parked cars ask for 4.
    poolManager->InitPoolingTemplate(*presenter, count + 1);
    for (const ParkedCar& car : parkedCars)
    {
        // Counts the cars of the same name, this one included. For A, A, B the requests are 3, 3
        // and 2.
        const auto alike = std::ranges::count(parkedCars, car.vehicleName, &ParkedCar::vehicleName);
        poolManager->InitPoolingTemplate(*databaseManager->GetInfo<CarInfo>(car.vehicleName).model,
                                         static_cast<int>(alike) + 1);
    }
}

// Builds a fresh status from the description and passes it to AddVehicleControl, the same way in
// that a car returning with an older status takes.
void StandinTrafficManager::Park(const ParkedCar& car)
{
    const auto& info = databaseManager->GetInfo<CarInfo>(car.vehicleName);
    const auto status = std::make_shared<CarStatus>();
    status->vehicleID = runtimeGeneratorID->GetUniqueID();
    // Keeps the address of the database record, so the record must outlive the status.
    status->info = &info;
    status->currentHealth = static_cast<float>(info.defaultHealth);
    status->lastWorldPosition = car.position;
    status->lastWorldRotation = Quaternion::Euler(0.0f, car.yaw, 0.0f);
    // A car without colours keeps the palette its status started with; there would be nothing to
    // pick from.
    if (!info.vehicleColors.empty())
    {
        const std::string& colours = info.vehicleColors[Random::Range(0, static_cast<int>(info.vehicleColors.size()))];
        status->currentVehiclePalette = databaseManager->GetInfo<VehicleColorsInfo>(colours).palette;
    }
    // Order matters, as the first name is the driver. Each person gets an id from the same
    // generator as the cars and starts at full health.
    for (const std::string& name : car.crew)
    {
        const auto& person = databaseManager->GetInfo<NPCInfo>(name);
        status->npcStatus.push_back(
            std::make_shared<NPCStatus>(runtimeGeneratorID->GetUniqueID(), person, person.maxHealth));
    }
    AddVehicleControl(status);
}

// Gives a status a body. The status must have its info set, and its id must not be in the list
// yet. Health, place and crew come from the status, so a car taken out by RemoveVehicleControl can
// be put back with it.
void StandinTrafficManager::AddVehicleControl(std::shared_ptr<VehicleStatus> status)
{
    auto container = std::make_unique<Container>();
    const VehicleInfo& info = *status->info;
    container->view = poolManager->GetFromPool(*presenter).Get<IPhysicsCarPresenter>();
    container->view->Setup(*context, *info.model, status->currentVehiclePalette, info.mass, status->vehicleID,
                           status->FreezeAmount());
    // Follows Setup, so that the saved data is applied to a body already built for this model.
    status->RestoreData(*container->view);
    container->view->GetCarVehicle()->UpdateProcessFake(0.0f, 0.0f, 0.5f, 0.0f);
    // A car that comes back damaged gets its effect again here, without waiting for the next hit.
    VehicleUtils::ProcessDamageEffect(*status, container->damageEffect, *vfxManager,
                                      container->view->GetDamageParticlePoint());
    container->crew.Seat(*context, *seatedPresenter, *status, *container->view);
    // Moved at the end, since the calls above still read it. The container joins the list after
    // that, complete.
    container->status = std::move(status);
    containers.push_back(std::move(container));
}

// Takes the car out of the street and returns its status, or null for an unknown id. Pointers to
// its container are dead afterwards.
std::shared_ptr<VehicleStatus> StandinTrafficManager::RemoveVehicleControl(int id)
{
    Container* found = Find(id);
    if (!found)
        return nullptr;
    // A second owner, because erasing the container below destroys its own.
    const std::shared_ptr<VehicleStatus> status = found->status;
    // Reads the body's data into the status, so it must run before the body goes back to the pool.
    status->SaveData(*found->view);
    found->crew.ReturnToPool(*poolManager);
    if (found->damageEffect.Type() != "None")
        vfxManager->StopEffect(found->damageEffect);
    poolManager->ReturnToPool(&found->view->GetRootGameObject());
    // Compares addresses, so exactly the container found above is erased.
    std::erase_if(containers, [&](const auto& container) { return container.get() == found; });
    return status;
}

// The common end of hits, void zones and explosions. Unknown and invulnerable cars are left alone.
void StandinTrafficManager::Damage(int id, float damage)
{
    Container* container = Find(id);
    if (!container || container->status->info->invulnerable)
        return;
    // Health stops at zero: 30 less 50 gives 0, not -20.
    container->status->currentHealth = std::max(container->status->currentHealth - damage, 0.0f);
    VehicleUtils::ProcessDamageEffect(*container->status, container->damageEffect, *vfxManager,
                                      container->view->GetDamageParticlePoint());
    // May be null, and then a wrecked car stays in the street with zero health.
    auto* destroyedVehiclesManager = context->FindBean<IDestroyedVehiclesManager>();
    if (container->status->currentHealth > 0.0f || !destroyedVehiclesManager)
        return;
    // Has to come before the removal, which sends the crew back to the pool and erases the
    // container.
    container->crew.AllFallOut(*container->status, context->GetBean<INPCManager>(), *poolManager);
    destroyedVehiclesManager->DestroyVehicle(RemoveVehicleControl(id));
}

void StandinTrafficManager::Explode(int id, int, const Vector3& closestPoint, const Vector3& explosionDirection,
                                    float damage, DamageType, float force, ForceMode forceMode)
{
    // Pushes first, since Damage may remove the car and its container. An invulnerable car is
    // still pushed. With force 100 and a multiplier of 2 the direction is scaled by 200.
    if (Container* container = Find(id))
        container->view->GetRigidBody().AddForceAt(
            explosionDirection * force * container->status->info->explosionForceMultiplier, closestPoint, forceMode);
    Damage(id, damage);
}

void StandinTrafficManager::ClearAreaFromObject(int id, const Vector3& position, float radius)
{
    if (Container* container = Find(id))
        VehicleUtils::ClearAreaFromVehicle(position, radius, *container->status, *container->view, *this);
}

void StandinTrafficManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    if (Container* container = Find(stuff.targetID))
        VehicleStatusEffects::Update(stuff, *container->view, *container->status, *vfxManager);
}

void StandinTrafficManager::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    if (Container* container = Find(stuff.targetID))
        VehicleStatusEffects::Remove(stuff, *container->view, *container->status, *vfxManager);
}

bool StandinTrafficManager::IsIgnoreStatusEffect(int id, std::string_view effectType) const
{
    const Container* container = Find(id);
    // An unknown id counts as ignoring the effect.
    return !container || container->status->info->IgnoreStatusEffect(effectType);
}

void StandinTrafficManager::SetCarRemovableInactiveSector(int id, bool removable)
{
    if (Container* container = Find(id))
        container->status->removableInactiveSector = removable;
}

bool StandinTrafficManager::GetVehiclePositionAndRotation(int id, Vector3& position, Quaternion& rotation) const
{
    const Container* container = Find(id);
    // Both results are written even without a car, as zero and identity, so the caller must look
    // at the returned value to tell that from a real place.
    position = container ? container->view->GetPosition() : Vector3::Zero;
    rotation = container ? container->view->GetRotation() : Quaternion::Identity;
    return container != nullptr;
}

bool StandinTrafficManager::GetDistance(int id, const Vector3& position, float& distance) const
{
    const Container* container = Find(id);
    // The largest float for a missing car keeps it from winning a search for the nearest.
    distance = container ? Distance(position, container->view->GetPosition()) : std::numeric_limits<float>::max();
    return container != nullptr;
}

bool StandinTrafficManager::IsPlayerCanGetInVehicle(int id) const
{
    const Container* container = Find(id);
    // The checks run from left to right, so the player is fetched just for a listed car that
    // nobody is boarding. A car that is merely prepared can still be taken by the player.
    return container && !container->isBoarded &&
           VehicleUtils::PossibleGetInInteract(
               *container->view, context->GetBean<IPlayerManager>().GetCurrentPlayerPresenter(), *container->status);
}

// Boarding

std::vector<int> StandinTrafficManager::GetParkedCarsForBoarding() const
{
    std::vector<int> ids;
    for (const auto& container : containers)
    {
        // Gives null when the info isn't a CarInfo, and such a vehicle is passed over.
        const auto* info = dynamic_cast<const CarInfo*>(container->status->info);
        // Offers empty cars that pedestrians may enter. isPrepared keeps a second one from being
        // sent to a car already promised.
        if (info && info->allowedToEnterForPedestrians && !container->isPrepared &&
            container->status->npcStatus.empty())
            ids.push_back(container->status->vehicleID);
    }
    return ids;
}

AnimatorController* StandinTrafficManager::PrepareCarForBoarding(int carId, std::string_view npcName)
{
    // The id must belong to a listed car, such as one from GetParkedCarsForBoarding. The mark
    // takes it off that list.
    Container& container = *Find(carId);
    container.isPrepared = true;
    return container.status->info->GetInCarNPCAnimator(npcName);
}

bool StandinTrafficManager::GetCarDoorState(int carId, int seat) const
{
    const Container* container = Find(carId);
    return container && container->view->GetSeats()[seat].IsOpen();
}

void StandinTrafficManager::SetCarDoorState(int carId, int seat, bool open)
{
    const Container* container = Find(carId);
    // A car with two seats ignores seat 2. ssize is signed like seat, so the two compare without
    // conversion.
    if (!container || seat >= std::ssize(container->view->GetSeats()))
        return;
    VehicleSit& sit = container->view->GetSeats()[seat];
    if (open)
        sit.Open(true);
    else
        sit.Close(true);
}

bool StandinTrafficManager::GetCarDoorOpenParameters(int carId, int seat, Vector3& position, Quaternion& rotation) const
{
    const Container* container = Find(carId);
    // Null for a missing car and also for a seat without an open position; both return false with
    // zero and identity.
    const SceneObject* door = container ? container->view->GetSeats()[seat].openPosition.Get() : nullptr;
    position = door ? door->Position() : Vector3::Zero;
    rotation = door ? door->Rotation() : Quaternion::Identity;
    return door;
}

// Ends the boarding: the walking model goes back to the pool, and the person goes on as a status
// seated in the car.
void StandinTrafficManager::SetNpcAsDriver(int carId, std::shared_ptr<NPCStatus> npcStatus, SceneObject& npcModel)
{
    poolManager->ReturnToPool(&npcModel);
    Container& container = *Find(carId);
    // Replaces the whole crew with this one driver. It is set before Seat, which is given the
    // status.
    container.status->npcStatus = {std::move(npcStatus)};
    container.isBoarded = false;
    // Models seated earlier go back first, so that Seat starts from an empty car.
    container.crew.ReturnToPool(*poolManager);
    container.crew.Seat(*context, *seatedPresenter, *container.status, *container.view);
}
