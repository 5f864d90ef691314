#include "Mission/Actor/DefaultActor/DefaultPlayerActorIKController.h"
#include "Common/Weapon/MeleeWeaponInfo.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Data/Templates.h"
#include "Mission/Player/IIKReactable.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
// Lets the controller alone move the arms.
class Arms final : public Component, public IIKReactable
{
public:
    void ProcessPlayerAnimatorIK(int layer) override
    {
        controller->ProcessUpdate();
        controller->ProcessPlayerAnimatorIK(layer);
    }

    DefaultPlayerActorIKController* controller = nullptr;
};
const ComponentClass<Arms> armsClass{"TestArms"};

class DefaultPlayerActorIKControllerTest : public MissionTest
{
protected:
    DefaultPlayerActorIKControllerTest()
    {
        ContentFiles::Define("TestPistol", R"({"name": "Points", "components": [{"class": "WeaponIKPoints",
            "weaponPivot": "./Pivot", "rightHandPoint": "./Pivot/Right", "leftHandPoint": "./Pivot/Left",
            "rightElbowPoint": "./Pivot/Elbow"}], "children": [{"name": "Pivot", "children": [
                {"name": "Right", "position": [0, 0.1, 0.45]}, {"name": "Left", "position": [-0.03, 0.08, 0.45]},
                {"name": "Elbow", "position": [0.4, -0.3, 0.2]}]}]})");
        weapon.weaponType = WeaponType::Range;
        weapon.reloadSpeed = 0.5f;
        weapon.fireRate = 2.0f;
        weapon.weaponIKSettings.ikParent = HumanBone::Chest;
        weapon.weaponIKSettings.rotationLimiter.yLimit = 60;
        weapon.weaponIKSettings.ikPointsPrefab = &Templates::Get("TestPistol");

        SceneObject& object = SceneObject::Create("Arms");
        arms = &object.Add<Arms>();
        arms->controller = &controller;
        Body().SetIKReactable(arms);
        controller.Init();
        controller.SetWeaponConfig(weapon);
        controller.SetIKWeight(1.0f);
    }

    IPlayerPresenter& Body() { return Bean<IPlayerManager>().GetCurrentPlayerPresenter(); }

    // Where the right hand is, seen from the chest.
    Vector3 Hand()
    {
        world.Run(0.1f);
        const Animator& animator = Body().GetAnimator();
        return animator.Bone(HumanBone::RightHand)->Position() - animator.Bone(HumanBone::Chest)->Position();
    }

    RangeWeaponInfo weapon;
    MeleeWeaponInfo knife;
    DefaultPlayerActorIKController controller{SceneContext::Instance()};
    Arms* arms;
};

TEST_F(DefaultPlayerActorIKControllerTest, ArmsPointTheWeaponWhereThePlayerLooks)
{
    const Vector3 forward = Body().GetTransform().Forward();
    controller.SetPlayerLookAtDirection(forward);
    EXPECT_LT(Angle(Hand().Flat(), forward), 15.0f);
    for (const auto& [turn, seen] : {std::pair{40.0f, 40.0f}, {-40.0f, -40.0f}, {120.0f, 60.0f}})
    {
        controller.SetPlayerLookAtDirection(Quaternion::Euler({0, turn, 0}) * forward);
        EXPECT_LT(Angle(Hand().Flat(), Quaternion::Euler({0, seen, 0}) * forward), 15.0f) << turn;
    }
}

TEST_F(DefaultPlayerActorIKControllerTest, TheBodyMovesAsTheWeaponInHandWantsIt)
{
    const AnimatorController& body = *Body().GetAnimator().Controller();
    const std::string& slot = body.Machine()->SlotName(0);
    AnimationClip* own = body.Clip(slot);
    AnimationClip withRifle;
    AnimatorOverrideController rifleClips(body);
    rifleClips.SetClip(slot, &withRifle);
    const auto clipWith = [&](const IWeapon& held, AnimatorOverrideController* clips)
    {
        weapon.animatorOverrideControllerForPlayer = clips;
        controller.SetWeaponConfig(held);
        return body.Clip(slot);
    };
    EXPECT_EQ(clipWith(weapon, &rifleClips), &withRifle);
    EXPECT_EQ(clipWith(weapon, nullptr), own);
    EXPECT_EQ(clipWith(weapon, &rifleClips), &withRifle);
    EXPECT_EQ(clipWith(knife, nullptr), own);
}

TEST_F(DefaultPlayerActorIKControllerTest, HandsLetGoToReload)
{
    controller.SetPlayerLookAtDirection(Body().GetTransform().Forward());
    const Vector3 aiming = Hand();
    controller.PlayerRecharge(); // takes two seconds
    world.Run(0.9f);
    EXPECT_GT(Distance(Hand(), aiming), 0.2f);
    world.Run(1.1f);
    EXPECT_LT(Distance(Hand(), aiming), 0.03f);
}

TEST_F(DefaultPlayerActorIKControllerTest, AShotKicksTheWeaponBackAndTowardsWhatItHits)
{
    weapon.weaponIKSettings.ikRecoilShift = 0.2f;
    weapon.weaponIKSettings.scatterIKWeightCurve = Curve({{0.0f, 1.0f}, {0.5f, 1.0f}});
    controller.SetWeaponConfig(weapon);
    const Vector3 forward = Body().GetTransform().Forward();
    const Vector3 right = Body().GetTransform().Right();
    controller.SetPlayerLookAtDirection(forward);
    const Vector3 aiming = Hand();
    controller.SetHitPostion(Body().GetTransform().Position() + (forward + right * 0.5f) * 20.0f);
    controller.PlayerShoot();
    const Vector3 kicked = Hand();
    EXPECT_LT(Dot(kicked - aiming, forward), -0.1f);
    EXPECT_GT(Dot(kicked - aiming, right), 0.02f);
}

TEST_F(DefaultPlayerActorIKControllerTest, HandsAreFreeAgainAfterUsingAnItem)
{
    const Animator& animator = Body().GetAnimator();
    const int layer = animator.LayerIndex("Weapon Layer");
    controller.SetPlayerLookAtDirection(Body().GetTransform().Forward());
    controller.PlayItemUsingAnimation(nullptr);
    world.RunFrame(0.16f);
    world.RunFrame(0.01f);
    EXPECT_GT(animator.LayerWeight(layer), 0.9f);
    for (int i = 0; i < 50; ++i)
        world.RunFrame(0.07f); // slow frames miss the end of the animation
    EXPECT_EQ(animator.LayerWeight(layer), 0.0f);
}
}
