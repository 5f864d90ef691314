#include "Mission/Pedestrian/PedestrianManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Log/Log.h"
#include "Engine/Navigation/NavMesh.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/DangerArea/IDangerAreaManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/NPC/GroundUnderfoot.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/Pedestrian/PedestrianAnimationSetInfo.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"

#include <algorithm>
#include <utility>

static const ComponentClass<PedestrianManager> componentClass{"PedestrianManager", Singleton};

namespace
{
constexpr float EquilibriumDamageMultiplyer = 4.0f; // three for the surprise, one for the swing
constexpr ForceCheckParametrs KnockOver{4.0f, 0.2f};
constexpr float FadeTime = 1.0f; // seconds
constexpr double ScreamPause = 0.35;
constexpr float NoticeDistance = 40.0f; // metres from the camera; beyond, nobody hears a step or turns round in time
}

void PedestrianManager::Describe(Fields& fields)
{
    fields("groundLayerMask", walk.groundLayerMask)("obstacleLayerMask", walk.obstacleLayerMask);
    fields("waitLayerMask", walk.waitLayerMask)("useRootMotionForMovePedestrian", walk.useRootMotion);
    fields("animatorUpdateModeForPedestrians", walk.animatorUpdateMode)("moveSpeed", moveSpeed);
    Required(fields)("dummyNPCPresenterPrefab", dummyNPCPresenterPrefab)("pedestrianAnimator", pedestrianAnimator);
}

void PedestrianManager::PostResolved()
{
    for (int i = 0; i < roadManager->GetCountRoadPoints(RoadMapType::Pedestrian); ++i)
    {
        const RoadPoint& point = roadManager->GetRoadPoint(i, RoadMapType::Pedestrian);
        if (point.isGuard && point.npcTypes.empty())
            Log::Error("Nobody may stand guard at point {} of the pedestrians' map: its npcTypes must be set", i);
        else if (point.spawner)
            (point.isGuard ? guardPoints : walkerPoints).Add(&point, point.point, *sectorManager);
    }
}

void PedestrianManager::Frame()
{
    const Vector3 viewer = cameraManager->GetGameCameraPosition();
    const Vector3 view = cameraManager->GetGameCameraForward();
    for (PedestrianContainer& pedestrian : managedPedestrians)
    {
        if (pedestrian.opacity < 1.0f || pedestrian.isLeaving)
            Fade(pedestrian);
        if (pedestrian.isRemoved)
            continue;
        pedestrian.controller.UpdateProcess();
        const bool isStep = pedestrian.controller.UpdateStepTimer(Time::Delta());
        const SceneObject& body = pedestrian.presenter.GetTransform();
        const Vector3 away = body.Position() - viewer;
        const bool isNear = away.SquaredLength() < NoticeDistance * NoticeDistance;
        pedestrian.presenter.GetAnimator().SetEnabled(isNear || Dot(away, view) > 0.0f);
        fakeShadowManager->DrawShadow(pedestrian.ID(), FakeShadowRuntimeData(body),
                                      pedestrian.presenter.GetModelHelper()->ShadowSettings());
        if (isStep && isNear)
            soundManager->Play(FootstepSound(pedestrian.controller.Ground()), body.Position(), 1.0f);
    }
}

void PedestrianManager::Fade(PedestrianContainer& pedestrian)
{
    // One who has just come may speak at once, and then the game stands still.
    const float change = pedestrian.isLeaving ? -Time::Delta() : Time::UnscaledDelta();
    pedestrian.opacity = Clamp01(pedestrian.opacity + change / FadeTime);
    pedestrian.presenter.GetModelHelper()->SetOpacity(pedestrian.opacity);
    if (pedestrian.isLeaving && pedestrian.opacity == 0.0f)
        Remove(pedestrian.ID());
}

// Coming and going

PedestrianContainer& PedestrianManager::Add(std::shared_ptr<NPCStatus> status, SceneObject& npcModel)
{
    const NPCInfo& info = *status->npcInfo;
    auto& presenter = poolManager->GetFromPool(*dummyNPCPresenterPrefab, npcModel.Position(), npcModel.Rotation());
    presenter.Setup(*context, npcModel, info.animatorAvatar, status->npcID, status->FreezeAmount());
    presenter.SetAnimatorController(*pedestrianAnimator);
    for (Collider* collider : presenter.GetModelHelper()->Colliders())
        collider->SetEnabled(true);

    auto animationSets = databaseManager->FindInfos<PedestrianAnimationSetInfo>(info.animationSetIdList);
    return managedPedestrians.Add(std::unique_ptr<PedestrianContainer>(new PedestrianContainer{
        std::move(status), presenter, {walk, *roadManager, presenter, info, std::move(animationSets)}}));
}

PedestrianContainer& PedestrianManager::AddNew(const NPCInfo& info, float balance, const Vector3& position,
                                               const Quaternion& rotation)
{
    SceneObject& model = poolManager->GetFromPool(*info.modelPrefab, position, rotation);
    auto status = std::make_shared<NPCStatus>(runtimeGeneratorID->GetUniqueID(), info, info.maxHealth);
    status->currentEqulibriumPoints = balance;
    PedestrianContainer& pedestrian = Add(std::move(status), model);
    pedestrian.opacity = 0.0f;
    Fade(pedestrian);
    return pedestrian;
}

