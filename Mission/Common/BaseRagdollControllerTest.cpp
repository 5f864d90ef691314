#include "Mission/Common/BaseRagdollController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Ragdoll.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/WorldTest.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/Common/RoomToStand.h"

namespace
{
class Sleeper final : public BaseRagdollController
{
public:
    using BaseRagdollController::BaseRagdollController;
    void OnFailWakeupAttempt() override { ++failures; }
    bool AdditionalStandUpCondition() const override { return mayWake; }
    void EndStandUp() override { isUp = true; }

    bool mayWake = true;
    bool isUp = false;
    int failures = 0;
};

class RagdollControllerTest : public WorldTest
{
protected:
    RagdollControllerTest()
    {
        LoadScene(R"({"objects": [
            {"name": "Ground", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [50, 1, 50]}]},
            {"name": "Presenter", "position": [0, 0.05, 0], "components": [
                {"class": "Animator", "avatar": "/Human/Avatar", "controller": "/Human/Pedestrian"}],
             "children": [{"name": "Model", "template": "/Human/FallingFigure"}]}]})");
        root = Scenes::Active().Find("Presenter");
        helper = root->Child(0).Get<ModelHelper>();
        animator = root->Get<Animator>();
    }

    // Runs until the figure stands, or for so long.
    bool StandsUpWithin(Sleeper& sleeper, float seconds)
    {
        for (float time = 0.0f; time < seconds && !sleeper.isUp; time += 1.0f / 60.0f)
        {
            sleeper.ProcessUpdate();
            world.RunFrame(1.0f / 60.0f);
            sleeper.ProcessLateUpdate();
        }
        return sleeper.isUp;
    }

    float HeadHeight() { return helper->GetBoneTransform(HumanBone::Head)->Position().y; }

    const LayerMask ground = Layers::Mask({"Default"});
    SceneObject* root;
    ModelHelper* helper;
    Animator* animator;
};
}

TEST_F(RagdollControllerTest, AFigureFallsLiesAndStandsUp)
{
    world.Run(0.5f);
    EXPECT_FALSE(helper->Object().Get<Ragdoll>()->IsSimulated());
    EXPECT_GT(HeadHeight(), 1.4f);

    animator->SetController(&Assets::Get<AnimatorController>("Human/Ragdoll"));
    Sleeper sleeper(*animator, *root, *helper, ground);
    sleeper.mayWake = false;
    helper->GetBoneTransform(HumanBone::Chest)->Get<Rigidbody>()->AddForce({0, 0, 100}, ForceMode::Impulse);
    EXPECT_FALSE(StandsUpWithin(sleeper, 6.0f));
    EXPECT_TRUE(helper->Object().Get<Ragdoll>()->IsSimulated());
    EXPECT_LT(HeadHeight(), 0.4f);
    const Vector3 lying = helper->GetBoneTransform(HumanBone::Hips)->Position();
    EXPECT_GT(lying.z, 0.3f);

    sleeper.mayWake = true;
    const SceneObject& head = *helper->GetBoneTransform(HumanBone::Head);
    Vector3 lyingHead;
    Quaternion lyingTurn;
    while (!sleeper.GetStandUpState())
    {
        lyingHead = head.Position();
        lyingTurn = head.Rotation();
        StandsUpWithin(sleeper, 0.01f);
    }
    EXPECT_LT(Distance(head.Position(), lyingHead), 0.02f) << "starts from where it lies";
    EXPECT_LT(Angle(head.Rotation(), lyingTurn), 2.0f);
    EXPECT_TRUE(StandsUpWithin(sleeper, 8.0f));
    EXPECT_GT(HeadHeight(), 1.4f);
    EXPECT_NEAR(root->Up().y, 1.0f, 0.001f);
    EXPECT_LT(Distance(root->Position().Flat(), lying.Flat()), 1.3f);
}

