#include "Engine/Animation/Animator.h"

#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Interface/CanvasGroup.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

namespace
{
// Something to animate, which notes how often that happened, and which can reach for a point.
class Lamp final : public Component
{
public:
    void Describe(Fields& fields) override { fields("brightness", brightness)("colour", colour)("mode", mode); }
    void FieldsAnimated() override { ++changes; }
    void AnimatorIK(int layer) override
    {
        ikLayers.push_back(layer);
        if (reach)
            reach(*Object().Get<Animator>());
    }

    float brightness = 5.0f;
    Colour colour;
    int mode = 0;
    int changes = 0;
    std::vector<int> ikLayers;
    void (*reach)(Animator&) = nullptr;
};
const ComponentClass<Lamp> lampClass{"TestLamp"};

constexpr const char* scene = R"({"objects": [{"name": "Figure", "components": [
        {"class": "Animator", "controller": "/Controller", "avatar": "/Avatar"}, "TestLamp"],
    "children": [{"name": "Model", "children": [{"name": "Hips", "children": [
        {"name": "Spine", "children": [
            {"name": "RightUpperArm", "children": [{"name": "RightLowerArm", "children": [{"name": "RightHand"}]}]}]},
        {"name": "LeftUpperLeg"}]}]}]}]})";

class AnimatorTest : public WorldTest
{
protected:
    AnimatorTest()
    {
        ContentFiles::Define("Avatar", R"({"class": "Avatar", "bones": [
            {"bone": "Hips", "position": [0, 1, 0]},
            {"bone": "Spine", "position": [0, 0.2, 0]},
            {"bone": "LeftUpperLeg", "position": [-0.1, 0, 0]},
            {"bone": "RightUpperArm", "position": [0.2, 0.3, 0]},
            {"bone": "RightLowerArm", "position": [0, -0.3, 0]},
            {"bone": "RightHand", "position": [0, -0.3, 0], "rotation": [180, 0, 0]}]})");
        DefineClip("Stand", R"("length": 2, "loop": true, "poses": [{"time": 0, "Spine": [0, 0, 0]}])");
        DefineClip("Walk", R"("length": 1, "loop": true, "poses": [
            {"time": 0, "Spine": [20, 0, 0], "LeftUpperLeg": [30, 0, 0], "travel": [0, 0, 0]},
            {"time": 0.5, "LeftUpperLeg": [-30, 0, 0]}, {"time": 1, "travel": [0, 0, 2]}])");
        DefineClip("Wave",
                   R"("length": 0.5, "poses": [{"time": 0, "RightUpperArm": [0, 0, 90], "Spine": [0, 40, 0]}])");
        DefineClip("Glow", R"("length": 1, "tracks": [
            {"field": "TestLamp.brightness", "keys": [[0, 0], [1, 10]]},
            {"field": "TestLamp.colour", "keys": [[0, "#ff0000"]]},
            {"field": "TestLamp.mode", "keys": [[0, 1], [0.5, 2]]},
            {"object": "RightHand", "field": "scale", "keys": [[0, [2, 2, 2]]]},
            {"object": "Model", "field": "active", "keys": [[0, false]]}])");
        ContentFiles::Define("Controller", R"({"class": "AnimatorController",
            "floats": {"Forward": 0, "Pace": 1}, "ints": {"HitID": 0}, "bools": {"Lit": false}, "triggers": ["Wave", "Go"],
            "clips": {"Stand": "/Stand", "Walk": "/Walk", "Wave": "/Wave", "Glow": "/Glow"},
            "layers": [
                {"name": "Base", "ik": true, "states": [
                    {"name": "Ground", "tag": "Calm", "mixY": "Forward", "speedParameter": "Pace", "mix": [
                        {"clip": "Stand", "at": [0, 0]}, {"clip": "Walk", "at": [0, 1]}],
                     "transitions": [{"to": "Glow", "when": ["Lit", "HitID = 3"], "time": 0}]},
                    {"name": "Glow", "clip": "Glow", "transitions": [{"to": "Ground", "after": 1, "when": ["!Lit"], "time": 0}]}]},
                {"name": "Arm", "bones": ["RightUpperArm"], "states": [
                    {"name": "None"}, {"name": "Wave", "clip": "Wave", "tag": "Busy",
                                       "transitions": [{"to": "None", "after": 1, "time": 0.2}]}],
                 "fromAny": [{"to": "Wave", "when": ["Wave"], "time": 0}]}]})");
    }

    static void DefineClip(const std::string& name, const std::string& body)
    {
        ContentFiles::Define(name, R"({"class": "AnimationClip", )" + body + "}");
    }

    Animator& LoadFigure()
    {
        LoadScene(scene);
        figure = Scenes::Active().Roots()[0].get();
        return *figure->Get<Animator>();
    }

    Vector3 Angles(const char* bone) const
    {
        Vector3 angles = figure->Find(bone)->LocalEulerAngles();
        for (float* angle : {&angles.x, &angles.y, &angles.z})
            *angle = std::remainder(*angle, 360.0f);
        return angles;
    }

    SceneObject* figure = nullptr;
};