void PedestrianManager::SpawnWalker(const NPCInfo& info, const RoadPoint& point)
{
    Vector3 ahead;
    if (!point.linkedPointIndexes.empty())
        ahead =
            roadManager->GetRoadPoint(point.linkedPointIndexes.front(), RoadMapType::Pedestrian).point - point.point;
    PedestrianController& controller =
        AddNew(info, info.maxEquilibrium, point.point, Quaternion::LookRotation(ahead.Flat())).controller;
    controller.SetNextRoadPoint(&point); // there it is already, so it chooses the next one at once
    controller.SetMoveSpeed(moveSpeed);
}

void PedestrianManager::SpawnGuard(const NPCInfo& info, const RoadPoint& point)
{
    AddNew(info, info.maxEquilibrium, point.point, point.rotation).isGuard = true;
}

int PedestrianManager::SpawnGuardNPCOnPoint(std::string_view npcName, const Vector3& position,
                                            const Quaternion& rotation)
{
    PedestrianContainer& guard = AddNew(databaseManager->GetInfo<NPCInfo>(npcName), 0.0f, position, rotation);
    guard.isGuard = true;
    return guard.ID();
}

std::shared_ptr<NPCStatus> PedestrianManager::RemovePedestrianControl(int id, SceneObject*& npcModel)
{
    npcModel = nullptr;
    PedestrianContainer* pedestrian = managedPedestrians.Find(id);
    if (!pedestrian)
        return {};
    DummyNPCPresenter& presenter = pedestrian->presenter;
    npcModel = presenter.GetModel();
    std::shared_ptr<NPCStatus> status = pedestrian->status;
    presenter.GetModelHelper()->SetOpacity(1.0f);
    presenter.GetAnimator().SetEnabled(true);
    pedestrian->controller.Deinit();
    managedPedestrians.Remove(*pedestrian);

    npcModel->SetParent(nullptr);
    presenter.DeInit();
    poolManager->ReturnToPool(&presenter);
    return status;
}

void PedestrianManager::Remove(int id)
{
    SceneObject* model = nullptr;
    RemovePedestrianControl(id, model);
    poolManager->ReturnToPool(model);
}

void PedestrianManager::FadeAway(int id)
{
    if (PedestrianContainer* pedestrian = managedPedestrians.Find(id))
        pedestrian->isLeaving = true;
}

void PedestrianManager::HandOver(int id)
{
    if (IsQuestActor(id))
        return;
    SceneObject* model = nullptr;
    if (const std::shared_ptr<NPCStatus> status = RemovePedestrianControl(id, model))
        npcManager->TakeControllAboveNPC(*model, status);
}

void PedestrianManager::AddPedestrianControl(std::shared_ptr<NPCStatus> status, SceneObject& npcModel, float speed)
{
    PedestrianContainer& pedestrian = Add(std::move(status), npcModel);
    if (LeadToPavement(pedestrian))
        pedestrian.controller.ComeAt(speed);
}

// False when there is none.
bool PedestrianManager::LeadToPavement(PedestrianContainer& pedestrian) const
{
    const RoadPoint* nearest = GetNearestPoint(pedestrian.Position());
    pedestrian.controller.ReturnTo(nearest);
    pedestrian.controller.SetMoveSpeed(moveSpeed);
    return nearest;
}

// Where people walk in the same sector, if possible without a house in between.
const RoadPoint* PedestrianManager::GetNearestPoint(const Vector3& position) const
{
    if (!sectorManager->IsInActiveSector(position))
        return nullptr;
    const auto points = walkerPoints.In(sectorManager->GetSector(position));
    std::vector<const RoadPoint*> nearestFirst(points.begin(), points.end());
    std::ranges::stable_sort(nearestFirst, {},
                             [&](const RoadPoint* point) { return SquaredDistance(point->point, position); });
    // To look for a house takes long, so it ends at the first one without.
    const auto isFree = [&](const RoadPoint* point)
    { return Distance(NavMesh::MoveAlong(position, point->point), point->point) <= 1.0f; };
    const auto nearestFree = std::ranges::find_if(nearestFirst, isFree);
    if (nearestFree != nearestFirst.end())
        return *nearestFree;
    return nearestFirst.empty() ? nullptr : nearestFirst.front();
}

// Questions

bool PedestrianManager::IsQuestActor(int id) const
{
    const PedestrianContainer* pedestrian = managedPedestrians.Find(id);
    return pedestrian && pedestrian->Info().preferedBehaviour == NPCBehaviourType::QuestActor1;
}

int PedestrianManager::GetNpcCount(int& pedestriansCount, int& guardCount) const
{
    guardCount = static_cast<int>(std::ranges::count_if(managedPedestrians, &PedestrianContainer::isGuard));
    pedestriansCount = GetNpcCount() - guardCount;
    return GetNpcCount();
}

