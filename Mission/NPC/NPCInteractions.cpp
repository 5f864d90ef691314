// What else happens to the characters of NPCManager: they are thrown, pulled, cleared away, set on fire or called.
#include "Common/Pool/IPoolManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/DummyNPCPresenter.h"
#include "Mission/NPC/NPCManager.h"
#include "Mission/NPC/RagdollNPCPresenter.h"
#include "Mission/NPC/SmartNPCPresenter.h"
#include "Mission/NPC/StatusEffectHelpers/BurningStatusNpcHelper.h"
#include "Mission/NPC/StatusEffectHelpers/DanceStatusNpcHelper.h"
#include "Mission/NPC/StatusEffectHelpers/FrozenStatusNpcHelper.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"

#include <algorithm>

namespace
{
// ApplyJumperForce applies it with a minus sign, about the up axis of the hips.
constexpr float JumperRagdollTorque = 10.0f;
}

// Telekinesis and rope

void NPCManager::Grab(int id, const Vector3& velocity)
{
    NPCContainer* container = Find(id);
    // Whoever shatters on being knocked down can't be held, so nothing more happens.
    if (!container || !KnockDown(*container))
        return;
    const std::vector<Rigidbody*>& bodies = container->presenter->GetModelHelper()->Rigidbodies();
    // Only the first body is given the speed, and GrabEnd reads it back from the same one. The
    // list must not be empty.
    bodies.front()->SetVelocity(velocity);
    // A held body can move fast enough to pass through a thin wall between two physics steps.
    // GrabEnd goes back to the cheaper Discrete.
    for (Rigidbody* body : bodies)
        body->SetDetection(CollisionDetection::ContinuousDynamic);
    // Each grab starts the time of death anew, so a corpse counts as freshly dead while it is
    // being handled.
    if (container->status->isDead)
        container->status->npcDieTime = Time::Now();
}

void NPCManager::GrabEnd(int id)
{
    NPCContainer* container = Find(id);
    // The person may have got up or been removed since Grab, and then there is no ragdoll to let
    // go.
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
    // Null for an unknown id. Nobody is knocked down by asking; that is left to Grab and Drag.
    return container ? container->presenter->GetModelHelper()->GetBoneTransform(HumanBone::Spine) : nullptr;
}

SceneObject* NPCManager::Drag(int id, const Vector3& direction, float force)
{
    NPCContainer* container = Find(id);
    // Null means that there is nothing to drag: the id is unknown or the person has just
    // shattered.
    if (!container || !KnockDown(*container))
        return nullptr;
    // VelocityChange leaves mass out of it, so light and heavy parts gain the same speed and the
    // body isn't torn apart.
    for (Rigidbody* body : container->presenter->GetModelHelper()->Rigidbodies())
        body->AddForce(direction * force, ForceMode::VelocityChange);
    return &container->presenter->GetTransform();
}

// Jump pads, zones and effects

void NPCManager::ApplyJumperForce(int id, const Vector3& force)
{
    NPCContainer* container = Find(id);
    if (!container)
        return;
    // Comes before the test for Smart, so that somebody who was Waiting is thrown by this same
    // call.
    if (container->currentState == NPCState::Waiting)
        ChangeNPCState(*container, NPCState::Smart);
    if (container->currentState == NPCState::Smart)
        container->controller.NPCStepOnJumper(force);
    else if (container->currentState == NPCState::Ragdoll)
    {
        ModelHelper& helper = *container->presenter->GetModelHelper();
        // For a ragdoll the force is taken as a speed and replaces whatever speed the parts had.
        // Those in a car or in the Aerostat state aren't moved at all.
        for (Rigidbody* body : helper.Rigidbodies())
            body->SetVelocity(force);
        SceneObject& hips = *helper.GetBoneTransform(HumanBone::Hips);
        hips.Get<Rigidbody>()->AddTorque(hips.Up() * -JumperRagdollTorque, ForceMode::VelocityChange);
    }
}

