#include "Mission/NPC/NPCManager.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Map/IMapManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Common/WorldBottom.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/NPC/SmartNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/Water/IWaterManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

static const ComponentClass<NPCManager> componentClass{"NPCManager", Singleton};

namespace
{
constexpr double DeadRagdollLifeTime = 5.0; // seconds
constexpr float JumperRagdollTorque = 10.0f;
constexpr float AboveStreets = 3.0f; // metres
}

void NPCManager::Describe(Fields& fields)
{
    cast.Describe(fields);
    minds.Describe(fields);
}

// Coming and going

int NPCManager::SpawnSmartNPC(std::string_view npcName, const Vector3& position, const Quaternion& rotation)
{
    const auto& info = databaseManager->GetInfo<NPCInfo>(npcName);
    SceneObject& model = poolManager->GetFromPool(*info.modelPrefab, position, rotation);
    const int id = runtimeGeneratorID->GetUniqueID();
    TakeControllAboveNPC(model, std::make_shared<NPCStatus>(id, info, info.maxHealth));
    return id;
}

void NPCManager::TakeControllAboveNPC(SceneObject& npcModel, std::shared_ptr<NPCStatus> status)
{
    if (Find(status->npcID))
        throw std::runtime_error(fmt::format("NPC with id '{}' is here already.", status->npcID));
    cast.Add(minds.Awaken(std::move(status)), npcModel);
    RefreshTargets(); // others notice the newcomer
}

std::shared_ptr<NPCStatus> NPCManager::RemoveNPCControl(int id, SceneObject*& npcModel)
{
    npcModel = nullptr;
    NPCContainer* container = Find(id);
    return container ? cast.Release(*container, npcModel) : nullptr;
}

bool NPCManager::ForcedRemoveObjectByID(int id)
{
    NPCContainer* container = Find(id);
    if (container)
        cast.Remove(*container);
    return container;
}

void NPCManager::RemoveAllNotQuestActorNPC()
{
    for (NPCContainer& container : cast.All())
        if (container.Info().preferedBehaviour != NPCBehaviourType::QuestActor1)
            cast.Remove(container);
}

// Questions and settings

void NPCManager::GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const
{
    presenters.clear();
    for (NPCContainer& container : cast.All())
        if (!container.status->isDead)
            presenters[container.ID()] = container.presenter;
}

std::vector<int> NPCManager::GetNPCIDsByFraction(FractionType fractionType) const
{
    std::vector<int> ids;
    for (NPCContainer& container : cast.All())
        if (container.Info().fraction == fractionType)
            ids.push_back(container.ID());
    return ids;
}

void NPCManager::SetNPCBehaviour(int idNPC, NPCBehaviourType behaviourType)
{
    NPCContainer* container = Find(idNPC);
    if (!container)
        return;
    minds.SetBehaviour(*container, behaviourType);
    container->usualBehaviour = behaviourType;
}

void NPCManager::SetNPCCurrentHP(int idNPC, float hp)
{
    NPCContainer* container = Find(idNPC);
    if (container && hp > 0.0f && !container->status->isDead)
        container->status->currentHP = hp;
}

void NPCManager::SetNPCRemovableInactiveSector(int idNPC, bool removable)
{
    if (NPCContainer* container = Find(idNPC))
        container->removableInactiveSector = removable;
}

void NPCManager::SetMapIconForNPC(int id, MapIconType iconType)
{
    if (NPCContainer* container = Find(id))
        container->iconType = container->controller.currentMapIcon = iconType;
}

MapIconType NPCManager::GetMapIconTypeForNPC(int id) const
{
    const NPCContainer* container = Find(id);
    return container ? container->iconType : MapIconType::None;
}

bool NPCManager::IsNPCAllRight(int id) const
{
    const NPCContainer* container = Find(id);
    return container && !container->status->isDead &&
           (container->currentState == NPCState::Waiting || container->currentState == NPCState::Smart);
}

bool NPCManager::IsNPCAlive(int id) const
{
    const NPCContainer* container = Find(id);
    return container && container->status->currentHP > 0.0f && !container->status->isDead;
}