void PedestrianManager::GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const
{
    presenters.clear();
    for (PedestrianContainer& pedestrian : managedPedestrians)
        if (!pedestrian.status->isDead)
            presenters[pedestrian.ID()] = &pedestrian.presenter;
}

void PedestrianManager::FillNPCTargetsList(std::vector<NPCTarget>& targets) const
{
    for (const PedestrianContainer& pedestrian : managedPedestrians)
        if (!IsQuestActor(pedestrian.ID()))
            targets.push_back({.id = pedestrian.ID(),
                               .transform = &pedestrian.presenter.GetTransform(),
                               .shootOffset = pedestrian.Info().npcShootOffset,
                               .fraction = pedestrian.Info().fraction,
                               .targetState = NPCTargetState::Passive});
}

SceneObject* PedestrianManager::GetTargetTransform(int id) const
{
    const PedestrianContainer* pedestrian = managedPedestrians.Find(id);
    return pedestrian ? &pedestrian->presenter.GetTransform() : nullptr;
}

bool PedestrianManager::IsHitTargetLivelyAndNotDead(int targetID, const Vector3&, const Vector3&) const
{
    const PedestrianContainer* pedestrian = managedPedestrians.Find(targetID);
    return pedestrian && !pedestrian->status->isDead && !IsQuestActor(targetID);
}

// What happens to them

// At the swing before a blow they only stop: else they would be gone when it lands. It counts with the blow.
void PedestrianManager::HitMelee(const HitParams& hitParams)
{
    if (hitParams.damage <= 0.0f)
    {
        if (PedestrianContainer* pedestrian = managedPedestrians.Find(hitParams.ownerId))
            pedestrian->controller.Hesitate();
        return;
    }
    HitParams surprise = hitParams;
    surprise.equilibriumDamage *= EquilibriumDamageMultiplyer;
    SimpleEntityOwner::HitMelee(surprise);
}

void PedestrianManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    const PedestrianContainer* pedestrian = managedPedestrians.Find(ownerID);
    if (!pedestrian || IsQuestActor(ownerID) ||
        !ModelUtils::IsEnoughForceForRagdoll(collision, pedestrian->presenter.GetTransform().Forward(), KnockOver))
        return;
    PassOn<ICollisionEnterManager>(ownerID).CollisionEnter(ownerID, otherID, collision);
    if (collision.body) // was stopped as by a wall
        collision.body->ForgetHits();
}

void PedestrianManager::JumpAside(int id)
{
    if (!IsQuestActor(id))
        SimpleEntityOwner::JumpAside(id);
}

// Where enough people act already, the others run.
void PedestrianManager::IDInBattlefield(int objID, int bfID, bool, const Vector3& bfCenter, float)
{
    PedestrianContainer* pedestrian = managedPedestrians.Find(objID);
    if (!pedestrian || IsQuestActor(objID) || IsTrespassElsewhere(bfID, pedestrian->Info().fraction))
        return;
    if (pedestrian->Info().fraction == FractionType::Police || !npcManager->IsMaxActiveNpcReached())
    {
        Scream(*pedestrian);
        return HandOver(objID);
    }
    if (std::exchange(pedestrian->isGuard, false))
        LeadToPavement(*pedestrian);
    if (pedestrian->controller.FleeFrom(bfCenter))
        Scream(*pedestrian);
}

// One after the other, in a crowd.
void PedestrianManager::Scream(const PedestrianContainer& pedestrian)
{
    if (!pedestrian.Info().IsCoward() || Time::Now() - lastScreamTime < ScreamPause)
        return;
    soundManager->Play(pedestrian.Info().vocalizeTaunt, pedestrian.presenter.GetTransform().Position(), 1.0f);
    lastScreamTime = Time::Now();
}

// Somebody walks where he shouldn't, but not on the ground of this faction.
bool PedestrianManager::IsTrespassElsewhere(int bfID, FractionType fraction) const
{
    return battlefieldManager->IsOnlyTrespass(bfID) && dangerAreaManager->GetActiveDangerAreaFraction() != fraction;
}

void PedestrianManager::ClearAreaFromObject(int idObject, const Vector3&, float)
{
    const PedestrianContainer* pedestrian = managedPedestrians.Find(idObject);
    if (pedestrian && !pedestrian->isGuard)
        Remove(idObject);
}

// Police

void PedestrianManager::GetAlivePolicemansPositions(std::vector<Policeman>& positions) const
{
    positions.clear();
    for (const PedestrianContainer& pedestrian : managedPedestrians)
        if (pedestrian.Info().fraction == FractionType::Police)
            positions.push_back({{pedestrian.ID(), pedestrian.Position()}, PolicemanType::Npc});
}

bool PedestrianManager::IsIDPoliceman(int id) const
{
    const PedestrianContainer* pedestrian = managedPedestrians.Find(id);
    return pedestrian && pedestrian->Info().fraction == FractionType::Police;
}

bool PedestrianManager::MakePolicemanActive(int id)
{
    if (!IsIDPoliceman(id))
        return false;
    HandOver(id);
    return true;
}