constexpr int forward = AnimatorHash("Forward");
constexpr int wave = AnimatorHash("Wave");
constexpr int lit = AnimatorHash("Lit");
constexpr int hitId = AnimatorHash("HitID");
}

TEST_F(AnimatorTest, MixesClipsByParameterAndKeepsThemInStep)
{
    Animator& animator = LoadFigure();
    animator.SetFloat(forward, 0.5f);
    world.Run(0.75f); // half of standing (2 s) and half of walking (1 s) make a round of 1.5 s
    EXPECT_NEAR(animator.CurrentState().normalisedTime, 0.5f, 0.02f);
    EXPECT_NEAR(Angles("Model/Hips/Spine").x, 10.0f, 0.1f);
    EXPECT_NEAR(Angles("Model/Hips/LeftUpperLeg").x, -15.0f, 1.0f); // at rest while standing

    animator.SetFloat(AnimatorHash("Pace"), 0.0f);
    animator.SetFloat(forward, 1.0f, 0.1f, 0.1f);
    EXPECT_NEAR(animator.GetFloat(forward), 0.816f, 0.001f);
    world.Run(1.0f);
    EXPECT_NEAR(animator.CurrentState().normalisedTime, 0.5f, 0.02f);
}

TEST_F(AnimatorTest, LimbsDoNotJumpWithAParameterButTheWayGoesOnAtOnce)
{
    Animator& animator = LoadFigure();
    animator.SetRootMotion(true);
    world.Run(0.1f);
    animator.SetFloat(forward, 1.0f);
    world.RunFrame(0.015f);
    EXPECT_LT(Angles("Model/Hips/Spine").x, 5.0f);
    EXPECT_NEAR(figure->Position().z, 0.03f, 0.001f);
    world.Run(0.2f);
    EXPECT_NEAR(Angles("Model/Hips/Spine").x, 20.0f, 0.1f);
}

TEST_F(AnimatorTest, LayersCoverTheirBonesOnly)
{
    Animator& animator = LoadFigure();
    const int arm = animator.LayerIndex("Arm");
    animator.SetTrigger(wave);
    world.Run(0.1f);
    EXPECT_TRUE(animator.CurrentState(arm).IsTag("Busy"));
    EXPECT_NEAR(Angles("Model/Hips/Spine/RightUpperArm").z, 90.0f, 0.1f);
    EXPECT_NEAR(Angles("Model/Hips/Spine").y, 0.0f, 0.1f);

    animator.SetLayerWeight(arm, 0.5f);
    world.Run(0.02f);
    EXPECT_NEAR(Angles("Model/Hips/Spine/RightUpperArm").z, 45.0f, 0.1f);

    world.Run(0.5f);
    EXPECT_TRUE(animator.IsInTransition(arm));
    world.Run(0.3f);
    EXPECT_TRUE(animator.CurrentState(arm).IsName("None")); // the trigger was used up
    EXPECT_NEAR(Angles("Model/Hips/Spine/RightUpperArm").z, 0.0f, 0.1f);
}

