#include "Mission/PDOManager/PDOManager.h"

#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Common/WorldBottom.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Picture/StaticBatch.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeManager/ITimeManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/PDOManager/PDOHelper.h"
#include "Mission/Pickups/IPickupManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <algorithm>
#include <fmt/format.h>
#include <limits>
#include <utility>

static const ComponentClass<PDOManager> componentClass{"PDOManager", Singleton};

namespace
{
constexpr std::string_view LootTimesKey = "LootTimes";
constexpr float HitKickForce = 300.0f;   // newton seconds
constexpr float HitKickMaxSpeed = 12.0f; // metres a second that bullets may give
constexpr float TallSize = 3.0f;         // metres
constexpr float PropLiftMultiplier = 2.0f;
constexpr float PropTowMultiplier = 2.0f;
}

void PDOManager::Describe(Fields& fields)
{
    fields("subRendererTemplate", subRendererTemplate);
}

void PDOManager::PostResolved()
{
    loadSceneManager->AddListener<LoadSceneEvent>(this, &PDOManager::OnSceneLoad);
    sectorManager->AddListener<SectorActivateEvent>(this, &PDOManager::ShowSectors);
    sectorManager->AddListener<SectorDeactivateEvent>(this, &PDOManager::HideSectors);
    lootTimes = preferenceManager->LoadValue(LootTimesKey, lootTimes);
}

// Coming and going

void PDOManager::OnSceneLoad(const SceneEventParametrs&)
{
    auto* helper = Scenes::FindComponent<PDOHelper>();
    if (!helper || lastHelper.Get() == helper)
        return;
    lastHelper = helper;
    for (const Ref<PseudoDynamicObject>& prop : helper->PseudoDynObjects())
        if (prop)
            AddProp(*prop);
    DrawTogether();
}

// The location may stay when its mission goes. What burns or moves there would miss the services.
void PDOManager::SwitchedOff()
{
    objectsById.ForEach(
        [](const Ref<PseudoDynamicObject>& prop)
        {
            if (prop && prop->Object().IsActive())
                prop->TogglePDO(false);
        });
}

void PDOManager::AddProp(PseudoDynamicObject& prop)
{
    const int id = runtimeGeneratorID->GetUniqueID();
    prop.SetUpPDO(id, {this, &*universalDialer, &*explosionManager, &*vfxManager, &*soundManager, &*pickupManager,
                       &*poolManager, subRendererTemplate.Get()});
    objectsBySectors.Add(&prop, prop.Object().Position(), *sectorManager);
    objectsById[id] = &prop;
    prop.TogglePDO(sectorManager->IsInActiveSector(prop.Object().Position()));
}

// While they stand, all are as one to the picture.
void PDOManager::DrawTogether()
{
    std::vector<SceneObject*> looks;
    SceneObject& tall = SceneObject::Create("TallProps");
    for (int sector = 0; sector < sectorManager->GetSectorCount(); ++sector)
    {
        SceneObject* fromAfar = nullptr;
        for (const Ref<PseudoDynamicObject>& prop : objectsBySectors.In(sector))
            for (const PseudoDynamicObject::PDOPart& part : prop->Parts())
                if (part.meshRenderer)
                {
                    looks.push_back(&part.meshRenderer->Object());
                    DrawFromAfar(*part.meshRenderer, tall, fromAfar);
                }
        if (!fromAfar)
            continue;
        tallLooks.Add(fromAfar, sector);
        fromAfar->SetActive(!sectorManager->IsInActiveSector(sectorManager->GetSectorCenter(sector)));
    }
    StaticBatch::CombineChildren(tall);
    if (looks.empty())
        return;
    SceneObject& root = SceneObject::Create("Props");
    root.SetLayer(looks.front()->Layer());
    StaticBatch::Combine(looks, root);
}

// Lamps are missed from farther away than sectors live. Their looks stay.
void PDOManager::DrawFromAfar(const MeshRenderer& look, SceneObject& tall, SceneObject*& sector)
{
    if (look.WorldBounds().Size().y < TallSize)
        return;
    if (!sector)
        sector = &SceneObject::Create("Sector", &tall);
    SceneObject& copy = SceneObject::Create("Look", sector);
    copy.SetPose(look.Object().Position(), look.Object().Rotation());
    copy.SetLocalScale(look.Object().WorldScale());
    auto& renderer = copy.Add<MeshRenderer>();
    renderer.SetSharedMesh(look.SharedMesh());
    renderer.SetSharedMaterials(look.SharedMaterials());
}

void PDOManager::SetActiveStatus(std::span<const int> sectors, bool status)
{
    for (const Ref<PseudoDynamicObject>& prop : objectsBySectors.In(sectors))
        if (prop && !prop->IsAlreadyDynamic())
            prop->TogglePDO(status);
    for (const Ref<SceneObject>& look : tallLooks.In(sectors))
        if (look)
            look->SetActive(!status);
}

