#include "Mission/Actor/RagdollActor/RagdollPlayerActor.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Window/Screen.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class RagdollActorTest : public MissionTest
{
protected:
    RagdollActorTest()
        : MissionTest(R"(, {"name": "Hill", "layer": "Terrain", "position": [200, 10, 0], "components": [
            {"class": "MeshCollider", "points": [[-30, 0, -30], [-30, 0, 30], [30, 0, 30], [30, 0, -30]],
             "triangles": [0, 1, 2, 0, 2, 3]}]})")
    {
    }

    IRagdollPlayerActor& Ragdoll() { return Bean<IRagdollPlayerActor>(); }
    bool IsOnFoot() { return Bean<ICurrentActorProcessor>().GetCurrentActor() == &Bean<IDefaultPlayerActor>(); }

    void Fall(const Vector3& push)
    {
        Bean<ICurrentActorProcessor>().PlayerExplode(push, DamageType::Simple, 75.0f, ForceMode::Impulse);
    }

    float HeadHeight()
    {
        return Player().GetCurrentPlayerPresenter().GetModelHelper()->GetBoneTransform(HumanBone::Head)->Position().y;
    }

    SceneObject& PutCeiling()
    {
        SceneObject& ceiling = SceneObject::Create("Ceiling");
        ceiling.SetPosition(Player().GetPlayerPosition().Flat() + Vector3::Up * 1.2f);
        ceiling.Add<BoxCollider>().SetSize({20, 0.2f, 20});
        return ceiling;
    }
};
}

TEST_F(RagdollActorTest, FallsLiesAndGoesOnWhereItHasFallen)
{
    Fall({0, 1, 5});
    EXPECT_FALSE(IsOnFoot());
    world.Run(1.4f);
    EXPECT_LT(HeadHeight(), 0.8f);
    const Vector3 fallen = Player().GetPlayerPosition();
    EXPECT_GT(fallen.z, 2.0f) << "the player is where the body is";
    EXPECT_FALSE(Player().TeleportPlayer({9, 0, 9}, {}, false));

    world.Run(5.0f);
    EXPECT_TRUE(IsOnFoot());
    EXPECT_GT(HeadHeight(), 1.4f);
    EXPECT_LT(Distance(Player().GetPlayerPosition().Flat(), fallen.Flat()), 2.0f);

    Hold(InputType::VerticalMove, 1.0f);
    world.Run(0.5f);
    EXPECT_GT(Player().GetPlayerVelocity().Length(), 3.0f);
}

TEST_F(RagdollActorTest, TakesItsGunUpBitByBitOnceItStands)
{
    Bean<IInventoryManager>().EquipQuestWeapon("Weapon/Rifle/MA");
    Hold(InputType::Shoot, 1.0f);
    world.Run(0.5f);
    Fall({0, 0, 3});
    Hold(InputType::Shoot, 0.0f);
    world.Run(1.0f);
    const auto hand = [this]
    { return Player().GetCurrentPlayerPresenter().GetAnimator().Bone(HumanBone::RightHand)->Position(); };
    RunUntil([this] { return HeadHeight() > 1.4f; });
    for (int i = 0; i < 60; ++i)
    {
        const Vector3 before = hand();
        world.RunFrame(1.0f / 60.0f);
        ASSERT_LT(Distance(hand(), before), 0.15f) << i;
    }
    EXPECT_TRUE(IsOnFoot());
}

TEST_F(RagdollActorTest, OneBlastAfterAnotherLetsHimUp)
{
    Fall({0, 1, 5});
    EXPECT_FALSE(IsOnFoot());
    RunUntil([this] { return IsOnFoot(); });
    Fall({0, 1, 5});
    EXPECT_TRUE(IsOnFoot());
    world.Run(3.5f);
    Fall({0, 1, 5});
    EXPECT_FALSE(IsOnFoot());
}

TEST_F(RagdollActorTest, LandsOnTheGroundFromFarUp)
{
    for (int turn = 0; turn < 12; ++turn)
    {
        const float height = 30.0f + static_cast<float>(turn) * 15.0f;
        Fall({0, 0, 1});
        world.Run(0.2f);
        Player().TeleportPlayer({0, height, 0}, Quaternion::Euler(static_cast<float>(turn) * 50.0f, 30.0f, 0.0f), true);
        float lowest = height;
        for (int i = 0; i < 20 * 60 && !IsOnFoot(); ++i)
        {
            world.RunFrame(1.0f / 60.0f);
            lowest = std::min(lowest, HeadHeight());
        }
        EXPECT_TRUE(IsOnFoot()) << height;
        EXPECT_GT(lowest, -0.4f) << height;
        world.Run(1.0f);
    }
}

TEST_F(RagdollActorTest, ThinGroundHoldsWhoFallsFromFarUp)
{
    for (int turn = 0; turn < 24; ++turn)
    {
        Fall({0, 0, 1});
        world.Run(0.2f);
        Player().TeleportPlayer({200, 50.0f + static_cast<float>(turn), 0},
                                Quaternion::Euler(static_cast<float>(turn) * 50.0f, 30.0f, 0.0f), true);
        world.Run(15.0f);
        EXPECT_TRUE(IsOnFoot()) << turn;
        EXPECT_NEAR(Player().GetPlayerPosition().y, 10.0f, 0.3f) << turn;
    }
}

TEST_F(RagdollActorTest, GetsUpWhereItWasPutWhileItRose)
{
    Fall({0, 0, 2});
    RunUntil([this] { return HeadHeight() < 0.5f; });
    RunUntil([this] { return HeadHeight() > 0.7f; });
    Player().TeleportPlayer({20, 0, 20}, {}, true);
    RunUntil([this] { return IsOnFoot(); });
    EXPECT_LT(Distance(Player().GetPlayerPosition(), {20, 0, 20}), 2.0f);
}

