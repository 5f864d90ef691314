#include "Mission/Vehicle/DestroyedVehiclesManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/Vehicle/DestroyedVehiclePresenter.h"
#include "Mission/Vehicle/VehicleBalloon.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <utility>

static const ComponentClass<DestroyedVehiclesManager> componentClass{"DestroyedVehiclesManager", Singleton};

constexpr double DestroyedVehicleLifeTime = 5.0; // seconds
constexpr double WreckHidingTime = 0.35;         // before its end
constexpr float BodyForce = 250000.0f;           // newtons, for one physics step
constexpr float HeavyMass = 1000.0f;             // kilograms; what is lighter is thrown as high, not higher
constexpr float KickForceMultipler = 2.0f;

void DestroyedVehiclesManager::Describe(Fields& fields)
{
    Required(fields)("destroyedVehiclePresenter", destroyedVehiclePresenter);
}

SceneObject& DestroyedVehiclesManager::DestroyVehicle(std::shared_ptr<VehicleStatus> status)
{
    const VehicleInfo& info = *status->info;
    status->isDead = true;
    status->deadTime = Time::Now();
    VehicleUtils::Silence(*status, *soundManager);

    DestroyedVehiclePresenter& body = MakeBody(*status);
    Throw(body, info.mass);
    VehicleBalloon::Burst(*status, *aerostatManager);

    std::vector<Collider*> own;
    for (const Ref<Collider>& collider : body.GetAllColliders())
        own.push_back(collider.Get());
    const int id = status->vehicleID;
    wrecks.push_back({std::move(status), &body});
    questManager->GetActionReceiver().VehicleWasDestroy(id);
    explosionManager->InitExplosion(-1, ExplosionType::Car, body.GetPosition(), own);
    gameplayTrackingManager->TrackEvent(TrackingId::VehicleDestroyed, 1);
    if (info.kindred == Kindred::Police)
        gameplayTrackingManager->TrackEvent(TrackingId::PoliceVehicleDestroyed, 1);
    body.DetachVehicleParts(); // the blast drives them on
    return body.Object();
}

DestroyedVehiclePresenter& DestroyedVehiclesManager::MakeBody(const VehicleStatus& status)
{
    const VehicleInfo& info = *status.info;
    if (!destroyedVehiclePresenter)
        throw std::runtime_error("Not found destryed presenter prefab for vehicle with name '" + info.GetName() + "'");
    auto& body = poolManager->GetFromPool<DestroyedVehiclePresenter>(*destroyedVehiclePresenter);
    status.SetUpView(*context, body, *info.destroyedModel);
    return body;
}

void DestroyedVehiclesManager::Throw(DestroyedVehiclePresenter& body, float mass)
{
    const float force = BodyForce * std::min(mass / HeavyMass, 1.0f);
    const auto random = [force] { return Random::Range(-force, force); };
    body.GetRigidBody().AddForce(Vector3::Up * force);
    const float x = random(), y = random(), z = random();
    body.GetRigidBody().AddTorque({x, y, z});
    body.DetachVehicleParts();
}

void DestroyedVehiclesManager::PhysicsStep()
{
    for (size_t i = wrecks.size(); i-- > 0;)
    {
        VehicleStatus& status = *wrecks[i].status;
        DestroyedVehiclePresenter& body = *wrecks[i].body;
        if (status.aerostatController)
        {
            status.aerostatController->ProceedFixedUpdate();
            status.deadTime = Time::Now();
            wrecks[i].isHidden = false;
        }
        const double age = Time::Now() - status.deadTime;
        if (age >= DestroyedVehicleLifeTime - WreckHidingTime)
            Hide(wrecks[i]);
        const bool isAway = status.aerostatController && !sectorManager->IsInActiveSector(body.GetPosition());
        if (!isAway && age < DestroyedVehicleLifeTime)
            continue;
        VehicleBalloon::Burst(status, *aerostatManager);
        poolManager->ReturnToPool(&body);
        wrecks.erase(wrecks.begin() + static_cast<ptrdiff_t>(i));
    }
}

void DestroyedVehiclesManager::Hide(Wreck& wreck)
{
    if (std::exchange(wreck.isHidden, true))
        return;
    SimpleDirectedVFXParameters cloud("Damaged/Vehicle/BurntOut");
    cloud.Set(wreck.body->GetPosition(), Vector3::Up);
    vfxManager->EmitEffect(cloud);

    SimpleDirectedVFXParameters puff("Damaged/Vehicle/BurntPart");
    for (const Ref<Collider>& part : wreck.body->GetAllColliders())
        if (part->Body() != &wreck.body->GetRigidBody()) // it came off and lies elsewhere
        {
            puff.Set(part->WorldBounds().centre + Vector3::Up * 0.25f, Vector3::Up);
            vfxManager->EmitEffect(puff);
        }
}

const DestroyedVehiclesManager::Wreck* DestroyedVehiclesManager::Find(int id) const
{
    const auto wreck = std::ranges::find(wrecks, id, [](const Wreck& other) { return other.status->vehicleID; });
    return wreck != wrecks.end() ? &*wreck : nullptr;
}

void DestroyedVehiclesManager::Kick(int id, float, float force, const Vector3& kickPos, const Vector3& kickDir)
{
    if (const Wreck* wreck = Find(id))
        wreck->body->GetRigidBody().AddForceAt(kickDir * force * KickForceMultipler, kickPos, ForceMode::Impulse);
}

SceneObject* DestroyedVehiclesManager::Drag(int id, const Vector3& direction, float force)
{
    const Wreck* wreck = Find(id);
    if (!wreck)
        return nullptr;
    wreck->body->GetRigidBody().AddForce(direction * force, ForceMode::VelocityChange);
    return &wreck->body->Object();
}

// Balloons

AerostatController* DestroyedVehiclesManager::BalloonOf(int id) const
{
    const Wreck* wreck = Find(id);
    return wreck ? wreck->status->aerostatController.get() : nullptr;
}

void DestroyedVehiclesManager::AttachAerostat(int targetID, const Vector3& worldAttachPoint)
{
    const Wreck* wreck = Find(targetID);
    if (wreck && !wreck->status->aerostatController)
        VehicleBalloon::Attach(*wreck->status, *wreck->body, worldAttachPoint, *aerostatManager, *this);
}

void DestroyedVehiclesManager::BlowBallon(int attachedObjectId)
{
    if (const Wreck* wreck = Find(attachedObjectId))
        VehicleBalloon::Burst(*wreck->status, *aerostatManager);
}