TEST_F(AnimatorTest, FieldsFollowClipsAndGoBack)
{
    Animator& animator = LoadFigure();
    Lamp& lamp = *figure->Get<Lamp>();
    animator.SetUpdateMode(AnimatorUpdateMode::Unscaled);
    Time::SetScale(0.0f);
    world.Run(0.1f);
    EXPECT_EQ(lamp.changes, 0);

    animator.SetBool(lit, true);
    animator.SetInteger(hitId, 3);
    world.RunFrame(0.0f);
    world.RunFrame(0.3f);
    EXPECT_EQ(lamp.changes, 2);
    world.RunFrame(0.3f);
    EXPECT_NEAR(lamp.brightness, 6.0f, 0.01f);
    EXPECT_EQ(lamp.colour, (Colour{1.0f, 0.0f, 0.0f, 1.0f}));
    EXPECT_EQ(lamp.mode, 2);
    EXPECT_FALSE(figure->Find("Model")->IsActive());
    EXPECT_EQ(animator.Bone(HumanBone::RightHand)->LocalScale().x, 2.0f) << "found at any depth";

    animator.SetBool(lit, false);
    world.Run(0.6f);
    EXPECT_EQ(lamp.brightness, 5.0f);
    EXPECT_EQ(lamp.mode, 0);
    EXPECT_TRUE(figure->Find("Model")->IsActive());
}

TEST_F(AnimatorTest, InterfaceElementsMoveWhileTheGameIsPaused)
{
    DefineClip("Open", R"("length": 0.4, "tracks": [
        {"object": "Panel", "field": "Rect.position", "keys": [[0, [0, -200]], [0.4, [0, 0]]]},
        {"object": "Panel", "field": "CanvasGroup.alpha", "keys": [[0, 0], [0.4, 1]]}])");
    LoadScene(
        R"({"objects": [{"name": "Screen", "components": ["Canvas", {"class": "Animator", "updateMode": "Unscaled",
        "controller": {"class": "AnimatorController", "clips": {"Open": "/Open"},
                       "layers": [{"states": [{"name": "Open", "clip": "Open"}]}]}}],
        "children": [{"name": "Panel", "components": [{"class": "Rect", "anchor": "centre", "size": [100, 50]}, "CanvasGroup"]}]}]})");
    const SceneObject& panel = *Scenes::Active().Roots()[0]->Find("Panel");
    Time::SetScale(0.0f);
    world.RunFrame(0.2f);
    EXPECT_NEAR(panel.Get<LayoutRect>()->AnchoredPosition().y, -100.0f, 0.1f);
    EXPECT_NEAR(panel.Get<CanvasGroup>()->Alpha(), 0.5f, 0.01f);
    world.RunFrame(0.3f);
    EXPECT_NEAR(panel.Get<LayoutRect>()->AnchoredPosition().y, 0.0f, 0.1f);
}

TEST_F(AnimatorTest, StartsAnewWhenItsObjectIsShownAgain)
{
    Animator& animator = LoadFigure();
    animator.SetFloat(forward, 1.0f);
    animator.CrossFade(AnimatorHash("Glow"), 0.0f);
    EXPECT_TRUE(animator.CurrentState().IsName("Glow"));

    animator.SetEnabled(false);
    animator.SetEnabled(true);
    EXPECT_TRUE(animator.CurrentState().IsName("Glow"));

    figure->SetActive(false);
    animator.SetFloat(forward, 0.7f); // lost
    EXPECT_FALSE(animator.IsInitialised());
    figure->SetActive(true);
    EXPECT_TRUE(animator.CurrentState().IsName("Ground"));
    EXPECT_EQ(animator.GetFloat(forward), 0.0f);
}