TEST_F(RagdollActorTest, WhoFallsThroughTheGroundIsBroughtBack)
{
    for (const bool lies : {false, true})
    {
        if (lies)
            Fall({0, 0, 1});
        Player().TeleportPlayer({0, -20, 0}, {}, true);
        world.Run(20.0f);
        EXPECT_TRUE(IsOnFoot());
        EXPECT_NEAR(Player().GetPlayerPosition().y, 0.0f, 0.5f);
    }
}

TEST_F(RagdollActorTest, PushesItselfUpBelowACeilingUnlessTheStickIsHeld)
{
    Fall({0, 0, 3});
    RunUntil([this] { return HeadHeight() < 0.4f; });
    SceneObject& ceiling = PutCeiling();
    Hold(InputType::VerticalMove, 0.05f);
    const float health = Player().GetPlayerHP();
    world.Run(3.0f);
    EXPECT_GE(Player().GetPlayerHP(), health);
    Hold(InputType::VerticalMove, 0.0f);
    world.Run(2.5f);
    EXPECT_LT(Player().GetPlayerHP(), health);
    EXPECT_FALSE(IsOnFoot());
    ceiling.Destroy();
    world.Run(7.0f);
    EXPECT_TRUE(IsOnFoot());
}

TEST_F(RagdollActorTest, GetsUpBesideWhatStandsOverItAndNotBehindAWall)
{
    struct Case
    {
        float clearance; // metres: a truck, or a pier below which one can't stand
        float stick;
    };
    for (const auto& [clearance, stick] : {Case{0.5f, 0.0f}, Case{0.5f, 0.05f}, Case{1.9f, 0.05f}})
    {
        Fall({0, 0, 3});
        RunUntil([this] { return HeadHeight() < 0.4f; });
        const Vector3 lying = Player().GetPlayerPosition().Flat();
        SceneObject& truck = SceneObject::Create("Truck");
        truck.SetPosition(lying + Vector3{-1, clearance + 1, 0});
        truck.Add<BoxCollider>().SetSize({4, 2, 12});
        truck.Add<Rigidbody>().SetKinematic(true);
        SceneObject& wall = SceneObject::Create("Wall");
        wall.SetPosition(lying + Vector3{1.2f, 2, 0});
        wall.Add<BoxCollider>().SetSize({0.2f, 4, 40});

        Hold(InputType::VerticalMove, stick);
        RunUntil([this] { return IsOnFoot(); });
        Hold(InputType::VerticalMove, 0.0f);
        EXPECT_LT(Player().GetPlayerPosition().x, lying.x - 3.0f) << clearance;
        EXPECT_TRUE(Player().IsAlive());
        truck.Destroy();
        wall.Destroy();
        world.Run(3.5f);
    }
}

TEST_F(RagdollActorTest, AHeavyThingThrowsItOverAgainAndItGetsUpAgain)
{
    Fall({0, 0, 2});
    RunUntil([this] { return HeadHeight() < 0.5f; });
    RunUntil([this] { return HeadHeight() > 1.0f; });
    EXPECT_EQ(Player().GetPlayerVelocity(), Vector3::Zero) << "stands up";
    SceneObject& truck = SceneObject::Create("Truck");
    truck.SetPosition(Player().GetPlayerPosition() + Vector3{0, 1.1f, -4});
    truck.Add<BoxCollider>().SetSize({2, 2, 4});
    auto& body = truck.Add<Rigidbody>();
    body.SetMass(2000);
    body.SetVelocity({0, 0, 15});
    world.Run(0.5f);
    EXPECT_GT(Player().GetPlayerVelocity().Length(), 0.5f);
    EXPECT_FALSE(IsOnFoot());
    truck.Destroy();
    RunUntil([this] { return IsOnFoot(); });
}

TEST_F(RagdollActorTest, IsInThePictureBesideAWall)
{
    SceneObject& wall = SceneObject::Create("Wall");
    wall.Add<BoxCollider>().SetSize({40, 8, 1});
    for (const auto& [width, height] : {std::pair(1280, 720), {720, 1280}})
        for (const float turn : {0.0f, 40.0f, 90.0f}) // of the wall, which is behind him at first
        {
            Screen::SetSize(width, height);
            const Quaternion rotation = Quaternion::Euler(0, turn, 0);
            wall.SetPose(rotation * Vector3{0, 4, -1.3f}, rotation);
            Player().TeleportPlayer({}, {}, true);
            Fall(Vector3::Up);
            world.Run(1.0f);
            for (int i = 0; i < 10; ++i)
            {
                world.Run(0.1f);
                const SceneObject* hips =
                    Player().GetCurrentPlayerPresenter().GetModelHelper()->GetBoneTransform(HumanBone::Hips);
                EXPECT_TRUE(Bean<ICameraManager>().IsInCameraFrustrum(hips->Position()))
                    << width << " " << turn << " " << i;
            }
            RunUntil([this] { return IsOnFoot(); });
            world.Run(3.5f);
        }
}

TEST_F(RagdollActorTest, TheDeadStayDownUntilTheyAreBroughtBack)
{
    Player().CallDie();
    EXPECT_FALSE(IsOnFoot());
    world.Run(2.7f);
    EXPECT_LT(HeadHeight(), 0.8f);
    Player().Resurrect();
    EXPECT_TRUE(IsOnFoot());
    world.Run(0.5f);
    EXPECT_GT(HeadHeight(), 1.4f);
}
