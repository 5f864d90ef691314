#include "Mission/Ability/Kick/KickAbilityController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Ability/Kick/KickAbilityParametrs.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ISourceWithID.h"
#include "Mission/NPC/IMeleeTargetManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/IVehiclePresenter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

static const AbilityClass<KickAbilityController> abilityClass{"KickAbilityController"};

namespace
{
constexpr int ForceKick = AnimatorHash("ForceKick"); // the trigger, and the tag of the state
constexpr float AnimationWaitProcent = 0.42f;        // the part of the clip at which the foot arrives
constexpr double KickWaitAnimTime = 0.5;             // seconds that the clip may take to begin
constexpr double KickCooldown = 1.5;                 // seconds
constexpr float KickLength = 1.6f;                   // metres from the player to the nearest point of a target
constexpr float SourceMaxDistance = 5.0f;            // metres, to remember a target
constexpr double LostTargetLifeTime = 2.0;           // seconds
constexpr Vector3 KickOffset{0.0f, 0.2f, 0.0f};
}

void KickAbilityController::Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs)
{
    universalDialer = &context.GetBean<IUniversalDialer>();
    gameplayTrackingManager = &context.GetBean<IGameplayTrackingManager>();
    playerManager = &context.GetBean<IPlayerManager>();
    cameraManager = &context.GetBean<ICameraManager>();
    gameStatisticsManager = &context.GetBean<IGameStatisticsManager>();
    soundManager = &context.GetBean<ISoundManager>();
    meleeTargetManager = &context.GetBean<IMeleeTargetManager>();
    parametrs = dynamic_cast<const KickAbilityParametrs*>(abilityParametrs);
}

void KickAbilityController::Activated()
{
    playerManager->AddListener<PlayerTriggerEnterEvent>(this, &KickAbilityController::OnTriggerEnter);
    playerManager->AddListener<PlayerTriggerExitEvent>(this, &KickAbilityController::OnTriggerExit);
}

void KickAbilityController::Deactivated()
{
    playerManager->RemoveListener<PlayerTriggerEnterEvent>(this, &KickAbilityController::OnTriggerEnter);
    playerManager->RemoveListener<PlayerTriggerExitEvent>(this, &KickAbilityController::OnTriggerExit);
    currentState = KickState::Waiting;
}

void KickAbilityController::OnPresenterChange(IPlayerPresenter* newPresenter)
{
    currentAnimator = &newPresenter->GetAnimator();
}

bool KickAbilityController::IsCanUseAbility() const
{
    return currentActor->IsOnGround() && playerManager->IsEnoughStaminaForAction(StaminaActionType::Kick) &&
           Time::Now() - kickStartTime > KickCooldown;
}

// Targets

void KickAbilityController::OnTriggerEnter(const PlayerEventParametrs& event)
{
    if (const ISourceWithID* source = event.triggerParametrs.sourceWithID)
        AddTarget({source->GetID(), source->GetSourceCollider(), source->GetMainObjectTransform()});
}

void KickAbilityController::OnTriggerExit(const PlayerEventParametrs& event)
{
    if (const ISourceWithID* source = event.triggerParametrs.sourceWithID)
        LoseTarget(source->GetID());
}

void KickAbilityController::CheckCameraFocus()
{
    const CameraRayResult result = cameraManager->GetCameraFocus(-1.0f);
    if (lastResult.hittedId != result.hittedId)
        LoseTarget(lastResult.hittedId);
    lastResult = result;
    if (result.gotObject && result.hittedId != -1 && result.objectCollider)
        AddTarget({result.hittedId, result.objectCollider, &result.objectCollider->Object()});
}

// The foot reaches further than the volumes that the player touches.
void KickAbilityController::AddTargetsAhead()
{
    constexpr float radius = KickLength / 2.0f;
    static const LayerMask sources = Layers::Mask({"Sources"});
    const SceneObject& player = playerManager->GetPlayerTransform();
    const Vector3 centre = player.Position() + player.Forward().Flat().Normalised() * radius + Vector3::Up;
    std::array<Collider*, 16> found;
    const int count = Physics::Overlap(QueryShape::Sphere(centre, radius), found, sources, Triggers::Included);
    for (Collider* collider : std::span(found).first(count))
        if (const auto* source = collider->Object().Get<ISourceWithID>();
            source && std::ranges::find(potentialTargets, source->GetID(), &KickTarget::id) == potentialTargets.end())
            AddTarget({source->GetID(), collider, source->GetMainObjectTransform(), Time::Now()});
    SortByDistance(); // they have moved since
}

void KickAbilityController::AddTarget(const KickTarget& target)
{
    const auto known = std::ranges::find(potentialTargets, target.id, &KickTarget::id);
    if (known != potentialTargets.end())
        *known = target;
    else
        potentialTargets.push_back(target);
    SortByDistance();
}

// By insertion: they are few, and the library's stable sort asks for memory.
void KickAbilityController::SortByDistance()
{
    const auto distance = [this](const KickTarget& target) { return DistanceTo(target); };
    const auto first = potentialTargets.begin();
    for (auto next = first; next != potentialTargets.end(); ++next)
        std::rotate(std::ranges::upper_bound(first, next, distance(*next), {}, distance), next, next + 1);
}

