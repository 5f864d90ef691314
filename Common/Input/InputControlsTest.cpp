#include "Bindero/Core/GlobalContext.h"
#include "Common/Input/InputManager.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Window/Screen.h"

namespace
{
// What the bus tells of one input, for as long as the ear is there.
struct Ear : Tracked
{
    void Hear(float value) { heard.push_back(value); }
    std::vector<float> Take() { return std::exchange(heard, {}); }

    std::vector<float> heard;
};

class InputControlsTest : public WorldTest
{
protected:
    InputControlsTest()
    {
        Screen::SetSize(1920, 1080);
        LoadScene(R"({"objects": [
            {"name": "Context", "components": [{"class": "GlobalContext", "singletonBeanPresetObjects": ["Bus", "Canvas"]}]},
            {"name": "Bus", "components": ["InputManager"]},
            {"name": "Canvas", "Canvas": {}, "children": [
                {"name": "Pad", "Image": {}, "InputTouchPad": {"downAndUpInputType": "TouchPadPress"}},
                {"name": "Stick", "Rect": {"anchor": "bottom left", "size": [200, 200], "pivot": [0.5, 0.5], "position": [100, 100]},
                 "Image": {}, "InputJoyStick": {"thumb": "./Thumb"},
                 "children": [{"name": "Thumb", "Rect": {"size": [50, 50]}, "Image": {"touchable": false}}]},
                {"name": "Wheel", "Rect": {"anchor": "bottom right", "size": [200, 100], "pivot": [0.5, 0.5], "position": [-100, 50]},
                 "Image": {}, "InputHorizontalJoyStick": {"thumb": "./Thumb", "invertX": true, "movementRange": 80},
                 "children": [{"name": "Thumb", "Rect": {"size": [50, 50]}, "Image": {"touchable": false}}]},
                {"name": "Lever", "Rect": {"anchor": "bottom", "size": [400, 100]}, "Image": {},
                 "Slider": {"min": -1}, "InputSlider": {"slider": ".", "inputType": "VerticalHelicopter"}},
                {"name": "Half", "Rect": {"anchor": "top left", "size": [100, 100]}, "Image": {},
                 "InputButton": {"type": "Jump", "sensitivity": 0.5, "raiseOnUp": true}},
                {"name": "Once", "Rect": {"anchor": "top", "size": [100, 100]}, "Image": {},
                 "InputButton": {"type": "Interact", "sensitivity": 0}},
                {"name": "Shoot", "Rect": {"anchor": "top right", "size": [100, 100]}, "Image": {},
                 "InputShootButton": {"touchPad": "../Pad"}},
                {"name": "Steering", "active": false, "children": [
                    {"name": "Left", "Rect": {"anchor": "bottom left", "size": [100, 200]}, "Image": {},
                     "InputAxisButton": {"type": "HorizontalMove", "sensitivity": -1, "raiseOnUp": true}},
                    {"name": "Right", "Rect": {"anchor": "bottom left", "size": [100, 200], "margin": [100, 0, 0, 0]}, "Image": {},
                     "InputAxisButton": {"type": "HorizontalMove", "raiseOnUp": true}}]}
            ]}]})");
        world.RunFrame(0.02f);
        bus = &GlobalContext::Instance().GetBean<IInputManager>();
        bus->SubscribeToInputEvent(InputType::HorizontalMove, &horizontal, &Ear::Hear);
        bus->SubscribeToInputEvent(InputType::VerticalMove, &vertical, &Ear::Hear);
        bus->SubscribeToInputEvent(InputType::Horizontal, &look, &Ear::Hear);
    }

    void Tap(Vector2 point)
    {
        Input::Press(0, point);
        world.RunFrame(0.02f);
        Input::Release(0);
        world.RunFrame(0.02f);
    }

    IInputManager* bus = nullptr;
    Ear horizontal, vertical, look;
};

using Values = std::vector<float>;