TEST_F(AnimatorTest, ClipsAreExchangedWhilePlaying)
{
    DefineClip("Limp", R"("length": 1, "loop": true, "poses": [{"time": 0, "Spine": [50, 0, 0]}])");
    Animator& animator = LoadFigure();
    {
        AnimatorOverrideController own(*animator.Controller());
        animator.SetController(&own);
        animator.SetFloat(forward, 1.0f);
        world.Run(0.3f);
        const float time = animator.CurrentState().normalisedTime;
        own.SetClip("Walk", &Assets::Get<AnimationClip>("Limp"));
        own.SetClip("Unknown", nullptr);
        world.RunFrame(0.0f);
        EXPECT_EQ(animator.CurrentState().normalisedTime, time);
        EXPECT_NEAR(Angles("Model/Hips/Spine").x, 50.0f, 0.1f);

        AnimatorOverrideController other(own);
        EXPECT_EQ(other.Clip("Walk"), own.Clip("Walk"));
        std::vector<AnimatorOverrideController::Override> overrides;
        AnimatorOverrideController(*own.Machine()).GetOverrides(overrides);
        other.ApplyOverrides(overrides);
        EXPECT_EQ(other.Clip("Walk"), &Assets::Get<AnimationClip>("Walk"));
    }
    world.Run(0.1f); // the controller is gone
    EXPECT_FALSE(animator.IsInitialised());
    EXPECT_EQ(animator.CurrentState().nameHash, 0);
}

TEST_F(AnimatorTest, ClipsLetGoOfAModelThatLeavesAndFindTheNextOne)
{
    Animator& animator = LoadFigure();
    SceneObject& first = *figure->Find("Model");
    SceneObject& second = SceneObject::Copy(first);
    const SceneObject& hand = *animator.Bone(HumanBone::RightHand);
    animator.CrossFade(AnimatorHash("Glow"), 0.0f);
    world.RunFrame(0.1f);
    EXPECT_EQ(hand.LocalScale().x, 2.0f);

    first.SetParent(nullptr);
    animator.SetAvatar(nullptr);
    EXPECT_EQ(hand.LocalScale().x, 1.0f);

    second.SetParent(figure);
    animator.SetAvatar(&Assets::Get<Avatar>("Avatar"));
    world.RunFrame(0.1f);
    EXPECT_EQ(animator.Bone(HumanBone::RightHand)->LocalScale().x, 2.0f);
}

TEST_F(AnimatorTest, RootMotionMovesTheObjectOrItsBody)
{
    Animator& animator = LoadFigure();
    figure->SetLocalEulerAngles({0.0f, 90.0f, 0.0f});
    animator.SetFloat(forward, 1.0f);
    world.Run(1.0f);
    EXPECT_TRUE(figure->Position().IsZero());

    animator.SetRootMotion(true);
    world.Run(1.5f);
    EXPECT_NEAR(figure->Position().x, 3.0f, 0.01f);

    auto& body = figure->Add<Rigidbody>();
    body.SetUsesGravity(false);
    body.SetVelocity({0.0f, 3.0f, 0.0f});
    world.Run(0.2f);
    EXPECT_NEAR(body.Velocity().x, 2.0f, 0.01f);
    EXPECT_NEAR(body.Velocity().y, 3.0f, 0.01f);
}

TEST_F(AnimatorTest, HandsReachTheirGoals)
{
    Animator& animator = LoadFigure();
    Lamp& lamp = *figure->Get<Lamp>();
    lamp.reach = [](Animator& animator)
    {
        animator.SetIKPosition(IKGoal::RightHand, {0.3f, 1.4f, 0.4f});
        animator.SetIKPositionWeight(IKGoal::RightHand, 1.0f);
        animator.SetIKRotation(IKGoal::RightHand, Quaternion::Identity);
        animator.SetIKRotationWeight(IKGoal::RightHand, 1.0f);
        animator.SetIKHintPosition(IKHint::RightElbow, {5.0f, 1.4f, 0.0f});
        animator.SetIKHintPositionWeight(IKHint::RightElbow, 1.0f);
    };
    world.Run(0.1f);
    EXPECT_EQ(lamp.ikLayers.front(), 0);
    const SceneObject& hand = *animator.Bone(HumanBone::RightHand);
    EXPECT_NEAR(Distance(hand.Position(), {0.3f, 1.4f, 0.4f}), 0.0f, 0.001f);
    EXPECT_GT(animator.Bone(HumanBone::RightLowerArm)->Position().x, 0.35f);

    // The hand holds something that points forward, its thumb above: fingers, along the hand's own y, forward too.
    EXPECT_GT(hand.Up().z, 0.95f);

    // Numbers that are none change nothing.
    lamp.reach = [](Animator& animator)
    {
        animator.SetFloat(forward, NAN);
        animator.SetIKPosition(IKGoal::RightHand, {NAN, 0.0f, 0.0f});
        animator.SetIKRotation(IKGoal::RightHand, {INFINITY, 0.0f, 0.0f, 0.0f});
    };
    world.Run(0.1f);
    EXPECT_TRUE(hand.Position().IsFinite());
    ExpectError("Figure (Animator) was given a number that is none");

    // Out of reach: stretched towards it.
    lamp.reach = [](Animator& animator)
    {
        animator.SetIKPosition(IKGoal::RightHand, {0.2f, 1.5f, 9.0f});
        animator.SetIKPositionWeight(IKGoal::RightHand, 1.0f);
    };
    world.Run(0.1f);
    EXPECT_NEAR(Distance(hand.Position(), {0.2f, 1.5f, 0.6f}), 0.0f, 0.01f);
    EXPECT_EQ(animator.Bone(HumanBone::LeftHand), nullptr);
}

