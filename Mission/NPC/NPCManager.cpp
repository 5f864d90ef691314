#include "Mission/NPC/NPCManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/FactManager/IFactManager.h"
#include "Common/Map/IMapManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/Weapon/NPCWeaponInfo.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/Fraction/IFractionManager.h"
#include "Mission/NPC/DummyNPCPresenter.h"
#include "Mission/NPC/RagdollNPCPresenter.h"
#include "Mission/NPC/SmartNPCPresenter.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Pickups/IPickupManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Water/IWaterManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

static const ComponentClass<NPCManager> componentClass{"NPCManager", Singleton};

namespace
{
constexpr int DefaultMaxActiveNPC = 10;
constexpr double DeadRagdollLifeTime = 5.0;                // seconds
constexpr RangedFloat TimeReturnToPedestrian{5.0f, 10.0f}; // the same
constexpr float DistanceCheckGround = 0.5f;                // metres, as the next
constexpr float CheckGroundOffset = 0.1f;
constexpr double tauntDeltaTime = 5.0; // seconds

NPCWeaponConfig MakeWeapon(const NPCWeaponInfo& info, const NPCInfo::NPCWeaponSettings& settings)
{
    NPCWeaponConfig config;
    config.Load(info);
    config.positionOffset = settings.positionOffset;
    config.rotationOffset = settings.rotationOffset;
    return config;
}
}

void NPCManager::NPCWaitingAnimators::Describe(Fields& fields)
{
    fields("type", type)("animator", animator);
}

void NPCManager::Describe(Fields& fields)
{
    fields("dummyPresenterPrefab", settings.dummyPresenterPrefab);
    fields("smartPresenterPrefab", settings.smartPresenterPrefab);
    fields("ragdollNPCPresenter", settings.ragdollNPCPresenter);
    fields("defaultSmartAnimatorController", settings.defaultSmartAnimatorController);
    fields("goToCarSmartAnimatorController", settings.goToCarSmartAnimatorController);
    fields("behaviours", settings.behaviours)("waitingAnimators", settings.waitingAnimators);
    fields("highFrictionMaterial", settings.highFrictionMaterial);
    fields("zeroFrictionMaterial", settings.zeroFrictionMaterial);
    fields("groundLayerMask", settings.groundLayerMask);
    fields("ragdollWakeUpGroundLayerMask", settings.ragdollWakeUpGroundLayerMask);
}

void NPCManager::PostResolved()
{
    targets.emplace(*fractionManager, *policeManager);
    ResetMaxActivateNpc();
}

void NPCManager::ResetMaxActivateNpc()
{
    maxActiveNpc = DefaultMaxActiveNPC;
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
    if (containersById.Contains(status->npcID))
        throw std::runtime_error(fmt::format("NPC with id '{}' is here already.", status->npcID));
    const NPCInfo& info = *status->npcInfo;
    auto container = std::make_unique<NPCContainer>(*context, std::move(status), MakeWeapons(info), *soundManager);
    SetBehaviourToController(*container, info.preferedBehaviour);

    NPCContainer& added = *containers.emplace_back(std::move(container));
    containersById[added.ID()] = &added;
    newModel = &npcModel;
    ChangeNPCState(added, NPCState::Smart);
    refreshTargetsSlowUpdate.CallTick(false); // others notice the newcomer
}

std::vector<NPCWeaponConfig> NPCManager::MakeWeapons(const NPCInfo& info) const
{
    std::vector<NPCWeaponConfig> weapons;
    for (const NPCInfo::NPCWeaponSettings& weapon : info.usedWeapons)
        weapons.push_back(MakeWeapon(databaseManager->GetInfo<NPCWeaponInfo>(weapon.weaponName), weapon));
    return weapons;
}

std::shared_ptr<NPCStatus> NPCManager::RemoveNPCControl(int id, SceneObject*& npcModel)
{
    npcModel = nullptr;
    NPCContainer* container = Find(id);
    if (!container)
        return {};
    LeaveState(*container);
    statusEffectManager->RemoveAllTargetStatusEffects(id);
    npcModel = container->presenter->GetModel();
    CleanUpContainer(*container);
    return container->status;
}