void NPCManager::GetAlivePolicemansPositions(std::vector<Policeman>& positions) const
{
    positions.clear();
    for (NPCContainer& container : cast.All())
        if (container.Info().fraction == FractionType::Police && !container.status->isDead)
            positions.push_back({{container.ID(), container.presenter->GetSourcePosition()}, PolicemanType::Npc});
}

bool NPCManager::IsIDPoliceman(int id) const
{
    const NPCContainer* container = Find(id);
    return container && container->Info().fraction == FractionType::Police;
}

// Each physics step

void NPCManager::PhysicsStep()
{
    for (NPCContainer& container : cast.All())
    {
        if (container.currentState == NPCState::Aerostat)
            container.aerostatController->ProceedFixedUpdate();
        else if (container.currentState == NPCState::Smart || container.currentState == NPCState::SitsInCar)
            container.controller.ProcessFixedUpdate();
        if (container.presenter->IsRagdoll() && !container.status->isDead)
            container.ragdollController->ProcessFixedUpdate();
    }
    minds.PhysicsStep();
    targetsUpdate.ProceedOnFixedUpdate();
    wounds.PhysicsStep();
    DrownNext();
}

// One of them is looked at in each step.
void NPCManager::DrownNext()
{
    if (cast.All().IsEmpty())
        return;
    waterCheckIndex = (waterCheckIndex + 1) % cast.All().Size();
    NPCContainer& container = *std::ranges::next(cast.All().begin(), waterCheckIndex, cast.All().end());
    const Vector3 position = container.presenter->GetSourcePosition();
    const bool fellThroughGround = position.y < WorldBottom;
    if (!container.status->isDead && (fellThroughGround || waterManager->IsDeep(position))) // they can't swim
        DieWithoutHit(container);
    if (fellThroughGround && !container.isRemoved) // his death may have ended the quest that he belonged to
        cast.Remove(container);
}

// Quests hear of it as of any other death.
void NPCManager::DieWithoutHit(NPCContainer& container)
{
    Vector3 position = container.presenter->GetSourcePosition();
    if (position.y < WorldBottom)
        position.y = AboveStreets; // what he carried for a quest can still be taken
    wounds.Die(container);
    questManager->GetActionReceiver().NpcKilledAction(container.ID(), -1, position, container.Info().fraction);
}

// Each frame

void NPCManager::Frame()
{
    for (NPCContainer& container : cast.All())
        UpdateContainer(container);
}

void NPCManager::UpdateContainer(NPCContainer& container)
{
    if (container.isWayDue && !container.way.IsPending())
    {
        container.isWayDue = false;
        container.controller.PathCalculated(container.way.Corners());
    }
    DrawShadowAndIcon(container);
    UpdateState(container);
    if (container.isRemoved || minds.ReturnToStreet(container))
        return;
    if (container.removableInactiveSector && !sectorManager->IsInActiveSector(container.presenter->GetSourcePosition()))
        cast.Remove(container);
}

void NPCManager::UpdateState(NPCContainer& container)
{
    if (container.currentState == NPCState::Smart)
        minds.Think(container);
    else if (container.currentState == NPCState::SitsInCar)
        minds.GetIntoCar(container);
    else if (container.currentState == NPCState::Ragdoll)
    {
        if (!container.status->isDead)
            container.ragdollController->ProcessUpdate();
        else if (Time::Now() - container.status->npcDieTime >= DeadRagdollLifeTime)
            cast.Remove(container);
    }
}

void NPCManager::DrawShadowAndIcon(const NPCContainer& container)
{
    const NPCPresenter& presenter = *container.presenter;
    if (container.currentState != NPCState::Ragdoll && container.currentState != NPCState::Aerostat)
        fakeShadowManager->DrawShadow(container.ID(), FakeShadowRuntimeData(presenter.GetTransform()),
                                      presenter.GetModelHelper()->ShadowSettings());
    if (container.controller.currentMapIcon != MapIconType::None)
        mapManager->SetMapIcon(container.ID(), container.controller.currentMapIcon, presenter.GetSourcePosition(),
                               presenter.GetSourceRotation());
}

