#include "Mission/NPC/NPCMinds.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/Weapon/NPCWeaponInfo.h"
#include "Engine/Maths/Ranges.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/NPC/NPCCast.h"
#include "Mission/NPC/NPCTargets.h"
#include "Mission/NPC/SmartNPCPresenter.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <tuple>

namespace
{
constexpr RangedFloat TimeReturnToPedestrian{5.0f, 10.0f}; // seconds
constexpr float DistanceCheckGround = 0.5f;                // metres, as the next
constexpr float CheckGroundOffset = 0.1f;
constexpr double TauntDeltaTime = 5.0; // seconds, as the next
constexpr float SecondScream = 2.0f;   // after the start of the flight
}

NPCMinds::NPCMinds(NPCCast& newCast, NPCTargets& newTargets) : cast(newCast), targets(newTargets) {}

void NPCMinds::Describe(Fields& fields)
{
    fields.Entries("behaviours", behaviours);
}

// Behaviour

std::unique_ptr<NPCContainer> NPCMinds::Awaken(std::shared_ptr<NPCStatus> status) const
{
    std::vector<NPCWeaponConfig> weapons = MakeWeapons(*status->npcInfo);
    auto container = std::make_unique<NPCContainer>(*context, std::move(status), std::move(weapons), *soundManager);
    SetBehaviour(*container, container->usualBehaviour);
    return container;
}

std::vector<NPCWeaponConfig> NPCMinds::MakeWeapons(const NPCInfo& info) const
{
    std::vector<NPCWeaponConfig> weapons;
    for (const NPCInfo::NPCWeaponSettings& weapon : info.usedWeapons)
    {
        const auto* weaponInfo = databaseManager->FindInfo<NPCWeaponInfo>(weapon.weaponName);
        if (!weaponInfo)
            continue;
        NPCWeaponConfig& config = weapons.emplace_back();
        config.Load(*weaponInfo);
        config.positionOffset = weapon.positionOffset;
        config.rotationOffset = weapon.rotationOffset;
    }
    return weapons;
}

void NPCMinds::SetBehaviour(NPCContainer& container, NPCBehaviourType type) const
{
    if (const NPCBehaviourGraph* own = OwnNPCBehaviours::Find(type))
        return container.behaviourController.SetBehaviourGraph({type, own});
    const auto found = std::ranges::find(behaviours, type, &NPCBehaviour::type);
    if (found == behaviours.end())
        throw std::runtime_error(fmt::format("Not found behaviour graph with type '{}'", ::ToText(type)));
    container.behaviourController.SetBehaviourGraph(*found);
}

void NPCMinds::ReturnToUsualBehaviour(NPCContainer& container) const
{
    if (!container.presenter->IsRagdoll()) // who gets up moves so anyway
        cast.MoveAsUsual(container);
    SetBehaviour(container, container.usualBehaviour);
}

void NPCMinds::Think(NPCContainer& container)
{
    container.behaviourController.ProcessUpdate();
    if (!container.isRemoved)
        Taunt(container);
}

// One voice at a time. Cowards scream on as long as they run away.
void NPCMinds::Taunt(const NPCContainer& container)
{
    const NPCBehaviourController& mind = container.behaviourController;
    const bool isRunning = mind.CurrentBehaviourType() == NPCBehaviourType::Running;
    if (container.Info().IsCoward() && (!isRunning || mind.TotalLeadTime() < SecondScream))
        return;
    const std::string& taunt = container.Info().vocalizeTaunt;
    if (taunt.empty() || taunt == "None" || Time::Now() - lastTauntTime <= TauntDeltaTime)
        return;
    soundManager->Play(taunt, container.presenter->GetTransform(), 1.0f);
    lastTauntTime = Time::Now();
}

// Who acts

int NPCMinds::MaxActive() const
{
    return ownMaxActive ? *ownMaxActive : qualityManager->GetMaxActiveNpcCount();
}

void NPCMinds::ChooseWhoActs()
{
    queue.clear();
    for (NPCContainer& container : cast.All())
        queue.push_back(&container);
    std::ranges::sort(queue, {},
                      [](const NPCContainer* container)
                      { return std::tuple(-container->GetActivatePriority(), container->place, container->ID()); });
    for (size_t i = 0; i < queue.size(); ++i)
    {
        queue[i]->place = static_cast<int>(i);
        Activate(*queue[i]);
    }
}

void NPCMinds::Activate(NPCContainer& container)
{
    const bool mayAct = container.place < MaxActive() || IsAffected(container);
    if (container.currentState == NPCState::Waiting && (mayAct || !PutWaitingOnGround(container)))
        cast.ChangeState(container, NPCState::Smart);
    else if (container.currentState == NPCState::Smart && !mayAct && container.controller.OnGround() &&
             !container.controller.IsAsideJumpProgress())
        cast.ChangeState(container, NPCState::Waiting);
}

