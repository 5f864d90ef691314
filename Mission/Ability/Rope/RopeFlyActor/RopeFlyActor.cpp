#include "Mission/Ability/Rope/RopeFlyActor/RopeFlyActor.h"

#include "Common/Input/IInputManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Log/Log.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/RoomToStand.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

static const ComponentClass<RopeFlyActor> componentClass{"RopeFlyActor", Singleton};

static constexpr float minDotProdToCollide = -0.1f; // of the ways: who only slides along something flies on
static constexpr float maxWallNormalY = 0.5f;

void RopeFlyActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController)("playerCapsuleCenter", playerCapsuleCenter);
    fields("flySpeed", flySpeed)("maxTimeWithoutProgress", maxTimeWithoutProgress)("stopDistance", stopDistance);
    fields("stopOnCollision", stopOnCollision);
}

// Beginning and end

void RopeFlyActor::Play()
{
    constexpr const char* message =
        "Нельзя использовать данный метод на RopeFlyActor, используйте Play(Vector3, Vector3, Action)";
    Log::Error(message);
    throw std::logic_error(message);
}

void RopeFlyActor::Play(const Vector3& target, const Vector3& surfaceNormal, std::function<void()> endAction)
{
    Begin();
    run = {.onEndedAction = std::move(endAction)};
    Listen(InputType::Jump, &RopeFlyActor::OnJump);
    SetTarget(target, surfaceNormal);
    if (!InitBody())
        StopProcess();
}

bool RopeFlyActor::InitBody()
{
    auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    presenter.SetAnimatorController(*animatorController);
    presenter.GetAnimator().SetRootMotion(false);
    presenter.ShowWeapon(false);

    Collider* hips = presenter.GetModelHelper()->GetHipsOrientedCollider();
    if (!presenter.GetMainCollider() || !hips)
    {
        Log::Error("Can't find one of player colliders");
        return false;
    }
    presenter.GetMainCollider()->SetEnabled(true);
    hips->SetEnabled(true);
    cameraManager->SetMode(CameraBehaviourNames::RopeFlyCameraName, "Default", false);
    cameraManager->SetFollowTarget(&hips->Object(), false);
    const Bounds bounds = hips->WorldBounds();
    cameraManager->SetFollowTargetBounds(presenter.GetTransform().ToLocalPoint(bounds.centre), bounds.Size());
    return true;
}

void RopeFlyActor::OnStop()
{
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    if (Collider* hips = presenter.GetModelHelper()->GetHipsOrientedCollider())
        hips->SetEnabled(false);
    presenter.GetRigidbody()->SetVelocity({});
    StandUpright(presenter.GetTransform());
    presenter.ShowWeapon(true);
    commonGameUIController->RefreshAirEffect(0.0f);
    if (const auto endAction = std::exchange(run.onEndedAction, nullptr))
        endAction();
}

// He flew lying. Where he has no room to stand, as below the edge of a pier, he does so a little way back.
void RopeFlyActor::StandUpright(SceneObject& body) const
{
    constexpr float farthest = 2.0f; // metres, as the next
    constexpr float step = 0.25f;
    const Vector3 ahead = body.Forward();
    const Vector3 end = body.Position();
    body.SetForward(ahead.Flat());
    for (float way = 0.0f; way <= farthest; way += step)
        if (HasRoomToStand(end - ahead * way, playerManager->GetGroundedLayerMask()))
            return body.SetPosition(end - ahead * way);
}

void RopeFlyActor::StopProcess()
{
    GoOnAs(*defaultPlayerActor);
}

// On a floor he is to stand.
void RopeFlyActor::SetTarget(const Vector3& target, const Vector3& surfaceNormal)
{
    run.targetPoint = surfaceNormal.y < maxWallNormalY ? target : target + playerCapsuleCenter;
    run.lastWay = {};
    run.smallestDist = Distance(GetPlayerPosition(), target);
}

// Flight

void RopeFlyActor::ProcessUpdate()
{
    commonGameUIController->RefreshAirEffect(run.lastVelocity.Length());
}

void RopeFlyActor::ProcessFixedUpdate()
{
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    const Vector3 way = run.targetPoint - (GetPlayerPosition() + playerCapsuleCenter);
    if (Dot(way, std::exchange(run.lastWay, way)) < 0.0f) // he has flown past it, and would turn round into the wall
        return StopProcess();
    const Vector3 direction = way.Normalised();
    run.lastVelocity = direction * flySpeed;
    presenter.GetRigidbody()->SetVelocity(run.lastVelocity);
    presenter.GetRigidbody()->SetAngularVelocity({}); // who was grazed would swing on through the wall
    if (!run.isInRopeState)
        presenter.GetTransform().SetForward(direction);
    const bool isInWater = waterManager->IsDeep(GetPlayerPosition()); // the rope may hold on the ground of the sea
    if (run.jumpInput || isInWater || HasArrived(way.Length()))
        StopProcess();
}

// Or will never do.
bool RopeFlyActor::HasArrived(float distance)
{
    if (distance <= stopDistance)
        return true;
    if (distance < run.smallestDist)
    {
        run.smallestDist = distance;
        run.noProgressTimer = 0.0f;
        return false;
    }
    run.noProgressTimer += Time::Delta();
    return run.noProgressTimer >= maxTimeWithoutProgress;
}

// He slides over floors and roofs.
void RopeFlyActor::OnPlayerCollisionEnter(int, int otherID, const Collision& collision)
{
    const Vector3 way = run.lastVelocity.Normalised();
    const auto ahead = std::ranges::find_if(
        collision.contacts, [&way](const ContactPoint& contact)
        { return contact.normal.y < maxWallNormalY && Dot(contact.normal, way) < minDotProdToCollide; });
    if (ahead == collision.contacts.end() || (otherID != -1 && !stopOnCollision))
        return;
    const Vector3 normal = ahead->normal;
    StopProcess();
    if (std::abs(normal.y) < maxWallNormalY) // who came along a wall wouldn't see it, and clings only to what he sees
        playerManager->GetPlayerTransform().SetForward(-normal.Flat());
}

bool RopeFlyActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport)
{
    const bool hasMoved = PlayerActor::TeleportPlayer(pos, rot, isForceTeleport);
    StopProcess();
    return hasMoved;
}

// The next shot

void RopeFlyActor::OnRopeShootStart(const Vector3& target)
{
    RopeThrower::OnRopeShootStart(target);
    run.isInRopeState = true;
}

void RopeFlyActor::AbortRopeShot()
{
    RopeThrower::AbortRopeShot();
    run.isInRopeState = false;
}

void RopeFlyActor::StartRopeFly(const Vector3& target, const Vector3& surfaceNormal, RopeVisualController&)
{
    SetTarget(target, surfaceNormal);
}