void PDOManager::PhysicsStep()
{
    for (size_t i = 0; i < balloons.size(); ++i)
        balloons[i].controller->ProceedFixedUpdate();
    checkDynamicPDOProc.ProceedOnFixedUpdate();
}

// One at a time.
void PDOManager::CheckDynamicPDO()
{
    std::erase(dynamicPDOs, nullptr);
    if (dynamicPDOs.empty())
        return;
    checkedDynamicPDOIndex = (checkedDynamicPDOIndex + 1) % dynamicPDOs.size();
    PseudoDynamicObject& prop = *dynamicPDOs[checkedDynamicPDOIndex];
    const Vector3 position = prop.Object().Position();
    if (position.y < WorldBottom || !sectorManager->IsInActiveSector(position))
        prop.TogglePDO(false);
}

PseudoDynamicObject* PDOManager::Find(int id) const
{
    const Ref<PseudoDynamicObject>* prop = objectsById.Find(id);
    return prop && *prop && (*prop)->IsActiveAndEnabled() ? prop->Get() : nullptr;
}

PseudoDynamicObject* PDOManager::Disturb(int id) const
{
    PseudoDynamicObject* prop = Find(id);
    if (prop)
        prop->SetUpRigidBody();
    return prop;
}

// What the props tell

void PDOManager::OnTogglePDO(PseudoDynamicObject& prop, bool status)
{
    if (status)
        return;
    BlowBallon(prop.ID());
    std::erase(dynamicPDOs, &prop);
}

void PDOManager::OnPDOBecomeDynamic(PseudoDynamicObject& prop)
{
    dynamicPDOs.emplace_back(&prop);
    Count(prop, GameStatisticsType::KnockDownPillars, GameStatisticsType::KnockDownTrashCans,
          GameStatisticsType::KnockDownFences);
}

void PDOManager::OnPDOLooted(const PseudoDynamicObject& prop)
{
    lootTimes[PlaceOf(prop)] = timeManager->GetCurrentDateTime();
    preferenceManager->SaveValue(LootTimesKey, lootTimes);
    gameStatisticsManager->SendEvent(GameStatisticsType::LootChest, 1);
}

double PDOManager::SecondsSinceLooted(const PseudoDynamicObject& prop) const
{
    constexpr double never = std::numeric_limits<double>::infinity();
    const auto found = lootTimes.find(PlaceOf(prop));
    if (found == lootTimes.end())
        return never;
    const double passed = (timeManager->GetCurrentDateTime() - found->second).TotalSeconds();
    return passed < 0.0 ? never : passed; // the clock once ran ahead
}

std::string PDOManager::PlaceOf(const PseudoDynamicObject& prop) const
{
    const Vector3& place = prop.InitialPosition();
    return fmt::format("{} {:.0f} {:.0f} {:.0f}", loadSceneManager->GetCurrentLocationName(), place.x, place.y,
                       place.z);
}

void PDOManager::Count(const PseudoDynamicObject& prop, GameStatisticsType pillars, GameStatisticsType trashCans,
                       GameStatisticsType fences) const
{
    const std::pair<std::string_view, GameStatisticsType> kinds[] = {
        {"PDO/Pillar", pillars}, {"PDO/TrashCan", trashCans}, {"PDO/Fence", fences}};
    for (const auto& [name, type] : kinds)
        if (prop.NameForAchievements() == name)
            gameStatisticsManager->SendEvent(type, 1);
}

// What happens to them. A hit may break a prop: then it stands whole in its place again, unseen and without a body.

void PDOManager::Hit(const HitParams& hitParams)
{
    PseudoDynamicObject* prop = Find(hitParams.ownerId);
    if (!prop)
        return;
    prop->Hit(hitParams);
    if (hitParams.damageType != DamageType::Bullet || !prop->IsAlreadyDynamic())
        return;
    // The grains of one shot all arrive at once, and together they would send a bin out of the city.
    Rigidbody& body = *prop->RigidbodyInstance();
    const Vector3 direction = hitParams.hitDir.Normalised();
    const float missing = std::max(HitKickMaxSpeed - Dot(body.Velocity(), direction), 0.0f);
    const Vector3 push = direction * std::min(HitKickForce, missing * body.Mass());
    body.SetVelocity(body.Velocity() + push / body.Mass());
    body.AddTorque(Cross(hitParams.hitPos - body.WorldCentreOfMass(), push), ForceMode::Impulse);
}

void PDOManager::HitMelee(const HitParams& hitParams)
{
    if (PseudoDynamicObject* prop = Find(hitParams.ownerId))
        prop->Hit(hitParams);
}

void PDOManager::Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection,
                         float damage, DamageType damageType, float force, ForceMode applyForceMode)
{
    PseudoDynamicObject* prop = Disturb(id);
    if (!prop)
        return;
    prop->RigidbodyInstance()->AddForce(explosionDirection * force, applyForceMode);
    Hit({.ownerId = id,
         .otherId = initiatorID,
         .damage = damage,
         .damageType = damageType,
         .hitPos = closestPoint,
         .hitDir = explosionDirection});
}