void NPCManager::CleanUpContainer(NPCContainer& container)
{
    container.controller.SetPresenter(nullptr);
    container.presenter->GetModel()->SetParent(nullptr);
    container.presenter->DeInit();
    poolManager->ReturnToPool(&container.presenter->GetRootGameObject());

    paths.Forget(container.ID());
    targets->Forget(container.ID());
    containersById.Remove(container.ID());
    const auto place = std::ranges::find(containers, &container, &std::unique_ptr<NPCContainer>::get);
    removedContainers.push_back(std::move(*place));
    containers.erase(place);
    container.isRemoved = true;
}

void NPCManager::RemoveNPC(NPCContainer& container)
{
    SceneObject* model = nullptr;
    RemoveNPCControl(container.ID(), model);
    poolManager->ReturnToPool(model);
}

bool NPCManager::ForcedRemoveObjectByID(int id)
{
    NPCContainer* container = Find(id);
    if (container)
        RemoveNPC(*container);
    return container;
}

void NPCManager::RemoveAllNotQuestActorNPC()
{
    ForEach(
        [this](NPCContainer& container)
        {
            if (container.Info().preferedBehaviour != NPCBehaviourType::QuestActor1)
                RemoveNPC(container);
        });
}

// Questions and settings

NPCContainer* NPCManager::Find(int id) const
{
    NPCContainer* const* found = containersById.Find(id);
    return found ? *found : nullptr;
}

template <class Visit>
void NPCManager::ForEach(Visit&& visit)
{
    visited.clear();
    for (size_t i = containers.size(); i-- > 0;)
        visited.push_back(containers[i].get());
    for (size_t i = 0; i < visited.size(); ++i)
        if (!visited[i]->isRemoved)
            visit(*visited[i]);
}

bool NPCManager::GetChildrensIds(int, std::vector<int>& ids) const
{
    ids.clear();
    return false;
}

void NPCManager::GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const
{
    presenters.clear();
    for (const auto& container : containers)
        if (!container->status->isDead)
            presenters[container->ID()] = container->presenter;
}

std::vector<int> NPCManager::GetNPCIDsByFraction(FractionType fractionType) const
{
    std::vector<int> ids;
    for (const auto& container : containers)
        if (container->Info().fraction == fractionType)
            ids.push_back(container->ID());
    return ids;
}

void NPCManager::SetNPCBehaviour(int idNPC, NPCBehaviourType behaviourType)
{
    if (NPCContainer* container = Find(idNPC))
        SetBehaviourToController(*container, behaviourType);
}

void NPCManager::SetBehaviourToController(NPCContainer& container, NPCBehaviourType type)
{
    const auto found = std::ranges::find(settings.behaviours, type, &NPCBehaviour::type);
    if (found == settings.behaviours.end())
        throw std::runtime_error(fmt::format("Not found behaviour graph with type '{}'", ::ToText(type)));
    container.behaviourController.SetBehaviourGraph(*found);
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
    return container && container->status->currentHP > 0.0f;
}

// Each physics step

void NPCManager::PhysicsStep()
{
    removedContainers.clear();
    ForEach(
        [](NPCContainer& container)
        {
            if (container.currentState == NPCState::Aerostat)
                container.aerostatController->ProceedFixedUpdate();
            else if (container.currentState == NPCState::Smart || container.currentState == NPCState::SitsInCar)
                container.controller.ProcessFixedUpdate();
        });
    npcStatesSlowUpdate.ProceedOnFixedUpdate();
    refreshTargetsSlowUpdate.ProceedOnFixedUpdate();
    equilibriumRegenerationUpdate.ProceedOnFixedUpdate();
    ProcessWater();
}