// Whoever burns, dances or is frozen does it to the end.
bool NPCMinds::IsAffected(const NPCContainer& container)
{
    statusEffectManager->GetStatuses(container.ID(), statusEffects);
    return !statusEffects.empty();
}

// False when there is no ground: the body has to fall.
bool NPCMinds::PutWaitingOnGround(const NPCContainer& container) const
{
    SceneObject& body = container.presenter->GetTransform();
    RaycastHit hit;
    if (!Physics::Raycast(body.Position() + Vector3::Up * CheckGroundOffset, -Vector3::Up, DistanceCheckGround, hit,
                          cast.GetSettings().groundLayerMask) ||
        hit.collider->IsTrigger())
        return false;
    body.SetPosition(hit.point);
    return true;
}

// Back to the street

bool NPCMinds::ReturnToStreet(NPCContainer& container)
{
    if (!container.removableInactiveSector || !IsCalm(container)) // others still need it here
        return false;
    const Rigidbody* body = container.presenter->GetTransform().Get<Rigidbody>();
    const float speed = body ? body->Velocity().Flat().Length() : 0.0f;
    SceneObject* model = nullptr;
    const std::shared_ptr<NPCStatus> status = cast.Release(container, model);
    pedestrianManager->AddPedestrianControl(status, *model, speed);
    return true;
}

bool NPCMinds::IsCalm(const NPCContainer& container)
{
    const NPCBehaviourController& behaviour = container.behaviourController;
    const bool isCalm = behaviour.CurrentBehaviourType() == NPCBehaviourType::Running
                            ? TimeReturnToPedestrian.InRange(behaviour.TotalLeadTime())
                            : IsOffDuty(container) || IsLeftOverInFight(container);
    if ((container.currentState != NPCState::Smart && container.currentState != NPCState::Waiting) || !isCalm)
        return false;
    const bool isInAir = container.currentState == NPCState::Smart && !container.controller.OnGround();
    return !isInAir && !IsAffected(container);
}

// An enemy who only strolls along doesn't keep him: he would walk behind him and never strike.
bool NPCMinds::IsOffDuty(const NPCContainer& container) const
{
    if (container.Info().fraction != FractionType::Police ||
        container.behaviourController.TotalLeadTime() <= TimeReturnToPedestrian.minValue ||
        policeManager->CurrentCriminalStars() > 0)
        return false;
    const NPCTarget target = targets.Best(container);
    return !target.transform || pedestrianManager->IsContainsParentId(target.id);
}

bool NPCMinds::IsLeftOverInFight(const NPCContainer& container)
{
    return container.currentState == NPCState::Waiting && !container.battlefieldMembers.empty() &&
           container.Info().fraction != FractionType::Police &&
           container.Info().preferedBehaviour != NPCBehaviourType::QuestActor1;
}

// Cars

void NPCMinds::PutInCar(NPCContainer& container, int vehicle)
{
    if (container.status->isDead || container.currentState == NPCState::SitsInCar ||
        container.status->FreezeAmount() > 0.0f)
        return;
    if (trafficManager->IsContainsParentId(vehicle))
    {
        cast.ChangeState(container, NPCState::SitsInCar);
        container.putInCarController =
            std::make_unique<NPCPutInCarController>(vehicle, container.Info().npcName, container.controller,
                                                    static_cast<SmartNPCPresenter&>(*container.presenter), *context);
        return;
    }
    SceneObject* model = nullptr;
    const std::shared_ptr<NPCStatus> status = cast.Release(container, model);
    pedestrianManager->AddPedestrianControl(status, *model);
}

void NPCMinds::GetIntoCar(NPCContainer& container)
{
    using Outcome = NPCPutInCarController::Outcome;
    const Outcome outcome = container.putInCarController->ProcessUpdate();
    if (outcome == Outcome::Abort)
        AbortPutInCar(container);
    if (outcome != Outcome::Seated)
        return;
    container.putInCarController->CloseDoors();
    const int vehicle = container.putInCarController->VehicleID();
    SceneObject* model = nullptr;
    const std::shared_ptr<NPCStatus> status = cast.Release(container, model);
    trafficManager->SetNpcAsDriver(vehicle, status, *model);
}

void NPCMinds::AbortPutInCar(int vehicle)
{
    for (NPCContainer& container : cast.All())
        if (container.putInCarController && container.putInCarController->VehicleID() == vehicle)
            AbortPutInCar(container);
}

void NPCMinds::AbortPutInCar(NPCContainer& container)
{
    container.status->AttackedByID(playerManager->GetPlayerID());
    cast.MoveAsUsual(container); // before the controller looks for its layers
    cast.ChangeState(container, NPCState::Smart);
}
