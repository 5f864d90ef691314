#include "Mission/NPC/HumanoidMovementController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"
#include "Global/Testing/SilentSounds.h"

namespace
{
// Moves its object by the same input in each step.
class TestWalker final : public Component
{
public:
    void Started() override
    {
        motor.Init(*Object().Get<Rigidbody>(), Object(), *Object().Get<Collider>(), *Object().Get<Animator>());
    }
    void PhysicsStep() override { motor.MoveProcess(input); }

    SilentSounds sounds;
    PhysicsMaterial rough;
    PhysicsMaterial smooth;
    HumanoidMovementController motor{&rough, &smooth, Layers::All, sounds};
    HumanoidMovementInput input{.lookDirection = Vector3::Forward};
};
const ComponentClass<TestWalker> walkerClass{"TestWalker"};

class HumanoidMovementTest : public WorldTest
{
protected:
    HumanoidMovementTest()
    {
        LoadScene(R"({"objects": [
            {"name": "Ground", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [500, 1, 500]}]},
            {"name": "Walker", "components": [
                {"class": "Rigidbody", "locks": ["RotationX", "RotationZ"]},
                {"class": "CapsuleCollider", "centre": [0, 0.9, 0], "radius": 0.28, "height": 1.78},
                {"class": "Animator", "avatar": "/Human/Avatar", "controller": "/Human/OnFoot"}, "TestWalker"],
             "children": [{"template": "/Human/Figure"}]}]})");
        walker = Scenes::Active().Find("Walker")->Get<TestWalker>();
        body = walker->Object().Get<Rigidbody>();
        world.Run(0.5f);
    }

    float Yaw() const { return walker->Object().EulerAngles().y; }

    TestWalker* walker;
    Rigidbody* body;
};
}

TEST_F(HumanoidMovementTest, TheAnimationCarriesTheBodyAtOnce)
{
    EXPECT_TRUE(walker->motor.OnGround());
    EXPECT_FALSE(body->UsesGravity());
    walker->input.forwardInput = 1.0f;
    world.Run(0.05f);
    EXPECT_GT(body->Velocity().z, 0.2f);
    world.Run(1.0f);
    EXPECT_NEAR(body->Velocity().z, 4.6f, 0.1f);
    EXPECT_EQ(walker->sounds.played.front(), "Move/Human");

    walker->input.sprintInput = true;
    world.Run(1.0f);
    EXPECT_NEAR(body->Velocity().z, 6.6f, 0.2f);
    walker->input = {.lookDirection = Vector3::Forward};
    world.Run(0.8f);
    EXPECT_LT(body->Velocity().Length(), 0.1f);
}

TEST_F(HumanoidMovementTest, FeetSoundLikeTheGround)
{
    PhysicsMaterial sand;
    sand.footsteps = "Move/Sand";
    Scenes::Active().Find("Ground")->Get<Collider>()->SetMaterial(&sand);
    world.Run(0.1f);
    walker->input.forwardInput = 1.0f;
    world.Run(1.0f);
    EXPECT_EQ(walker->sounds.played, std::vector<std::string>(3, "Move/Sand"));

    walker->input = {.lookDirection = Vector3::Forward, .jumpInput = true};
    world.Run(0.1f);
    walker->input.jumpInput = false;
    world.Run(1.5f);
    EXPECT_EQ(walker->sounds.played.back(), "Move/Land");
}

TEST_F(HumanoidMovementTest, TurnsQuicklyToWhereItGoes)
{
    walker->input.sideInput = 1.0f;
    world.Run(0.7f);
    EXPECT_NEAR(Yaw(), 90.0f, 12.0f);

    walker->input = {.lookDirection = -Vector3::Forward, .aimInput = true};
    world.Run(0.1f);
    EXPECT_NEAR(Yaw(), 180.0f, 0.1f) << "who aims faces the look direction at once";

    walker->input = {.forwardInput = 1.0f, .lookDirection = Vector3::Up};
    const Vector3 place = walker->Object().Position();
    world.Run(1.0f);
    EXPECT_LT(Distance(place, walker->Object().Position()), 0.1f) << "up is no way to go";
}

