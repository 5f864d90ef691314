#include "Mission/Aerostat/Ballon.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/LineRenderer.h"
#include "Engine/Time/Time.h"

#include <array>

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
    LetGo();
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

void Ballon::HangOn(const SceneObject& newLoad, const Vector3& localPoint)
{
    load = &newLoad;
    knot = localPoint;
}

void Ballon::LetGo()
{
    load = nullptr;
    if (ropeRenderer)
        ropeRenderer->SetPoints(std::array{Vector3::Zero, Vector3::Zero});
}

// Where the picture shows the load.
void Ballon::LateFrame()
{
    if (!load)
        return;
    const Vector3 end = load->ToWorldPoint(knot);
    const Vector3 place = end + Vector3::Up * ropeLenght;
    Object().SetPosition(place);
    if (ropeRenderer)
        ropeRenderer->SetPoints(std::array{place, end});
}

void Ballon::Trigger(int trigger)
{
    if (auto* animator = Object().Get<Animator>())
        animator->SetTrigger(trigger);
}