// The first of them act, the others stand and wait.
void NPCManager::ProcessNPCStates()
{
    const auto isBefore = [](const auto& a, const auto& b)
    { return a->GetActivatePriority() > b->GetActivatePriority(); };
    for (auto next = containers.begin(); next != containers.end(); ++next)
        std::rotate(std::upper_bound(containers.begin(), next, *next, isBefore), next, next + 1);
    for (size_t i = 0; i < containers.size(); ++i)
        ActivateByPlace(*containers[i], static_cast<int>(i));
}

void NPCManager::ActivateByPlace(NPCContainer& container, int place)
{
    const bool mayAct = place < maxActiveNpc;
    if (container.currentState == NPCState::Waiting && (mayAct || !PutWaitingOnGround(container)))
        ChangeNPCState(container, NPCState::Smart);
    else if (container.currentState == NPCState::Smart && !mayAct && container.controller.OnGround() &&
             !container.controller.IsAsideJumpProgress())
        ChangeNPCState(container, NPCState::Waiting);
}

// False when there is no ground: the body has to fall.
bool NPCManager::PutWaitingOnGround(NPCContainer& container)
{
    SceneObject& body = container.presenter->GetTransform();
    RaycastHit hit;
    if (!Physics::Raycast(body.Position() + Vector3::Up * CheckGroundOffset, -Vector3::Up, DistanceCheckGround, hit,
                          settings.groundLayerMask) ||
        hit.collider->IsTrigger())
        return false;
    body.SetPosition(hit.point);
    return true;
}

void NPCManager::ProcessEquilibrium()
{
    for (const auto& container : containers)
    {
        float& points = container->status->currentEqulibriumPoints;
        points =
            std::clamp(points + container->Info().EquilibriumRegeneration(), 0.0f, container->Info().maxEquilibrium);
    }
}

// One of them in each step.
void NPCManager::ProcessWater()
{
    if (containers.empty())
        return;
    waterCheckIndex = (waterCheckIndex + 1) % containers.size();
    NPCContainer& container = *containers[waterCheckIndex];
    const Vector3 position = container.presenter->GetSourcePosition();
    if (container.status->isDead || waterManager->GetWaterInteractionType(position) != WaterInteractionType::Underwater)
        return;
    NPCDie(container);
    questManager->GetActionReceiver().NpcKilledAction(container.ID(), -1, position, container.Info().fraction);
}

// Each frame

void NPCManager::Frame()
{
    paths.Process(
        [this](int id, const std::vector<Vector3>& corners)
        {
            if (NPCContainer* container = Find(id))
                container->controller.PathCalculated(corners);
        });
    ForEach([this](NPCContainer& container) { UpdateContainer(container); });
}

void NPCManager::UpdateContainer(NPCContainer& container)
{
    DrawShadowAndIcon(container);
    UpdateState(container);
    if (container.isRemoved || ReturnCrazyNpcToPedestrian(container))
        return;
    if (container.removableInactiveSector && !sectorManager->IsInActiveSector(container.presenter->GetSourcePosition()))
        RemoveNPC(container);
}

