#include "App/TestGround/GroundWalker.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Data/Templates.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/Common/BaseRagdollController.h"
#include "Mission/Common/ModelUtils.h"

#include <utility>

static const ComponentClass<GroundWalker> componentClass{"GroundWalker"};

class StandingUp final : public BaseRagdollController
{
public:
    StandingUp(GroundWalker& walker, ModelHelper& model)
        : BaseRagdollController(*walker.Object().Get<Animator>(), walker.Object(), model, Layers::Mask({"Default"}))
    {
    }

    bool IsDone() const { return isDone; }

private:
    void OnFailWakeupAttempt() override {}
    bool AdditionalStandUpCondition() const override { return true; }
    void EndStandUp() override { isDone = true; }

    bool isDone = false;
};

GroundWalker::GroundWalker() = default;
GroundWalker::~GroundWalker() = default;

void GroundWalker::Describe(Fields& fields)
{
    fields("goals", goals)("speed", speed)("tripsAt", tripsAt);
}

void GroundWalker::Started()
{
    ChangeModel("Human/Figure", "Human/Pedestrian");
}

void GroundWalker::PhysicsStep()
{
    if (standingUp || goals.empty())
        return;
    if (!std::exchange(hasPath, true))
        path.Start(Object().Position(), goals[goal], NavAreaBit(NavArea::Walk));
    if (path.IsPending())
        return;
    if (corner < path.Corners().size())
        return WalkTo(path.Corners()[corner]);

    Log::Info("{} has reached place {}", Object().Name(), goal);
    const bool trips = static_cast<int>(goal) == tripsAt;
    goal = (goal + 1) % goals.size();
    corner = 0;
    hasPath = false;
    if (trips)
        Fall();
}

void GroundWalker::WalkTo(const Vector3& place)
{
    Rigidbody& body = *Object().Get<Rigidbody>();
    const Vector3 way = (place - Object().Position()).Flat();
    if (way.Length() < 0.2f)
    {
        ++corner;
        return;
    }
    const Vector3 velocity = way.Normalised() * speed;
    body.SetVelocity({velocity.x, body.Velocity().y, velocity.z});
    Object().SetRotation(TurnTowards(Object().Rotation(), Quaternion::LookRotation(way), 270.0f * Time::Delta()));
    Object().Get<Animator>()->SetFloat(AnimatorHash("Velocity"), body.Velocity().Flat().Length(), 0.1f, Time::Delta());
}

ModelHelper& GroundWalker::ChangeModel(const char* name, const char* controller)
{
    auto* old = Object().GetInChildren<ModelHelper>();
    SceneObject& model = SceneObject::Copy(Templates::Get(name), &Object());
    auto& helper = *model.Get<ModelHelper>();
    if (old)
    {
        ModelUtils::CopyModelTransforms(*old, helper);
        old->Object().DestroyNow();
    }
    auto& animator = *Object().Get<Animator>();
    animator.SetController(&Assets::Get<AnimatorController>(controller));
    animator.Rebind();
    return helper;
}

void GroundWalker::Fall()
{
    ++fallCount;
    Log::Info("{} falls", Object().Name());
    Rigidbody& body = *Object().Get<Rigidbody>();
    const Vector3 velocity = body.Velocity();
    body.SetKinematic(true);
    Object().Get<Collider>()->SetEnabled(false);

    ModelHelper& model = ChangeModel("Human/FallingFigure", "Human/Ragdoll");
    standingUp = std::make_unique<StandingUp>(*this, model);
    for (Rigidbody* part : model.Rigidbodies())
        part->SetVelocity(velocity);
    model.GetBoneTransform(HumanBone::Chest)
        ->Get<Rigidbody>()
        ->AddForce(Object().Forward() * 4.0f, ForceMode::VelocityChange);
}

void GroundWalker::StandAgain()
{
    standingUp = nullptr;
    Log::Info("{} stands again", Object().Name());
    ChangeModel("Human/Figure", "Human/Pedestrian");
    Object().Get<Animator>()->SetEnabled(true);
    Object().Get<Collider>()->SetEnabled(true);
    Object().Get<Rigidbody>()->SetKinematic(false);
}

void GroundWalker::Frame()
{
    if (!standingUp)
        return;
    standingUp->ProcessUpdate();
    if (standingUp->IsDone())
        StandAgain();
}

void GroundWalker::LateFrame()
{
    if (standingUp)
        standingUp->ProcessLateUpdate();
}
