#include "Mission/Aerostat/Ballon.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/LineRenderer.h"
#include "Engine/Time/Time.h"

static const ComponentClass<Ballon> componentClass{"Ballon"};

constexpr int BeginTrigger = AnimatorHash("Begin");
constexpr int DestroyTrigger = AnimatorHash("Destroy");

void Ballon::Describe(Fields& fields)
{
    fields("acceleration", acceleration)("ropeLenght", ropeLenght)("startLiftForce", startLiftForce);
    fields("blowAnimationTime", blowAnimationTime)("ropeRenderer", ropeRenderer);
}

void Ballon::FillBallon(IBollonBlow& receiver)
{
    liftForce = startLiftForce;
    blowTimer = 0.0f;
    afterBlowAction = {};
    bollonBlow = &receiver;
    Trigger(BeginTrigger);
}

void Ballon::BlowAway(const Delegate<Ballon&>& action)
{
    afterBlowAction = action;
    blowTimer = blowAnimationTime;
    Trigger(DestroyTrigger);
}

void Ballon::PhysicsStep()
{
    if (!afterBlowAction.IsAlive())
        return;
    blowTimer -= Time::Delta();
    if (blowTimer > 0.0f)
        return;
    if (bollonBlow)
        bollonBlow->OnBlow(*this);
    std::exchange(afterBlowAction, {})(*this);
}

LineRenderer* Ballon::RopeRenderer() const
{
    return ropeRenderer.Get();
}

void Ballon::Trigger(int trigger)
{
    if (auto* animator = Object().Get<Animator>())
        animator->SetTrigger(trigger);
}