void NPCManager::HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                               const Vector3& closestPoint)
{
    // Goes through Hit, so a zone can fell, kill and break off getting into a car like any other
    // blow.
    Hit(VoidZoneHit(targetID, zoneOwnerID, damage, damageType, closestPoint));
}

void NPCManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    NPCContainer* container = Find(stuff.targetID);
    if (!container)
        return;
    if (container->currentState == NPCState::SitsInCar)
        AbortPutInCar(*container); // nobody drives off frozen, dancing or on fire
    // The kind of effect is known only from its class, and one that is none of these three changes
    // nothing further. The helpers live for a single call, so whatever must last until
    // RemoveStatusEffect can't be kept in them.
    if (const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff))
        BurningStatusNpcHelper(*this, *vfxManager).UpdateStatusEffect(*burning, *container);
    else if (const auto* frozen = dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
        FrozenStatusNpcHelper(*this).UpdateStatusEffect(*frozen, *container);
    else if (const auto* dance = dynamic_cast<const DanceStatusEffectStuff*>(&stuff))
        DanceStatusNpcHelper(*this).UpdateStatusEffect(*dance, *container);
}

void NPCManager::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    NPCContainer* container = Find(stuff.targetID);
    if (!container)
        return;
    // The tests must match those in UpdateStatusEffect: a kind added only there would not be
    // undone here.
    if (const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff))
        BurningStatusNpcHelper(*this, *vfxManager).RemoveStatusEffect(*burning, *container);
    else if (dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
        FrozenStatusNpcHelper(*this).RemoveStatusEffect(*container);
    else if (dynamic_cast<const DanceStatusEffectStuff*>(&stuff))
        DanceStatusNpcHelper(*this).RemoveStatusEffect(*container);
}

// Out of the way

void NPCManager::ClearAreaFromObject(int idObject, const Vector3& worldPos, float radius)
{
    NPCContainer* container = Find(idObject);
    if (!container)
        return;
    // The dead are cleared away instead of moved, and the container must not be used after that.
    if (container->status->isDead)
        return RemoveNPC(*container);
    // Made Smart first, or the test for Smart below would pass over somebody who was Waiting.
    if (container->currentState == NPCState::Waiting)
        ChangeNPCState(*container, NPCState::Smart);
    // A shift by the radius, not up to it: with a radius of 3, somebody 1 away ends up 4 away.
    // Height is left out, so nobody is pushed into the air or the ground.
    const Vector3 away = (container->presenter->GetSourcePosition() - worldPos).Flat().Normalised() * radius;
    if (container->currentState == NPCState::Smart)
        container->presenter->GetTransform().SetPosition(container->presenter->GetTransform().Position() + away);
    for (Rigidbody* body : container->presenter->GetModelHelper()->Rigidbodies())
        body->Object().SetPosition(body->Object().Position() + away);
}

void NPCManager::JumpAside(int id)
{
    NPCContainer* container = Find(id);
    // Quest actors stay where they are, whether by their kind or only by what they do at the
    // moment.
    if (!container || container->Info().preferedBehaviour == NPCBehaviourType::QuestActor1 ||
        container->behaviourController.CurrentBehaviourType() == NPCBehaviourType::QuestActor1)
        return;
    container->controller.SetMovementPoint(playerManager->GetPlayerPosition());
    // The callback holds the id and not the container, which may be gone by the time it runs.
    // ChangeReaction looks the person up again.
    container->controller.JumpAside(container->Info().fraction, [this, id] { ChangeReaction(id); });
}