TEST_F(HumanoidMovementTest, WhoAimsWalksAboutAsFastInAllDirections)
{
    for (float degrees = -180.0f; degrees < 180.0f; degrees += 15.0f)
    {
        const Vector3 way = Quaternion::Euler(0, degrees, 0) * Vector3::Forward;
        walker->input = {
            .forwardInput = way.z, .sideInput = way.x, .lookDirection = Vector3::Forward, .aimInput = true};
        world.Run(1.0f);
        EXPECT_GT(body->Velocity().Length(), 1.9f) << degrees;
        EXPECT_LT(Angle(body->Velocity(), way), 5.0f) << degrees;
    }
}

TEST_F(HumanoidMovementTest, DoesNotGoOnSpinningAfterItWasGrazed)
{
    body->SetAngularVelocity({0, 4, 0});
    world.Run(0.1f);
    const Vector3 heading = walker->Object().Forward();
    world.Run(0.5f);
    EXPECT_LT(Angle(heading, walker->Object().Forward()), 1.0f);
}

TEST_F(HumanoidMovementTest, DoesNotRunOnTheSpotBeforeAWall)
{
    const auto forward = [this] { return walker->Object().Get<Animator>()->GetFloat(AnimatorHash("Forward")); };
    SceneObject& wall = SceneObject::Create("Wall");
    wall.SetPosition({0, 0, 1.5f});
    wall.Add<BoxCollider>().SetSize({4, 4, 1});
    walker->input.forwardInput = 1.0f;
    world.Run(1.5f);
    EXPECT_LT(forward(), 0.4f);
    wall.SetActive(false);
    world.Run(1.0f);
    EXPECT_GT(forward(), 0.9f);
}

TEST_F(HumanoidMovementTest, JumpsOnceAndLandsWithItsSpeed)
{
    walker->input.forwardInput = 1.0f;
    world.Run(1.0f);
    walker->input.jumpInput = true;
    world.Run(0.05f);
    EXPECT_FALSE(walker->motor.OnGround());
    EXPECT_NEAR(body->Velocity().z, 6.0f, 0.1f);
    EXPECT_NEAR(body->Velocity().y, 5.3f, 0.5f) << "6 m/s, and twice the usual gravity";

    float highest = 0.0f;
    while (!walker->motor.OnGround())
    {
        world.RunFrame(1.0f / 60.0f);
        highest = std::max(highest, walker->Object().Position().y);
    }
    EXPECT_NEAR(highest, 0.95f, 0.1f);
    world.Run(0.2f);
    EXPECT_TRUE(walker->motor.OnGround()) << "too soon for the next jump";
    EXPECT_GT(body->Velocity().z, 3.0f);
    world.Run(0.1f);
    EXPECT_FALSE(walker->motor.OnGround());
}

TEST_F(HumanoidMovementTest, BendsItsKneesAfterALongFall)
{
    walker->Object().SetPosition({0, 5, 0});
    bool isBent = false;
    for (int i = 0; i < 60; ++i)
    {
        world.Run(0.02f);
        isBent |= walker->Object().Get<Animator>()->CurrentState().IsName("Land");
    }
    EXPECT_TRUE(isBent);
}

TEST_F(HumanoidMovementTest, AJumpPadThrowsItAndLessGravityHoldsItUp)
{
    walker->motor.SetGravityReduce(0.1f);
    walker->motor.ApplyAdditionalJump({2.0f, 12.0f, 0.0f});
    world.Run(0.04f);
    EXPECT_NEAR(body->Velocity().y, 12.0f, 0.5f);
    world.Run(1.0f);
    EXPECT_NEAR(body->Velocity().y, 12.0f, 0.5f) << "the extra force lifts as much as gravity pulls";
}

TEST_F(HumanoidMovementTest, TellsWhenAJumpAsideHasEnded)
{
    int ends = 0;
    walker->motor.SetOnJumpAsideAction([&] { ++ends; });
    walker->input.jumpAsideInput = true;
    world.RunFrame(Time::Step());
    walker->input.jumpAsideInput = false;
    world.Run(0.6f);
    EXPECT_TRUE(walker->motor.IsJumpAside());
    EXPECT_EQ(ends, 0);
    world.Run(1.0f);
    EXPECT_FALSE(walker->motor.IsJumpAside());
    EXPECT_EQ(ends, 1);
    EXPECT_GT(walker->Object().Position().Length(), 1.5f);
}

TEST_F(HumanoidMovementTest, AsksForNoMemory)
{
    walker->input.forwardInput = 1.0f;
    world.Run(1.0f);
    walker->sounds.played.reserve(100);
    const AllocationCount count;
    world.Run(0.1f);
    EXPECT_EQ(count.Get(), 0);
}