TEST_F(RagdollControllerTest, WhoHangsByALimbGetsFree)
{
    root->SetPosition({0, 9, 0});
    world.Run(0.1f);
    animator->SetController(&Assets::Get<AnimatorController>("Human/Ragdoll"));
    Sleeper sleeper(*animator, *root, *helper, ground);
    StandsUpWithin(sleeper, 0.1f);
    SceneObject& arm = *helper->GetBoneTransform(HumanBone::LeftLowerArm);
    arm.Get<Rigidbody>()->SetKinematic(true);
    EXPECT_FALSE(StandsUpWithin(sleeper, 5.0f));
    Rigidbody& hips = *helper->GetBoneTransform(HumanBone::Hips)->Get<Rigidbody>();
    EXPECT_GT(hips.Object().Position().y, 2.0f);

    const Vector3 place = arm.Position();
    for (int i = 0; i < 150 && !sleeper.GetStandUpState(); ++i)
    {
        if (i % 10 == 0)
            hips.SetVelocity({i % 20 ? -8.0f : 8.0f, 0, 0}); // swings
        arm.SetPosition(place);
        StandsUpWithin(sleeper, 0.1f);
    }
    EXPECT_TRUE(StandsUpWithin(sleeper, 5.0f));
}

TEST_F(RagdollControllerTest, WhoseFeetAreInAWallGetsUpBesideIt)
{
    animator->SetController(&Assets::Get<AnimatorController>("Human/Ragdoll"));
    Sleeper sleeper(*animator, *root, *helper, ground);
    sleeper.mayWake = false;
    helper->GetBoneTransform(HumanBone::Chest)->Get<Rigidbody>()->AddForce({0, 0, 100}, ForceMode::Impulse);
    StandsUpWithin(sleeper, 4.0f);

    SceneObject& leg = *helper->GetBoneTransform(HumanBone::LeftLowerLeg);
    leg.Get<Rigidbody>()->SetKinematic(true);
    SceneObject& wall = SceneObject::Create("Wall");
    wall.SetPosition(leg.Position() - Vector3::Forward * 0.5f);
    wall.Add<BoxCollider>().SetSize({9, 4, 1});
    sleeper.mayWake = true;
    EXPECT_TRUE(StandsUpWithin(sleeper, 15.0f));
    EXPECT_TRUE(HasRoomToStand(root->Position(), ground));
    EXPECT_LT(Distance(root->Position(), leg.Position().Flat()), 2.0f);
}

TEST_F(RagdollControllerTest, ABodyWithoutNeededBonesIsRefused)
{
    SceneObject& hips = *helper->GetBoneTransform(HumanBone::Hips);
    hips.Remove(*hips.Get<Rigidbody>());
    try
    {
        Sleeper sleeper(*animator, *root, *helper, ground);
        FAIL();
    }
    catch (const std::exception& error)
    {
        EXPECT_STREQ(error.what(), "Not found rigidbody on ragdoll bone 'Hips'.");
    }
}

TEST_F(RagdollControllerTest, AModelTakesOverThePoseOfAnother)
{
    SceneObject& other = SceneObject::Copy(helper->Object(), {5, 0, 0}, Quaternion::Identity);
    ModelHelper& twin = *other.Get<ModelHelper>();
    SceneObject& arm = *helper->GetBoneTransform(HumanBone::LeftUpperArm);
    arm.SetLocalEulerAngles({-90, 0, 0});
    helper->SaveBonesCache();
    arm.SetLocalEulerAngles({0, 0, 0});
    ModelUtils::CopyModelTransforms(*helper, twin);
    EXPECT_EQ(other.Position(), helper->Object().Position());
    EXPECT_NEAR(twin.GetBoneTransform(HumanBone::LeftUpperArm)->Forward().y, 1.0f, 0.001f) << "saved a moment ago";

    Sleeper sleeper(*animator, *root, *helper, ground);
    world.Run(0.2f);
    arm.SetLocalEulerAngles({0, 0, 0});
    ModelUtils::CopyModelTransforms(*helper, twin);
    EXPECT_NEAR(twin.GetBoneTransform(HumanBone::LeftUpperArm)->Forward().y, arm.Forward().y, 0.001f) << "as it is now";
}

TEST_F(RagdollControllerTest, AKickFromWhereTheBodyWasBeforeIsNoStrongerThanAnother)
{
    world.Run(0.1f);
    animator->SetEnabled(false);
    ModelUtils::KickBody(helper->Rigidbodies(), {200, 0, 200}, {0, 0, 150});
    float highest = 0.0f;
    for (int i = 0; i < 60; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        highest = std::max(highest, HeadHeight());
    }
    EXPECT_LT(highest, 3.0f);
}