// What one thinks of somebody who nearly ran one over.
void NPCManager::ChangeReaction(int id)
{
    NPCContainer* container = Find(id);
    if (!container)
        return;
    // Police make it a crime, other armed or hostile fractions merely note the player as their
    // attacker, and civilians run away unless lastHit says that they were hit already.
    if (container->Info().fraction == FractionType::Police)
        deeds.Commit(Criminal::RangeHitNPC, id);
    else if (container->Info().fraction != FractionType::Civilian)
        container->status->AttackedByID(playerManager->GetPlayerID());
    else if (!container->status->lastHit.IsHit())
        SetBehaviourToController(*container, NPCBehaviourType::Running);
}

// Cars

void NPCManager::PutNpcInCar(int idNPC, int idVehicle)
{
    NPCContainer* container = Find(idNPC);
    // Any frost at all rules it out, not just more than FrozenNpcDieThreshold.
    if (!container || container->status->isDead || container->currentState == NPCState::SitsInCar ||
        container->status->FreezeAmount() > 0.0f)
        return;
    if (trafficManager->IsContainsParentId(idVehicle))
    {
        // The state changes before the controller is made, because the cast below isn't checked
        // and relies on a SmartNPCPresenter being in place by then.
        ChangeNPCState(*container, NPCState::SitsInCar);
        container->putInCarController =
            std::make_unique<NPCPutInCarController>(idVehicle, container->Info().npcName, container->controller,
                                                    static_cast<SmartNPCPresenter&>(*container->presenter), *context);
        return;
    }
    SceneObject* model = nullptr;
    // A car unknown to the traffic: the person is handed over to the pedestrians. The shared
    // status goes along, so health and the last hit are kept.
    const std::shared_ptr<NPCStatus> status = RemoveNPCControl(idNPC, model);
    pedestrianManager->AddPedestrianControl(status, *model);
}

void NPCManager::GetIntoCar(NPCContainer& container)
{
    using Outcome = NPCPutInCarController::Outcome;
    const Outcome outcome = container.putInCarController->ProcessUpdate();
    if (outcome == Outcome::Abort)
        AbortPutInCar(container);
    // Also ends the call after an abort. For any outcome but these two the person is still on the
    // way, and the next call goes on from there.
    if (outcome != Outcome::Seated)
        return;
    // Doors and vehicle id come first, because RemoveNPCControl takes the person out of this
    // manager, and the controller belongs to the container.
    container.putInCarController->CloseDoors();
    const int vehicle = container.putInCarController->VehicleID();
    SceneObject* model = nullptr;
    const std::shared_ptr<NPCStatus> status = RemoveNPCControl(container.ID(), model);
    trafficManager->SetNpcAsDriver(vehicle, status, *model);
}

void NPCManager::AbortPutInCar(int idVehicle)
{
    // Only those on their way into a car have a controller, hence the test before its vehicle is
    // asked for.
    const auto boards = [idVehicle](const auto& container)
    { return container->putInCarController && container->putInCarController->VehicleID() == idVehicle; };
    // Stops at the first one found, so one call breaks off one boarding.
    if (const auto found = std::ranges::find_if(containers, boards); found != containers.end())
        AbortPutInCar(**found);
}

// Whoever is kept from it blames the player.
void NPCManager::AbortPutInCar(NPCContainer& container)
{
    container.status->AttackedByID(playerManager->GetPlayerID());
    container.presenter->SetAnimatorController(SmartAnimator(container)); // before the controller looks for its layers
    ChangeNPCState(container, NPCState::Smart);
}

// Police

void NPCManager::GetAlivePolicemansPositions(std::vector<Policeman>& positions) const
{
    // What the caller left in the list is dropped, so the same vector can be used again and again.
    positions.clear();
    for (const auto& container : containers)
        if (container->Info().fraction == FractionType::Police && !container->status->isDead)
            positions.push_back({{container->ID(), container->presenter->GetSourcePosition()}, PolicemanType::Npc});
}

bool NPCManager::IsIDPoliceman(int id) const
{
    const NPCContainer* container = Find(id);
    // A dead policeman still counts here, unlike in GetAlivePolicemansPositions.
    return container && container->Info().fraction == FractionType::Police;
}