TEST_F(InputControlsTest, TheBusTellsChangesOnly)
{
    Ear ear;
    bus->RaiseInputEvent(InputType::Lean, 0.0f);
    bus->SubscribeToInputEvent(InputType::Lean, &ear, &Ear::Hear, true);
    EXPECT_EQ(ear.Take(), Values{0});
    bus->RaiseInputEvent(InputType::Lean, 1.7f);
    bus->RaiseInputEvent(InputType::Lean, 1.0f);
    bus->RaiseLogicalInputEvent(InputType::Lean, true);
    bus->RaiseInputEvent(InputType::Lean, 0.5f);
    bus->RaiseLogicalInputEvent(InputType::Lean, true);
    EXPECT_EQ(ear.Take(), (Values{1, 0.5f, 1}));

    bus->SubscribeToInputEvent(InputType::Lean, &ear, &Ear::Hear);
    bus->RaiseInputEvent(InputType::Lean, 0.0f);
    bus->UnsubscribeFromInputEvent(InputType::Lean, &ear, &Ear::Hear);
    bus->RaiseInputEvent(InputType::Lean, 1.0f);
    EXPECT_EQ(ear.Take(), (Values{0, 0, 1}));
}

namespace
{
// What the bus last told when physics asked.
class StepEar final : public Component
{
public:
    void PhysicsStep() override
    {
        heard.push_back(GlobalContext::Instance().GetBean<InputManager>().GetLastValue(InputType::Horizontal));
    }
    static inline std::vector<float> heard;
};
const ComponentClass<StepEar> stepEarClass{"TestStepEar"};
}

TEST_F(InputControlsTest, PhysicsKnowsWhereTheFingerWentInItsFrame)
{
    SceneObject::Create("Ear").Add<StepEar>();
    Input::Press(0, {900, 500});
    world.RunFrame(0.02f);
    StepEar::heard.clear();
    Input::Move(0, {900 - 0.1f * Screen::Width(), 500});
    world.RunFrame(0.02f);
    world.RunFrame(0.02f);
    ASSERT_EQ(StepEar::heard.size(), 2u);
    EXPECT_NEAR(StepEar::heard[0], 0.1f, 0.0001f);
    EXPECT_EQ(StepEar::heard[1], 0.0f);
}

TEST_F(InputControlsTest, TheStickFollowsTheFingerWithinItsCircle)
{
    Input::Press(0, {100, 100});
    world.RunFrame(0.02f);
    Input::Move(0, {300, 300});
    world.RunFrame(0.02f);
    ASSERT_FALSE(horizontal.heard.empty());
    EXPECT_NEAR(horizontal.heard.back(), 0.707f, 0.001f);
    EXPECT_NEAR(vertical.heard.back(), 0.707f, 0.001f);
    Input::Release(0);
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.heard.back(), 0);
    EXPECT_EQ(vertical.heard.back(), 0);
    EXPECT_EQ(Scenes::FindObject("Canvas/Stick/Thumb")->LocalPosition(), Vector3::Zero);
}

TEST_F(InputControlsTest, TheStickForOneAxisFollowsTheFingerSideways)
{
    const SceneObject& thumb = *Scenes::FindObject("Canvas/Wheel/Thumb");
    const Vector3 middle = thumb.Position();
    Input::Press(0, {1860, 80});
    world.RunFrame(0.02f);
    EXPECT_EQ(thumb.Position(), middle + Vector3::Right * 40);
    Input::Move(0, {1000, 400});
    world.RunFrame(0.02f);
    EXPECT_EQ(thumb.Position(), middle - Vector3::Right * 80);
    Input::Release(0);
    world.RunFrame(0.02f);
    EXPECT_EQ(thumb.Position(), middle);
    EXPECT_EQ(horizontal.Take(), (Values{-0.5f, 1, 0}));
    EXPECT_EQ(vertical.Take(), Values{});
}