void NPCManager::LateFrame()
{
    for (NPCContainer& container : cast.All())
        if (container.currentState == NPCState::Ragdoll && !container.status->isDead)
            container.ragdollController->ProcessLateUpdate();
}

// Senses

void NPCManager::PresenterSensorBlocked(SmartNPCPresenter& presenter, CollisionSensorType sensorType)
{
    if (NPCContainer* container = Find(presenter.ID()))
        container->controller.SensorBlocked(sensorType);
}

void NPCManager::AsyncGetPathToTarget(NPCController& controller, const Vector3& targetPoint)
{
    for (NPCContainer& container : cast.All())
        if (&container.controller == &controller)
        {
            container.way.Start(container.presenter->GetSourcePosition(), targetPoint, NavAreaBit(NavArea::Walk));
            container.isWayDue = true;
        }
}

void NPCManager::IDInBattlefield(int objID, int bfID, bool, const Vector3&, float)
{
    if (NPCContainer* container = Find(objID))
        targets.Meet(*container, bfID);
}

NPCTarget NPCManager::GetBestTargetForNPC(int idNPC)
{
    const NPCContainer* container = Find(idNPC);
    if (!container)
        throw std::runtime_error(fmt::format("Not found NPC container with id '{}'.", idNPC));
    return targets.Best(*container);
}

bool NPCManager::IsNPCAttacking(int idNPC, int idVictim)
{
    const NPCContainer* container = IsNPCAlive(idNPC) ? Find(idNPC) : nullptr;
    if (!container || !container->IsFighting())
        return false;
    // A citizen whom a quest sends after the player has nothing against him until he is struck.
    if (container->behaviourController.CurrentBehaviourType() == NPCBehaviourType::ChaseAndAttackPlayer)
        return idVictim == playerManager->GetPlayerID();
    return targets.Best(*container).id == idVictim;
}

SceneObject* NPCManager::GetTargetTransform(int id) const
{
    const NPCContainer* container = Find(id);
    if (!container)
        return nullptr;
    return container->presenter->IsRagdoll()
               ? container->presenter->GetModelHelper()->GetBoneTransform(HumanBone::Spine)
               : &container->presenter->GetTransform();
}

// Hits

void NPCManager::Hit(const HitParams& hitParams)
{
    if (NPCContainer* container = Find(hitParams.ownerId))
        wounds.Hit(*container, hitParams);
}

void NPCManager::HitMelee(const HitParams& hitParams)
{
    if (NPCContainer* container = Find(hitParams.ownerId))
        wounds.HitMelee(*container, hitParams);
}

bool NPCManager::IsHitTargetLivelyAndNotDead(int targetID, const Vector3&, const Vector3&) const
{
    const NPCContainer* container = Find(targetID);
    return container && !container->status->isDead;
}

void NPCManager::HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                               const Vector3& closestPoint)
{
    Hit(VoidZoneHit(targetID, zoneOwnerID, damage, damageType, closestPoint));
}

void NPCManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    if (NPCContainer* container = Find(ownerID))
        wounds.Collide(*container, otherID, collision);
}

// Pushes

void NPCManager::Explode(int id, int initiatorID, const Vector3&, const Vector3& explosionDirection, float damage,
                         DamageType damageType, float force, ForceMode applyForceMode)
{
    NPCContainer* container = Find(id);
    if (!container || !wounds.KnockDown(*container))
        return;
    Hit({.ownerId = id,
         .otherId = initiatorID,
         .damage = damage,
         .damageType = damageType,
         .hitPos = container->presenter->GetSourcePosition(),
         .hitDir = explosionDirection});
    if (!container->isRemoved && container->currentState == NPCState::Ragdoll)
        ModelUtils::BlowAway(container->presenter->GetModelHelper()->Rigidbodies(), explosionDirection * force,
                             applyForceMode);
}

void NPCManager::Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir)
{
    NPCContainer* container = Find(id);
    if (!container || !wounds.KnockDown(*container))
        return;
    Hit(KickHit(id, playerManager->GetPlayerID(), damage, kickPos, kickDir));
    if (!container->isRemoved)
        ModelUtils::PushBodies(container->presenter->GetModelHelper()->Rigidbodies(), kickDir * force);
    gameStatisticsManager->SendEvent(GameStatisticsType::KickNPC, 1);
}

