#pragma once

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Demos/Bean.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

// Fights in demos by the player's controls. Only to turn round it is quicker than a thumb.
class Fighter
{
public:
    // As a good player would: runs when a boss raises its arms, and strikes while it rests.
    void AttackBoss(const IBaseNPCPresenter& boss, float reach)
    {
        const AnimatorState state = boss.GetAnimator().CurrentState();
        if (state.IsTag("SpecialMoveState") && state.normalisedTime < 0.45f)
            return Press(-1.0f, 0.0f);
        Attack(boss.GetTransform().Position(), reach);
    }

    // Comes nearer until it is within reach of the weapon, in metres.
    void Attack(const Vector3& place, float reach)
    {
        auto& player = Bean<IPlayerManager>();
        const Vector3 way = (place - player.GetPlayerPosition()).Flat();
        if (Time::UnscaledNow() > nextLook && IsOnFeet() && Angle(player.GetPlayerTransform().Forward(), way) > 25.0f)
        {
            nextLook = Time::UnscaledNow() + 1.0;
            player.TeleportPlayer(player.GetPlayerPosition(), Quaternion::LookRotation(way), true);
        }
        if (way.Length() > 25.0f && way.Length() < reach)
            return Press(0.0f, Aim(place + Vector3::Up) ? 1.0f : 0.0f);
        StopAiming();
        const bool isNear = way.Length() < reach;
        Press(isNear ? 0.0f : 1.0f, isNear ? 1.0f : 0.0f);
    }

    void Rest()
    {
        StopAiming();
        if (isStriking > 0.0f)
            Press(0.0f, 0.0f);
    }

private:
    // As with a finger on the screen, where nothing helps. True when the crosshair is there.
    bool Aim(const Vector3& target)
    {
        isAiming = true;
        SceneContext& mission = SceneContext::Instance();
        const Ray sight = mission.GetBean<ICameraManager>().GetShootRay();
        const Vector3 way = (target - sight.origin).Normalised();
        const float right = SignedAngle(sight.direction.Flat(), way.Flat(), Vector3::Up);
        const float up = (std::asin(way.y) - std::asin(sight.direction.y)) * RadiansToDegrees;
        const float swipe = 0.002f * std::max(1.0f, 30.0f * Time::UnscaledDelta()); // the camera leaves out slow ones
        auto& input = mission.GetBean<IInputManager>();
        input.RaiseInputEvent(InputType::Horizontal, -right * swipe);
        input.RaiseInputEvent(InputType::Vertical, -up * swipe);
        return std::abs(right) < 0.6f && std::abs(up) < 0.6f;
    }

    void StopAiming()
    {
        if (!std::exchange(isAiming, false))
            return;
        auto& input = Bean<IInputManager>();
        input.RaiseInputEvent(InputType::Horizontal, 0.0f);
        input.RaiseInputEvent(InputType::Vertical, 0.0f);
    }

    // Who lies on the ground would never get up if he were turned round all the time.
    static bool IsOnFeet()
    {
        SceneContext& mission = SceneContext::Instance();
        return mission.GetBean<ICurrentActorProcessor>().GetCurrentActor() == &mission.GetBean<IDefaultPlayerActor>();
    }

    void Press(float forward, float strike)
    {
        auto& input = Bean<IInputManager>();
        input.RaiseInputEvent(InputType::HorizontalMove, 0.0f); // who moves can't strike
        input.RaiseInputEvent(InputType::VerticalMove, forward);
        if (std::exchange(isStriking, strike) == strike)
            return;
        input.RaiseInputEvent(InputType::Aim, strike);
        input.RaiseInputEvent(InputType::Shoot, strike);
    }

    double nextLook = 0.0; // real time
    float isStriking = 0.0f;
    bool isAiming = false;
};