TEST_F(InputControlsTest, ASliderTellsItsInputAndShowsIt)
{
    Ear lever;
    bus->SubscribeToInputEvent(InputType::VerticalHelicopter, &lever, &Ear::Hear);
    Tap({1060, 50});
    EXPECT_EQ(GlobalContext::Instance().GetBean<InputManager>().GetLastValue(InputType::VerticalHelicopter), 0.5f);

    const Slider& slider = *Scenes::FindObject("Canvas/Lever")->Get<Slider>();
    bus->RaiseInputEvent(InputType::VerticalHelicopter, 0.505f);
    EXPECT_EQ(slider.Value(), 0.5f) << "too little to be seen";
    bus->RaiseInputEvent(InputType::VerticalHelicopter, -0.25f);
    EXPECT_EQ(slider.Value(), -0.25f);
    EXPECT_EQ(lever.Take(), (Values{0.5f, 0.505f, -0.25f}));
}

TEST_F(InputControlsTest, ButtonsTellAsTheyAreSet)
{
    Ear jump, interact;
    bus->SubscribeToInputEvent(InputType::Jump, &jump, &Ear::Hear);
    bus->SubscribeToInputEvent(InputType::Interact, &interact, &Ear::Hear);
    Tap({50, 1030});
    Tap({50, 1030});
    Tap({960, 1030});
    Tap({960, 1030});
    EXPECT_EQ(jump.Take(), (Values{0.5f, 0, 0.5f, 0}));
    EXPECT_EQ(interact.Take(), Values{1});

    // Hidden while held.
    Input::Press(0, {50, 1030});
    world.RunFrame(0.02f);
    Scenes::FindObject("Canvas/Half")->SetActive(false);
    EXPECT_EQ(jump.Take(), (Values{0.5f, 0}));
}

TEST_F(InputControlsTest, TwoFingersOnAButtonCountEachTap)
{
    Ear jump;
    bus->SubscribeToInputEvent(InputType::Jump, &jump, &Ear::Hear);
    const auto frame = [&]
    {
        world.RunFrame(0.02f);
        return jump.Take();
    };
    Input::Press(1, {30, 1030});
    EXPECT_EQ(frame(), Values{0.5f});
    Input::Press(2, {70, 1030});
    EXPECT_EQ(frame(), (Values{0, 0.5f}));
    Input::Release(1);
    EXPECT_EQ(frame(), Values{});
    Input::Press(1, {30, 1030});
    EXPECT_EQ(frame(), (Values{0, 0.5f}));
    Input::Release(1);
    EXPECT_EQ(frame(), Values{}) << "the other one still holds it";
    Input::Release(2);
    EXPECT_EQ(frame(), Values{0});
}

TEST_F(InputControlsTest, ASecondFingerOnTheStickDoesntStopTheFirst)
{
    Input::Press(0, {50, 100});
    world.RunFrame(0.02f);
    Input::Press(1, {150, 100});
    world.RunFrame(0.02f);
    Input::Release(1);
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.Take(), Values{-0.5f});
    Input::Press(1, {150, 100});
    world.RunFrame(0.02f);
    Input::Release(0);
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.Take(), Values{0.5f});
    Input::Release(1);
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.Take(), Values{0});
}

TEST_F(InputControlsTest, WhoeverLooksOnceAFrameSeesAQuickTap)
{
    const auto& controls = GlobalContext::Instance().GetBean<InputManager>();
    Input::Press(0, {50, 1030});
    Input::Release(0);
    for (const float value : {0.5f, 0.0f})
    {
        world.RunFrame(0.05f);
        EXPECT_EQ(controls.GetLastValue(InputType::Jump), value);
    }
}