void NPCManager::DropNPCToRagdoll(int id, const Vector3& kickForce)
{
    NPCContainer* container = Find(id);
    if (!container || !wounds.KeepDown(*container) || kickForce.IsZero())
        return;
    for (Rigidbody* body : container->presenter->GetModelHelper()->Rigidbodies())
        body->AddForce(kickForce, ForceMode::Impulse);
}

void NPCManager::Grab(int id, const Vector3& velocity)
{
    NPCContainer* container = Find(id);
    if (!container || !wounds.KnockDown(*container))
        return;
    const std::vector<Rigidbody*>& bodies = container->presenter->GetModelHelper()->Rigidbodies();
    bodies.front()->SetVelocity(velocity);
    for (Rigidbody* body : bodies)
        body->SetDetection(CollisionDetection::ContinuousDynamic);
    if (container->status->isDead)
        container->status->npcDieTime = Time::Now();
}

void NPCManager::GrabEnd(int id)
{
    NPCContainer* container = Find(id);
    if (!container || container->currentState != NPCState::Ragdoll)
        return;
    const std::vector<Rigidbody*>& bodies = container->presenter->GetModelHelper()->Rigidbodies();
    const Vector3 velocity = bodies.front()->Velocity();
    for (Rigidbody* body : bodies)
    {
        body->SetVelocity(velocity); // the whole body flies, not one part that drags the others along
        body->SetDetection(CollisionDetection::Discrete);
    }
}

SceneObject* NPCManager::GetTransformForGrab(int id)
{
    const NPCContainer* container = Find(id);
    return container ? container->presenter->GetModelHelper()->GetBoneTransform(HumanBone::Spine) : nullptr;
}

SceneObject* NPCManager::Drag(int id, const Vector3& direction, float force)
{
    NPCContainer* container = Find(id);
    if (!container || !wounds.KnockDown(*container))
        return nullptr;
    for (Rigidbody* body : container->presenter->GetModelHelper()->Rigidbodies())
        body->AddForce(direction * force, ForceMode::VelocityChange);
    return &container->presenter->GetTransform();
}

void NPCManager::ApplyJumperForce(int id, const Vector3& force)
{
    NPCContainer* container = Find(id);
    if (!container)
        return;
    if (container->currentState == NPCState::Waiting)
        cast.ChangeState(*container, NPCState::Smart);
    if (container->currentState == NPCState::Smart)
        container->controller.NPCStepOnJumper(force);
    else if (container->currentState == NPCState::Ragdoll)
    {
        ModelHelper& helper = *container->presenter->GetModelHelper();
        for (Rigidbody* body : helper.Rigidbodies())
            body->SetVelocity(force);
        SceneObject& hips = *helper.GetBoneTransform(HumanBone::Hips);
        hips.Get<Rigidbody>()->AddTorque(hips.Up() * -JumperRagdollTorque, ForceMode::VelocityChange);
    }
}

void NPCManager::ClearAreaFromObject(int idObject, const Vector3& worldPos, float radius)
{
    NPCContainer* container = Find(idObject);
    if (!container)
        return;
    if (container->status->isDead)
        return cast.Remove(*container);
    if (container->currentState == NPCState::Waiting)
        cast.ChangeState(*container, NPCState::Smart);
    const Vector3 away = (container->presenter->GetSourcePosition() - worldPos).Flat().Normalised() * radius;
    if (container->currentState == NPCState::Smart)
        container->presenter->GetTransform().SetPosition(container->presenter->GetTransform().Position() + away);
    for (Rigidbody* body : container->presenter->GetModelHelper()->Rigidbodies())
        body->Object().SetPosition(body->Object().Position() + away);
}

// Getting up

bool NPCManager::IsRagdollControllerCanStandUp(const NPCRagdollController& ragdollController) const
{
    const NPCContainer& container = HolderOf(ragdollController);
    return !container.status->isDead && container.status->currentEqulibriumPoints >= container.Info().maxEquilibrium;
}

