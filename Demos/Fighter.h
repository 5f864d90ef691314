#pragma once

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"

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
        auto& player = SceneContext::Instance().GetBean<IPlayerManager>();
        const Vector3 way = (place - player.GetPlayerPosition()).Flat();
        if (Time::UnscaledNow() > nextLook && IsOnFeet() && Angle(player.GetPlayerTransform().Forward(), way) > 25.0f)
        {
            nextLook = Time::UnscaledNow() + 1.0;
            player.TeleportPlayer(player.GetPlayerPosition(), Quaternion::LookRotation(way), true);
            SceneContext::Instance().GetBean<ICameraManager>().ResetCameraToDefaultPosition();
        }
        const bool isNear = way.Length() < reach;
        Press(isNear ? 0.0f : 1.0f, isNear ? 1.0f : 0.0f);
    }

    void Rest()
    {
        if (isStriking > 0.0f)
            Press(0.0f, 0.0f);
    }

private:
    // Who lies on the ground would never get up if he were turned round all the time.
    static bool IsOnFeet()
    {
        SceneContext& mission = SceneContext::Instance();
        return mission.GetBean<ICurrentActorProcessor>().GetCurrentActor() == &mission.GetBean<IDefaultPlayerActor>();
    }

    void Press(float forward, float strike)
    {
        auto& input = SceneContext::Instance().GetBean<IInputManager>();
        input.RaiseInputEvent(InputType::HorizontalMove, 0.0f); // who moves can't strike
        input.RaiseInputEvent(InputType::VerticalMove, forward);
        if (std::exchange(isStriking, strike) == strike)
            return;
        input.RaiseInputEvent(InputType::Aim, strike);
        input.RaiseInputEvent(InputType::Shoot, strike);
    }

    double nextLook = 0.0; // real time
    float isStriking = 0.0f;
};