void PDOManager::Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir)
{
    PseudoDynamicObject* prop = Disturb(id);
    if (!prop)
        return;
    Hit(KickHit(id, playerManager->GetPlayerID(), damage, kickPos, kickDir));
    if (prop->IsAlreadyDynamic())
        prop->RigidbodyInstance()->AddForceAt(kickDir * force, kickPos, ForceMode::Impulse);
    Count(*prop, GameStatisticsType::KickPillars, GameStatisticsType::KickTrashCans, GameStatisticsType::KickFences);
}

// The two part as after an elastic impact, as if the prop had been free before it.
void PDOManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    PseudoDynamicObject* prop = Disturb(ownerID);
    if (!prop)
        return;
    gameplayTrackingManager->TrackEvent(TrackingId::PDOMoved, 1);
    Rigidbody* other = collision.body;
    if (!other || other->IsKinematic())
        return;
    Vector3 middle;
    for (const ContactPoint& contact : collision.contacts)
        middle += contact.point / static_cast<float>(collision.contacts.size());
    const ContactPoint first = collision.contacts.front();
    const Vector3 speed = collision.relativeVelocity;
    const float mass = prop->RigidbodyInstance()->Mass();
    const float sum = mass + other->Mass();
    prop->RigidbodyInstance()->AddForceAt(speed * (other->Mass() / sum * mass), middle, ForceMode::Impulse);
    other->SetVelocity(speed * ((other->Mass() - mass) / sum));
    Hit({.ownerId = ownerID,
         .otherId = otherID,
         .damage = std::max(Dot(speed, first.normal), 0.0f),
         .damageType = DamageType::Collision,
         .hitPos = first.point,
         .hitDir = first.normal});
}

SceneObject* PDOManager::Drag(int id, const Vector3& direction, float force)
{
    PseudoDynamicObject* prop = Disturb(id);
    if (!prop)
        return nullptr;
    prop->RigidbodyInstance()->AddForceAt(direction * force, prop->Object().Position(), ForceMode::VelocityChange);
    return &prop->Object();
}

void PDOManager::Grab(int id, const Vector3& velocity)
{
    PseudoDynamicObject* prop = Disturb(id);
    if (!prop)
        return;
    prop->RigidbodyInstance()->SetDetection(CollisionDetection::ContinuousDynamic);
    prop->RigidbodyInstance()->SetVelocity(velocity);
}

void PDOManager::GrabEnd(int id)
{
    if (PseudoDynamicObject* prop = Find(id); prop && prop->IsAlreadyDynamic())
        prop->RigidbodyInstance()->SetDetection(CollisionDetection::Discrete);
}

SceneObject* PDOManager::GetTransformForGrab(int id)
{
    PseudoDynamicObject* prop = Find(id);
    return prop ? &prop->Object() : nullptr;
}

void PDOManager::ClearAreaFromObject(int idObject, const Vector3&, float)
{
    if (PseudoDynamicObject* prop = Find(idObject))
        prop->TogglePDO(false);
}

void PDOManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff);
    PseudoDynamicObject* prop = Find(stuff.targetID);
    if (!burning || !prop || burning->stateEffectParameters)
        return;
    SceneObject& object = prop->Object();
    burning->stateEffectParameters =
        std::make_shared<ParentedVFXParameters>(burning->burningVXF, &object, object.ToLocalPoint(burning->effectPos));
    vfxManager->PlayEffect(*burning->stateEffectParameters);
}

void PDOManager::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff);
    if (burning && burning->stateEffectParameters)
        vfxManager->StopEffect(*burning->stateEffectParameters);
}

// Balloons

void PDOManager::AttachAerostat(int targetID, const Vector3& worldAttachPoint)
{
    if (BalloonOf(targetID))
        return;
    PseudoDynamicObject* prop = Disturb(targetID);
    if (!prop)
        return;
    auto controller = std::make_unique<AerostatController>(PropLiftMultiplier, PropTowMultiplier);
    controller->Init(aerostatManager->RegisterAerostat(targetID, *this));
    controller->Attach(*prop->RigidbodyInstance(), prop->Object().ToLocalPoint(worldAttachPoint));
    controller->SetHeight(worldAttachPoint.y + GetBallonHeight());
    balloons.push_back({targetID, std::move(controller)});
}

void PDOManager::BlowBallon(int attachedObjectId)
{
    const auto found = std::ranges::find(balloons, attachedObjectId, &Balloon::propId);
    if (found == balloons.end())
        return;
    const std::unique_ptr<AerostatController> controller = std::move(found->controller);
    balloons.erase(found);
    if (Ballon* ballon = controller->GetBallon())
        aerostatManager->RemoveBallon(*ballon);
}

AerostatController* PDOManager::BalloonOf(int id) const
{
    const auto found = std::ranges::find(balloons, id, &Balloon::propId);
    return found == balloons.end() ? nullptr : found->controller.get();
}