TEST_F(AnimatorTest, TargetMatchingBringsAPartToItsPlace)
{
    Animator& animator = LoadFigure();
    animator.CrossFade(AnimatorHash("Glow"), 0.0f);
    const Vector3 goal{0.0f, 3.0f, 2.0f};
    animator.MatchTarget(goal, Quaternion::Identity, AvatarTarget::Body, Vector3::One, 0.0f, 0.2f, 0.6f);
    world.Run(0.15f);
    EXPECT_TRUE(figure->Position().IsZero());
    world.Run(0.25f);
    const float half = figure->Position().z;
    EXPECT_GT(half, 0.5f);
    EXPECT_LT(half, 1.5f);
    world.Run(0.3f);
    EXPECT_NEAR(Distance(animator.Bone(HumanBone::Hips)->Position(), goal), 0.0f, 0.001f);
}

TEST_F(AnimatorTest, FramesAskForNoMemory)
{
    Animator& animator = LoadFigure();
    animator.SetRootMotion(true);
    const auto play = [&]
    {
        animator.SetFloat(forward, 0.5f);
        animator.SetTrigger(wave);
        animator.SetInteger(hitId, 3);
        animator.SetBool(lit, !animator.GetBool(lit));
        world.Run(1.5f);
    };
    play();
    play();
    figure->Get<Lamp>()->ikLayers.reserve(10'000);
    const AllocationCount allocations;
    play();
    play();
    EXPECT_EQ(allocations.Get(), 0);
}

TEST(HumanContentTest, Loads)
{
    const World world;
    for (const char* name : {"OnFoot", "Ragdoll", "Swim", "Pedestrian"})
        EXPECT_NO_THROW(Assets::Get<AnimatorController>(std::string("Human/") + name));
}

TEST_F(AnimatorTest, WrongFilesSayWhatIsWrong)
{
    const std::pair<const char*, const char*> cases[] = {
        {R"({"class": "AnimationClip", "length": 0})", "length"},
        {R"({"class": "AnimationClip", "poses": [{"time": 0, "Tail": [0, 0, 0]}]})", "Tail: there is no such bone"},
        {R"({"class": "AnimationClip", "tracks": [{"field": "TestLamp.size", "keys": [[0, 0]]}]})", "TestLamp.size"},
        {R"({"class": "AnimationClip", "tracks": [{"field": "TestLamp.colour", "keys": [[0, 7]]}]})", "colour"},
        {R"({"class": "AnimatorController", "layers": [{"states": [{"name": "A", "clip": "B"}]}]})", "no 'B'"},
        {R"({"class": "AnimatorController", "layers": [{"states": [{"name": "A"}], "fromAny": [{"to": "A", "when": ["X"]}]}]})",
         "parameter 'X'"},
        {R"({"class": "AnimatorController", "layers": [{"states": [{"name": "A"}], "fromAny": [{"to": "A", "when": ["X >"]}]}]})",
         "must be a condition"},
        {R"({"class": "AnimatorOverrideController", "controller": "/Wrong"})", "lead back"},
    };
    for (const auto& [text, message] : cases)
    {
        ContentFiles::Define("Wrong", text);
        try
        {
            Assets::Get("Wrong");
            ADD_FAILURE() << "Loaded: " << text;
        }
        catch (const DataError& error)
        {
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
    }
}