TEST_F(InputControlsTest, AThumbStaysOnTheControlsThatAppearBelowIt)
{
    SceneObject& stick = *Scenes::FindObject("Canvas/Stick");
    SceneObject& steering = *Scenes::FindObject("Canvas/Steering");
    const auto show = [&](bool isDriving)
    {
        stick.SetActive(!isDriving);
        steering.SetActive(isDriving);
        horizontal.Take();
        world.RunFrame(0.02f);
        return horizontal.Take();
    };
    Tap({50, 100});
    show(true);
    Tap({50, 100});
    EXPECT_EQ(horizontal.Take(), (Values{-1, 0})) << "nor does a quick tap get lost";
    show(false);

    Input::Press(0, {50, 100});
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.Take(), Values{-0.5f});
    EXPECT_EQ(show(true), Values{-1});
    EXPECT_EQ(show(false), Values{-0.5f});
    EXPECT_EQ(show(true), Values{-1});

    // It slides over to the other button, and another finger helps.
    Input::Move(0, {150, 100});
    world.RunFrame(0.02f);
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.Take(), (Values{0, 1}));
    Input::Press(1, {50, 50});
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.Take(), Values{-1});
    Input::Release(1);
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.Take().back(), 1);
    Input::Release(0);
    world.RunFrame(0.02f);
    EXPECT_EQ(horizontal.Take(), Values{0});
}

TEST_F(InputControlsTest, TheFingerThatShootsAlsoLooksRound)
{
    Ear shoot;
    bus->SubscribeToInputEvent(InputType::Shoot, &shoot, &Ear::Hear);
    for (const Vector2 start : {Vector2{960, 540}, {1870, 1030}})
    {
        Input::Press(0, start);
        world.RunFrame(0.02f);
        Input::Move(0, start + Vector2{-19.2f, 0}); // the pad takes the finger
        world.RunFrame(0.02f);
        look.Take();
        Input::Move(0, start + Vector2{-211.2f, 0});
        world.RunFrame(0.02f);
        ASSERT_FALSE(look.heard.empty());
        EXPECT_NEAR(look.Take().back(), 0.1f, 0.001f);
        world.RunFrame(0.02f);
        EXPECT_EQ(look.Take(), Values{0}); // a finger at rest
        Input::Release(0);
        world.RunFrame(0.02f);
    }
    EXPECT_EQ(shoot.Take(), (Values{1, 0}));
}

TEST_F(InputControlsTest, AFingerAtRestLetsAnotherLookRound)
{
    const auto move = [this](int finger, Vector2 place)
    {
        Input::Move(finger, place);
        world.RunFrame(0.02f);
        return look.heard.back();
    };
    Input::Press(0, {960, 540});
    Input::Press(1, {1870, 1030}); // on the trigger
    world.RunFrame(0.02f);
    EXPECT_NEAR(move(0, {768, 540}), 0.1f, 0.001f);
    EXPECT_NEAR(move(1, {1486, 1030}), 0.2f, 0.001f);
    EXPECT_NEAR(move(0, {576, 540}), 0.1f, 0.001f);
}

TEST_F(InputControlsTest, QuickSwipesCountInFull)
{
    const auto swiped = [this]
    {
        float way = 0.0f;
        for (const float value : look.Take())
            way += value;
        return way;
    };
    Input::Press(0, {960, 540});
    world.RunFrame(0.02f);
    Input::Move(0, {768, 540});
    world.RunFrame(0.02f);
    Input::Move(0, {672, 540});
    Input::Release(0);
    world.RunFrame(0.02f);
    world.RunFrame(0.02f);
    EXPECT_NEAR(swiped(), 0.15f, 0.001f);

    // All within a frame.
    Input::Press(0, {960, 540});
    Input::Move(0, {768, 540});
    Input::Release(0);
    world.RunFrame(0.02f);
    EXPECT_NEAR(look.heard.back(), 0.1f, 0.001f);
    world.RunFrame(0.02f);
    EXPECT_EQ(look.heard.back(), 0.0f);
}

TEST_F(InputControlsTest, PlayingByKeysMutesSticksButNotButtons)
{
    bus->SetStandaloneInputsStatus(true);
    Ear jump;
    bus->SubscribeToInputEvent(InputType::Jump, &jump, &Ear::Hear);
    Tap({150, 150});
    Tap({50, 1030});
    EXPECT_EQ(horizontal.Take(), Values{});
    EXPECT_EQ(jump.Take(), (Values{0.5f, 0}));
}
}