void NPCManager::RagdollControllerStandUp(NPCRagdollController& ragdollController)
{
    cast.ChangeState(HolderOf(ragdollController), NPCState::Smart);
}

void NPCManager::RagdollControllerFailedWakeupAttempt(NPCRagdollController& ragdollController)
{
    DieWithoutHit(HolderOf(ragdollController));
}

NPCContainer& NPCManager::HolderOf(const NPCRagdollController& ragdollController) const
{
    for (NPCContainer& container : cast.All())
        if (container.ragdollController.get() == &ragdollController)
            return container;
    throw std::runtime_error("Not found NPC container associated with ragdoll controller.");
}

// Balloons

void NPCManager::AttachAerostat(int targetID, const Vector3& worldAttachPoint)
{
    NPCContainer* container = Find(targetID);
    if (!container || container->currentState == NPCState::Aerostat || !wounds.KeepDown(*container))
        return;
    std::vector<Rigidbody*> followers = container->presenter->GetModelHelper()->Rigidbodies();
    const auto nearest = std::ranges::min_element(followers, {},
                                                  [&worldAttachPoint](const Rigidbody* body)
                                                  { return Distance(body->Object().Position(), worldAttachPoint); });
    Rigidbody& attached = **nearest;
    followers.erase(nearest);
    const Collider* collider = attached.Object().Get<Collider>();
    const Vector3 point = collider ? collider->ClosestPoint(worldAttachPoint) : attached.Object().Position();

    cast.ChangeState(*container, NPCState::Aerostat);
    AerostatController& balloon = *container->aerostatController;
    balloon.Attach(attached, attached.Object().ToLocalPoint(point));
    balloon.SetHeight(point.y + GetBallonHeight());
    balloon.SetAdditionalFollowObjects(followers);
}

void NPCManager::BlowBallon(int attachedObjectId)
{
    NPCContainer* container = Find(attachedObjectId);
    if (container && container->currentState == NPCState::Aerostat && !wounds.ShatterFrozen(*container))
        cast.ChangeState(*container, NPCState::Ragdoll);
}

AerostatController* NPCManager::BalloonOf(int id) const
{
    const NPCContainer* container = Find(id);
    return container ? container->aerostatController.get() : nullptr;
}

// Status effects

void NPCManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    NPCContainer* container = Find(stuff.targetID);
    if (!container)
        return;
    if (container->currentState == NPCState::SitsInCar)
        minds.AbortPutInCar(*container); // nobody drives off frozen, dancing or on fire
    else if (container->currentState == NPCState::Waiting)
        cast.ChangeState(*container, NPCState::Smart);
    statusEffects.Update(stuff, *container);
}

void NPCManager::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    if (NPCContainer* container = Find(stuff.targetID))
        statusEffects.Remove(stuff, *container);
}

// Cars

void NPCManager::JumpAside(int id)
{
    NPCContainer* container = Find(id);
    if (!container || container->Info().preferedBehaviour == NPCBehaviourType::QuestActor1 ||
        container->behaviourController.CurrentBehaviourType() == NPCBehaviourType::QuestActor1)
        return;
    container->controller.SetMovementPoint(playerManager->GetPlayerPosition());
    container->controller.JumpAside(container->Info().fraction, [this, id] { ChangeReaction(id); });
}

void NPCManager::ChangeReaction(int id)
{
    NPCContainer* container = Find(id);
    if (!container)
        return;
    if (container->Info().fraction == FractionType::Police)
        deeds.Commit(Criminal::RangeHitNPC, id);
    else if (container->Info().fraction != FractionType::Civilian)
        container->status->AttackedByID(playerManager->GetPlayerID());
    else if (!container->status->lastHit.IsHit() && container->usualBehaviour == container->Info().preferedBehaviour)
        minds.SetBehaviour(*container, NPCBehaviourType::Running); // but not whom a quest told what to do
}

void NPCManager::PutNpcInCar(int idNPC, int idVehicle)
{
    if (NPCContainer* container = Find(idNPC))
        minds.PutInCar(*container, idVehicle);
}