void NPCManager::UpdateState(NPCContainer& container)
{
    if (container.currentState == NPCState::Smart)
    {
        container.behaviourController.ProcessUpdate();
        if (!container.isRemoved)
            ProceedTaunt(container);
    }
    else if (container.currentState == NPCState::SitsInCar)
        GetIntoCar(container);
    else if (container.currentState == NPCState::Ragdoll)
    {
        if (!container.status->isDead)
            container.ragdollController->ProcessUpdate();
        else if (Time::Now() - container.status->npcDieTime >= DeadRagdollLifeTime)
            RemoveNPC(container);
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

// One voice at a time.
void NPCManager::ProceedTaunt(const NPCContainer& container)
{
    const std::string& taunt = container.Info().vocalizeTaunt;
    if (taunt.empty() || taunt == "None" || Time::Now() - lastTauntTime <= tauntDeltaTime)
        return;
    soundManager->Play(taunt, container.presenter->GetTransform(), 1.0f);
    lastTauntTime = Time::Now();
}

// Whoever has run for a while without being hurt calms down. Policemen do when nobody keeps them busy.
bool NPCManager::ReturnCrazyNpcToPedestrian(NPCContainer& container)
{
    const NPCBehaviourController& behaviour = container.behaviourController;
    const bool isCalm = behaviour.CurrentBehaviourType() == NPCBehaviourType::Running
                            ? TimeReturnToPedestrian.InRange(behaviour.TotalLeadTime())
                            : IsOffDuty(container);
    if ((container.currentState != NPCState::Smart && container.currentState != NPCState::Waiting) || !isCalm)
        return false;
    statusEffectManager->GetStatuses(container.ID(), npcStatuses);
    if (!npcStatuses.empty())
        return false;
    const Rigidbody* body = container.presenter->GetTransform().Get<Rigidbody>();
    const float speed = body ? body->Velocity().Flat().Length() : 0.0f;
    SceneObject* model = nullptr;
    const std::shared_ptr<NPCStatus> status = RemoveNPCControl(container.ID(), model);
    pedestrianManager->AddPedestrianControl(status, *model, speed);
    return true;
}

bool NPCManager::IsOffDuty(const NPCContainer& container)
{
    return container.Info().fraction == FractionType::Police && container.removableInactiveSector &&
           container.behaviourController.TotalLeadTime() > TimeReturnToPedestrian.minValue &&
           policeManager->CurrentCriminalStars() == 0 && !targets->Best(container).transform;
}

void NPCManager::LateFrame()
{
    for (const auto& container : containers)
        if (container->currentState == NPCState::Ragdoll && !container->status->isDead)
            container->ragdollController->ProcessLateUpdate();
}

// Senses

void NPCManager::PresenterSensorBlocked(SmartNPCPresenter& presenter, CollisionSensorType sensorType)
{
    if (NPCContainer* container = Find(presenter.ID()))
        container->controller.SensorBlocked(sensorType);
}

void NPCManager::AsyncGetPathToTarget(NPCController& controller, const Vector3& targetPoint)
{
    for (const auto& container : containers)
        if (&container->controller == &controller)
            paths.Ask(container->ID(), container->presenter->GetSourcePosition(), targetPoint);
}

void NPCManager::RefreshNPCTargetsList()
{
    std::vector<NPCTarget>& all = targets->All();
    all.clear();
    all.push_back({.id = playerManager->GetPlayerID(),
                   .transform = &playerManager->GetPlayerTransform(),
                   .shootOffset = currentActorProcessor->GetNPCTargetOffset(),
                   .fraction = FractionType::Player,
                   .targetState = currentActorProcessor->IsCurrentActorHasVehicle() ? NPCTargetState::InVehicle
                                                                                    : NPCTargetState::Active});
    for (const auto& container : containers)
        if (!container->status->isDead)
            all.push_back({.id = container->ID(),
                           .transform = &container->presenter->GetTransform(),
                           .shootOffset = container->Info().npcShootOffset,
                           .fraction = container->Info().fraction,
                           .targetState = container->currentState == NPCState::Smart ? NPCTargetState::Active
                                                                                     : NPCTargetState::Passive});
    pedestrianManager->FillNPCTargetsList(all);
}

// Those whose noise it was are preferred targets from now on.
void NPCManager::IDInBattlefield(int objID, int bfID, bool, const Vector3&, float)
{
    NPCContainer* container = Find(objID);
    if (!container)
        return;
    battlefieldMemberInfos.clear();
    battlefieldManager->GetBattlefieldMembers(bfID, battlefieldMemberInfos);
    std::vector<int>& known = container->battlefieldMembers;
    for (const BattlefieldMemberInfo& member : battlefieldMemberInfos)
        if (std::ranges::find(known, member.memberID) == known.end())
            known.push_back(member.memberID);
}

NPCTarget NPCManager::GetBestTargetForNPC(int idNPC)
{
    const NPCContainer* container = Find(idNPC);
    if (!container)
        throw std::runtime_error(fmt::format("Not found NPC container with id '{}'.", idNPC));
    return targets->Best(*container);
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