void KickAbilityController::LoseTarget(int id)
{
    const auto lost = std::ranges::find(potentialTargets, id, &KickTarget::id);
    if (lost != potentialTargets.end())
        lost->lostTargetTime = Time::Now();
}

void KickAbilityController::DropLostTargets()
{
    std::erase_if(potentialTargets,
                  [&](const KickTarget& target)
                  {
                      const bool isPresent =
                          target.lostTargetTime < 0.0 || Time::Now() - target.lostTargetTime <= LostTargetLifeTime;
                      return !isPresent || !target.transform || !target.collider ||
                             !target.collider->Object().IsActiveInHierarchy() ||
                             DistanceToBody(*target.collider) > SourceMaxDistance;
                  });
}

// What the player looks at comes first, then who attacks him, then what is nearest.
float KickAbilityController::DistanceTo(const KickTarget& target) const
{
    if (!target.collider || !target.collider->Object().IsActiveInHierarchy())
        return INFINITY;
    const float distance = DistanceToBody(*target.collider);
    if (distance > KickLength)
        return distance;
    if (target.id == lastResult.hittedId)
        return distance - 2.0f * KickLength;
    return meleeTargetManager->IsAttacking(target.id, playerManager->GetPlayerID()) ? distance - KickLength : distance;
}

// A vehicle is noticed by the volume from which one gets in, which is larger, or by a part that is farther away.
float KickAbilityController::DistanceToBody(const Collider& noticed) const
{
    const Vector3 position = playerManager->GetPlayerPosition();
    const auto distanceTo = [&](const Collider& part) { return Distance(part.ClosestPoint(position), position); };
    const auto* vehicle = noticed.OnRoot<IVehiclePresenter>();
    if (!vehicle)
        return distanceTo(noticed);
    float nearest = INFINITY;
    for (const Ref<Collider>& part : vehicle->GetAllColliders())
        if (part && part->IsActiveAndEnabled() && !part->IsTrigger())
            nearest = std::min(nearest, distanceTo(*part));
    return nearest;
}

bool KickAbilityController::IsHaveTargetInRange() const
{
    return !potentialTargets.empty() && potentialTargets.front().transform &&
           DistanceTo(potentialTargets.front()) <= KickLength;
}

// The kick

void KickAbilityController::ProcessUpdate()
{
    CheckCameraFocus();
    DropLostTargets();
    switch (currentState)
    {
    case KickState::Waiting:
        if (!kickInput || !IsCanUseAbility())
            return;
        AddTargetsAhead();
        RotateOnClosestTarget();
        currentAnimator->SetTrigger(ForceKick);
        kickStartTime = Time::Now();
        currentState = KickState::KickAnim;
        return;
    case KickState::KickAnim:
        WaitForImpact();
        return;
    case KickState::ApplyKick:
        currentState = KickState::Waiting;
        ApplyKick();
        return;
    }
}

void KickAbilityController::RotateOnClosestTarget()
{
    if (potentialTargets.empty() || !potentialTargets.front().transform)
        return;
    SceneObject& player = playerManager->GetPlayerTransform();
    const Vector3 direction = (potentialTargets.front().transform->Position() - player.Position()).Flat();
    if (direction.SquaredLength() > 0.0f)
        player.SetForward(direction);
}

void KickAbilityController::WaitForImpact()
{
    const AnimatorState state = currentAnimator->CurrentState();
    if (state.tagHash == ForceKick)
    {
        if (state.normalisedTime < AnimationWaitProcent)
            return;
        RotateOnClosestTarget();
        currentState = KickState::ApplyKick;
    }
    else if (Time::Now() - kickStartTime >= KickWaitAnimTime)
    {
        currentAnimator->ResetTrigger(ForceKick);
        currentState = KickState::Waiting;
    }
}

void KickAbilityController::ApplyKick()
{
    gameStatisticsManager->SendEvent(GameStatisticsType::UseKickAbility, 1);
    playerManager->ConfirmStaminaAction(StaminaActionType::Kick);
    gameplayTrackingManager->TrackEvent(TrackingId::Kick, 1);
    soundManager->Play("Attack/Melee", playerManager->GetPlayerPosition(), 1.0f);
    if (IsHaveTargetInRange())
        Kick(potentialTargets.front());
}

void KickAbilityController::Kick(const KickTarget& target)
{
    Vector3 footPosition;
    Quaternion footRotation;
    playerManager->GetCurrentPlayerPresenter().GetBodyPartPosRot(HumanBone::RightFoot, footPosition, footRotation);
    const Vector3 direction =
        (target.transform->Position() - playerManager->GetPlayerPosition() + KickOffset).Normalised();

    auto& receiver = universalDialer->Dial<IKickableManager>(target.id);
    const KickParametrs& kick = GetKickParametrs(receiver.GetTargetType());
    receiver.Kick(target.id, kick.damage, kick.force, footPosition, direction);
}

const KickParametrs& KickAbilityController::GetKickParametrs(EntityType type) const
{
    if (parametrs)
        for (const KickParametrs& kick : parametrs->kickParametrs)
            if (kick.targetType == type)
                return kick;
    throw std::runtime_error("Not found kick parameters for type: '" + ToText(type) + "'.");
}
