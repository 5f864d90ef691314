#include "Engine/Interface/Interface.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Atlas.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/Dropdown.h"
#include "Engine/Interface/LayoutGroup.h"
#include "Engine/Interface/PointerTrigger.h"
#include "Engine/Interface/ReadingOrder.h"
#include "Engine/Interface/ScrollView.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/Text.h"
#include "Engine/Interface/Toggle.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Window/Screen.h"

namespace
{
using Calls = std::vector<std::string>;
Calls interfaceCalls;

void Note(const Component& component, const std::string& what)
{
    interfaceCalls.push_back(component.Object().Name() + " " + what);
}

// Notes what fingers do to it.
class TouchLog final : public Component,
                       public IPointerDownHandler,
                       public IPointerUpHandler,
                       public IPointerClickHandler,
                       public IPotentialDragHandler,
                       public IDragBeginHandler,
                       public IDragHandler,
                       public IDragEndHandler
{
public:
    void Describe(Fields& fields) override { fields("usesThreshold", usesThreshold); }
    void PointerDown(Pointer& pointer) override { Note(*this, "down"), held = &pointer; }
    void PointerUp(Pointer&) override { Note(*this, "up"); }
    void PointerClick(Pointer&) override { Note(*this, "click"); }
    void PotentialDrag(Pointer& pointer) override { pointer.usesDragThreshold = usesThreshold; }
    void DragBegin(Pointer&) override { Note(*this, "begin"); }
    void Drag(Pointer& pointer) override { Note(*this, "drag " + std::to_string(RoundToInt(pointer.delta.x))); }
    void DragEnd(Pointer&) override { Note(*this, "end"); }

    bool usesThreshold = true;
    const Pointer* held = nullptr;
};
const ComponentClass<TouchLog> touchLogClass{"TestTouchLog"};

// A screen whose operations layouts name.
class ShopView final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields.Operation("Buy", &ShopView::Buy);
        fields.Operation("Step", &ShopView::Step);
        fields.Operation("Mix", &ShopView::Mix);
        fields.Operation("Open", &ShopView::Open);
        fields.Operation("Use", &ShopView::Use);
        fields.Operation("Held", &ShopView::Held);
    }
    void Buy() { Note(*this, "buy"); }
    void Step(int count) { Note(*this, "step " + std::to_string(count)); }
    void Mix(float value) { Note(*this, "mix " + fmt::format("{}", value)); }
    void Open(SceneObject* tab) { Note(*this, "open " + tab->Name()); }
    void Use(Slider* slider) { Note(*this, "use " + slider->Object().Name()); }
    void Held(Pointer& pointer) { Note(*this, "held " + std::to_string(pointer.id)); }
};
const ComponentClass<ShopView> shopViewClass{"TestShopView"};

// Knows for which atlas it was drawn last, and may fill it up with letters of its own.
class Letters final : public Graphic
{
public:
    int drawnFor = -1;
    bool fillsAtlas = false;

private:
    void Draw(GraphicMesh&, float) override
    {
        drawnFor = Atlas::Generation();
        const FontFace& face = *Font::Standard().GetFaces(false)[0];
        for (int size = 200; fillsAtlas && Atlas::Generation() == drawnFor; ++size)
            Atlas::Get(face, 40, size);
        fillsAtlas = false;
    }
};
const ComponentClass<Letters> lettersClass{"TestLetters"};

class InterfaceTest : public WorldTest
{
protected:
    InterfaceTest()
    {
        Screen::SetSize(1920, 1080);
        interfaceCalls.clear();
    }

    SceneObject& LoadCanvas(const std::string& children)
    {
        Scene& scene = LoadScene(R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [)" + children + "]}]}");
        return *scene.Find("Canvas");
    }

    void Tap(Vector2 position)
    {
        Input::Press(0, position);
        Input::Release(0);
        world.Run(0.04f);
    }

    Calls TakeCalls() { return std::exchange(interfaceCalls, {}); }
};

std::string CornersOf(const SceneObject& object)
{
    const auto corners = object.Get<LayoutRect>()->WorldCorners();
    return fmt::format("{:.0f} {:.0f} {:.0f} {:.0f}", corners[0].x, corners[0].y, corners[2].x, corners[2].y);
}
}

TEST_F(InterfaceTest, ElementsStandWhereTheirLayoutSays)
{
    const struct
    {
        const char* rect;
        const char* corners; // left, bottom, right, top in pixels
    } cases[] = {
        {R"({"size": [200, 100]})", "860 490 1060 590"},
        {R"({"anchor": "top left", "size": [200, 100], "margin": 20})", "20 960 220 1060"},
        {R"({"anchor": "right", "size": [200, 100], "margin": [10, 0], "position": [0, 50]})", "1710 540 1910 640"},
        {R"("fill")", "0 0 1920 1080"},
        {R"({"anchor": "fill top", "size": [0, 80], "margin": [30, 5, 10, 0]})", "30 995 1910 1075"},
        {R"({"anchor": [0.25, 0.5, 0.75, 1]})", "480 540 1440 1080"},
        {R"({"anchor": "bottom", "size": [200, 100], "pivot": [0, 0]})", "960 0 1160 100"},
    };
    for (const auto& test : cases)
    {
        SceneObject& canvas = LoadCanvas(fmt::format(R"({{"name": "A", "Rect": {}}})", test.rect));
        EXPECT_EQ(CornersOf(canvas.Child(0)), test.corners) << test.rect;
    }
}

TEST_F(InterfaceTest, AFullAtlasCostsNobodyHisLetters)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "A", "TestLetters": {}}, {"name": "B", "TestLetters": {}})");
    world.RunFrame(0.01f);
    const int before = Atlas::Generation();
    Letters& last = *canvas.Find("B")->Get<Letters>();
    last.fillsAtlas = true;
    last.SetColour(Colour::Black);
    world.RunFrame(0.01f);
    EXPECT_GT(Atlas::Generation(), before);
    EXPECT_EQ(canvas.Find("A")->Get<Letters>()->drawnFor, Atlas::Generation());
}

TEST_F(InterfaceTest, ElementsFollowTheirParentsSizeAndKeepWhereCodePutThem)
{
    SceneObject& canvas =
        LoadCanvas(R"({"name": "Panel", "Rect": {"anchor": "top left", "size": [400, 200]}, "children": [
        {"name": "A", "Rect": {"anchor": "right", "size": [50, 50]}},
        {"name": "B", "active": false, "Rect": {"margin": 10}}]})");
    SceneObject& panel = *canvas.Find("Panel");
    SceneObject& a = *panel.Find("A");
    a.SetPosition({300, 1000, 0});
    panel.Get<LayoutRect>()->SetSize({600, 300});
    EXPECT_EQ(a.Position(), (Vector3{500, 950, 0}));
    EXPECT_EQ(CornersOf(*panel.Find("B")), "10 790 590 1070");

    SceneObject& copy = SceneObject::Copy(panel, &canvas);
    EXPECT_EQ(CornersOf(copy), CornersOf(panel));
    EXPECT_EQ(copy.Find("A")->Position(), a.Position());

    // Upright, the canvas is 1080 units wide.
    Screen::SetSize(540, 1200);
    world.RunFrame(0.01f);
    EXPECT_EQ(canvas.Get<Canvas>()->ScaleFactor(), 0.5f);
    EXPECT_EQ(CornersOf(panel), "0 1050 300 1200");
}

TEST_F(InterfaceTest, LayoutsTurnRoundWithTheReadingOrder)
{
    SceneObject& canvas = LoadCanvas(R"(
        {"name": "Screen", "ReadingOrder": {}, "children": [
            {"name": "Back", "Rect": {"anchor": "top left", "size": [100, 50], "margin": [20, 0, 0, 0]}},
            {"name": "Row", "Rect": {"size": [400, 50]}, "HorizontalLayoutGroup": {}, "children": [{"name": "First", "Rect": {"size": [100, 50]}}]},
            {"name": "Picture", "Rect": {"anchor": "fill"}, "ReadingOrder": {"follows": false}, "children": [
                {"name": "Stick", "Rect": {"anchor": "left", "size": [100, 50]}}]}]},
        {"name": "Hud", "Rect": {"anchor": "left", "size": [100, 50]}, "ReadingOrder": {}, "children": [
            {"name": "Icon", "Rect": {"anchor": "left", "size": [20, 20]}}]})");
    const auto left = [&](const char* name) { return canvas.Find(name)->Get<LayoutRect>()->WorldCorners()[0].x; };
    canvas.Find("Screen/Back")->Get<LayoutRect>()->SetWidth(200); // by code
    for (const bool isRightToLeft : {true, false})
    {
        ReadingOrder::SetRightToLeft(isRightToLeft);
        world.RunFrame(0.02f);
        EXPECT_FLOAT_EQ(left("Screen/Back"), isRightToLeft ? 1700.0f : 20.0f);
        EXPECT_FLOAT_EQ(left("Screen/Row/First"), isRightToLeft ? 1060.0f : 760.0f);
        EXPECT_FLOAT_EQ(left("Screen/Picture/Stick"), 0.0f);
        EXPECT_FLOAT_EQ(left("Hud"), 0.0f);
        EXPECT_FLOAT_EQ(left("Hud/Icon"), isRightToLeft ? 80.0f : 0.0f);
    }
}

TEST_F(InterfaceTest, TouchesGoToTheTopmostElementAndItsParents)
{
    LoadCanvas(R"({"name": "Pad", "Image": {}, "components": ["TestTouchLog"], "children": [
        {"name": "Icon", "Rect": {"anchor": "bottom left", "size": [100, 100]}, "Image": {}}]},
      {"name": "Button", "Rect": {"anchor": "top right", "size": [100, 100]}, "Image": {}, "components": ["TestTouchLog"],
       "children": [{"name": "Label", "Text": "Go"}]},
      {"name": "Glass", "Rect": {"anchor": "top", "size": [100, 100]}, "Image": {}},
      {"name": "Air", "Image": {"touchable": false}}, {"name": "Ghost", "Image": {"enabled": false}})");

    Tap({50, 50});
    EXPECT_EQ(TakeCalls(), (Calls{"Pad down", "Pad up", "Pad click"}));
    Tap({1900, 1060});
    EXPECT_EQ(TakeCalls(), (Calls{"Button down", "Button up", "Button click"}));
    Tap({960, 1060});
    EXPECT_EQ(TakeCalls(), Calls{});

    // Two fingers hold two controls; each gets its own release, wherever the finger is by then.
    Input::Press(1, {50, 50});
    Input::Press(2, {1900, 1060});
    Input::Move(2, {60, 60});
    Input::Release(2);
    Input::Release(1);
    world.Run(0.04f);
    EXPECT_EQ(TakeCalls(), (Calls{"Pad down", "Button down", "Button begin", "Button drag -1840", "Button up",
                                  "Button end", "Pad up", "Pad click"}));

    std::vector<std::string> names;
    for (const SceneObject* object : Interface::ElementsAt({1900, 1060}))
        names.push_back(object->Name());
    EXPECT_EQ(names, (Calls{"Button", "Pad"}));
}

TEST_F(InterfaceTest, ADragBeginsWhenTheFingerHasTravelled)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "Pad", "Image": {}, "TestTouchLog": {"usesThreshold": false}},
      {"name": "List", "Rect": {"anchor": "left", "size": [500, 500]}, "Image": {}, "TestTouchLog": {}, "children": [
          {"name": "Row", "Rect": {"size": [100, 100]}, "Image": {}, "Button": {}}]})");
    Button& row = *canvas.Find("List/Row")->Get<Button>();
    static int clicks;
    clicks = 0;
    row.onClick.Add({+[] { ++clicks; }});

    const auto drag = [&](Vector2 from, Vector2 step)
    {
        Input::Press(0, from);
        Input::Move(0, from + step);
        Input::Release(0);
        world.Run(0.04f);
        return TakeCalls();
    };
    EXPECT_EQ(drag({250, 540}, {9, 0}), Calls{});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(drag({250, 540}, {11, 0}), (Calls{"List begin", "List drag 11", "List end"}));
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(drag({1000, 540}, {1, 0}),
              (Calls{"Pad down", "Pad begin", "Pad drag 1", "Pad up", "Pad click", "Pad end"}));
}

TEST_F(InterfaceTest, ASecondQuickTapDoesNotMeanWhatTheFirstLaidBare)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "Below", "Image": {}, "TestTouchLog": {}},
      {"name": "Above", "Image": {}, "Button": {}})");
    SceneObject& above = *canvas.Find("Above");
    above.Get<Button>()->onClick.Add({&above, &SceneObject::Destroy});
    Tap({500, 500});
    Input::Press(0, {510, 500});
    Input::Press(1, {490, 500});
    world.RunFrame(0.3f); // what opens may take its time
    Input::Release(0);
    Input::Release(1);
    world.RunFrame(0.3f);
    EXPECT_EQ(TakeCalls(), Calls{});
    Tap({900, 500});
    EXPECT_EQ(TakeCalls(), (Calls{"Below down", "Below up", "Below click"})) << "elsewhere";

    for (const bool moves : {false, true})
    {
        LoadCanvas(
            R"({"name": "Below", "Image": {}, "TestTouchLog": {}}, {"name": "Above", "Image": {}, "Button": {}})");
        Button& button = *Scenes::FindComponents<Button>().front();
        button.onClick.Add({&button.Object(), &SceneObject::Destroy});
        Tap({500, 500});
        Input::Press(0, {500, 500});
        if (moves)
            Input::Move(0, {520, 500});
        world.Run(moves ? 0.04f : 0.3f);
        EXPECT_EQ(TakeCalls(), moves ? (Calls{"Below down", "Below begin", "Below drag 20"}) : Calls{"Below down"});
        Input::Release(0);
        world.Run(0.5f);
        TakeCalls();
    }
}

TEST_F(InterfaceTest, ASecondQuickTapCountsInAListThatHasMovedOn)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "List", "Image": {}, "ScrollView": {"content": "./Rows"}, "children": [
      {"name": "Rows", "children": [
        {"name": "Next", "Rect": {"anchor": "left", "size": [500, 100]}, "Image": {}, "TestTouchLog": {}},
        {"name": "First", "Rect": {"anchor": "left", "size": [530, 100]}, "Image": {}, "Button": {}}]}]})");
    SceneObject& first = *canvas.Find("List/Rows/First");
    first.Get<Button>()->onClick.Add({&first, &SceneObject::Destroy});
    Tap({520, 540}); // now a gap
    Tap({490, 540});
    EXPECT_EQ(TakeCalls(), (Calls{"Next down", "Next up", "Next click"}));
}

TEST_F(InterfaceTest, AHeldPointerIsLiveAndAControlSwitchedOffHearsNoMore)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "Pad", "Image": {}, "TestTouchLog": {}})");
    TouchLog& pad = *canvas.Child(0).Get<TouchLog>();
    Input::Press(0, {10, 10});
    world.RunFrame(0.01f);
    const Pointer& held = *pad.held;
    EXPECT_TRUE(Input::WasPressed());
    Input::Move(0, {13, 10});
    Input::Move(0, {15, 10});
    world.RunFrame(0.01f);
    EXPECT_FALSE(Input::WasPressed());
    EXPECT_EQ(held.position, (Vector2{15, 10}));
    EXPECT_EQ(held.delta, (Vector2{5, 0}));
    EXPECT_EQ(Input::Touches().size(), 1u);
    world.RunFrame(0.01f);
    EXPECT_EQ(held.delta, Vector2::Zero);

    pad.SetEnabled(false);
    Input::SetFocus(false);
    world.RunFrame(0.01f);
    EXPECT_EQ(TakeCalls(), Calls{"Pad down"});
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InterfaceTest, LayoutsNameTheOperationsThatWidgetsCall)
{
    SceneObject& canvas = LoadCanvas(R"--({"name": "Shop", "TestShopView": {}, "children": [
        {"name": "Buy", "Button": "Buy"},
        {"name": "More", "Button": {"onClick": ["Step(-2)", "Open(../Buy)", "Canvas/Shop:Mix(0.5)", "Use(../Volume)"]}},
        {"name": "Volume", "Slider": {"onChanged": "Mix"}},
        {"name": "Hold", "Image": {}, "PointerTrigger": {"onDown": "Held"}}]})--");
    SceneObject& shop = canvas.Child(0);
    shop.Find("Buy")->Get<Button>()->Click();
    shop.Find("More")->Get<Button>()->Click();
    shop.Find("Volume")->Get<Slider>()->SetValue(0.25f);
    Tap({5, 5});
    EXPECT_EQ(TakeCalls(), (Calls{"Shop buy", "Shop step -2", "Shop open Buy", "Shop mix 0.5", "Shop use Volume",
                                  "Shop mix 0.25", "Shop held 0"}));

    // A copy calls its own parts; listeners of code can be removed, those of the layout stay.
    SceneObject& copy = SceneObject::Copy(shop, &canvas);
    Button& buy = *copy.Find("Buy")->Get<Button>();
    ShopView& view = *copy.Get<ShopView>();
    buy.onClick.Add({&view, &ShopView::Buy});
    buy.Click();
    buy.onClick.RemoveAll();
    buy.Click();
    EXPECT_EQ(TakeCalls(), (Calls{"Shop(Clone) buy", "Shop(Clone) buy", "Shop(Clone) buy"}));

    EXPECT_THROW(LoadCanvas(R"--({"name": "Shop", "TestShopView": {}, "children": [
        {"name": "A", "Button": "Sell"}, {"name": "B", "Button": "Step(two)"}, {"name": "C", "Button": "Step"}]})--"),
                 DataError);
    ASSERT_EQ(errors.size(), 1u);
    for (const char* part :
         {"A.Button: no component has the operation 'Sell'", "B.Button: 'Step(two)' has an argument of the wrong kind",
          "C.Button: 'Step' needs an argument"})
        EXPECT_NE(errors[0].find(part), std::string::npos) << part << " is not in\n" << errors[0];
    errors.clear();
}

TEST_F(InterfaceTest, ASliderTellsEachChangeOnce)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "Shop", "TestShopView": {}, "children": [
        {"name": "Volume", "Rect": {"size": [200, 40]}, "Image": {}, "Slider": {"max": 10, "onChanged": "Mix", "fill": "./Fill"},
         "children": [{"name": "Fill", "Image": {"touchable": false}}]}]})");
    SceneObject& volume = *canvas.Find("Shop/Volume");
    Slider& slider = *volume.Get<Slider>();
    slider.SetValue(5.0f);
    slider.SetValue(5.0f);
    slider.SetValue(20.0f);
    slider.SetMax(8.0f);
    slider.SetMax(9.0f);
    EXPECT_EQ(TakeCalls(), (Calls{"Shop mix 5", "Shop mix 10", "Shop mix 8"}));
    slider.SetMax(10.0f);

    Input::Press(0, {960, 540});
    world.RunFrame(0.01f);
    Input::Move(0, {980, 540});
    world.RunFrame(0.01f);
    EXPECT_EQ(TakeCalls(), (Calls{"Shop mix 5", "Shop mix 6"}));
    EXPECT_EQ(CornersOf(*volume.Find("Fill")), "860 520 980 560");

    slider.SetInteractable(false);
    Input::Move(0, {900, 540});
    world.RunFrame(0.01f);
    EXPECT_EQ(TakeCalls(), Calls{});
}

TEST_F(InterfaceTest, ATapAnywhereTurnsASwitch)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "Sound", "Rect": {"size": [100, 40]}, "Image": {},
        "Slider": {"wholeNumbers": true}})");
    const Slider& sound = *canvas.Child(0).Get<Slider>();
    for (const float value : {1.0f, 0.0f, 1.0f})
    {
        Tap({925, 540});
        EXPECT_EQ(sound.Value(), value);
    }
    Input::Press(0, {990, 540});
    Input::Move(0, {925, 540});
    Input::Release(0);
    world.Run(0.04f);
    EXPECT_EQ(sound.Value(), 0.0f);
}

TEST_F(InterfaceTest, LayoutGroupsPlaceActiveChildrenInTheirOrder)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "Row", "Rect": {"anchor": "bottom left", "size": [500, 100]},
        "HorizontalLayoutGroup": {"spacing": 10, "padding": 5, "alignment": "MiddleLeft"}, "children": [
            {"name": "A", "Rect": {"size": [50, 50]}},
            {"name": "B", "Rect": {"size": [60, 20]}, "LayoutElement": {"preferredWidth": 100}},
            {"name": "C", "Rect": {"size": [50, 50]}}]})");
    SceneObject& row = canvas.Child(0);
    const auto places = [&]
    {
        world.RunFrame(0.01f);
        std::string text;
        for (const auto& child : row.Children())
            text += child->Name() + " " + CornersOf(*child) + "; ";
        return text;
    };
    EXPECT_EQ(places(), "A 5 25 55 75; B 65 40 165 60; C 175 25 225 75; ");
    row.Find("C")->SetSiblingIndex(0);
    EXPECT_EQ(places(), "C 5 25 55 75; A 65 25 115 75; B 125 40 225 60; ");
    row.Find("C")->SetActive(false);
    EXPECT_EQ(places(), "C 5 25 55 75; A 5 25 55 75; B 65 40 165 60; ");

    // What code moves stays until something changes.
    row.Find("A")->SetLocalPosition({0, 0, 0});
    EXPECT_EQ(row.Find("A")->LocalPosition(), Vector3::Zero);
    world.RunFrame(0.01f);
    EXPECT_EQ(row.Find("A")->LocalPosition(), Vector3::Zero);
}

TEST_F(InterfaceTest, ADropdownOffersItsOptionsAboveAllElse)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "Shop", "TestShopView": {}, "children": [
        {"name": "Quality", "Rect": {"anchor": "top left", "size": [200, 50]}, "Image": {},
         "Dropdown": {"options": ["Low", "High", "Ultra"], "caption": "./Label", "list": "./List", "onChanged": "Step"},
         "children": [{"name": "Label", "Text": ""},
            {"name": "List", "active": false, "Rect": {"anchor": "fill bottom", "pivot": [0.5, 1]}, "Image": {},
             "VerticalLayoutGroup": {"stretch": true}, "ContentSizeFitter": {},
             "children": [{"name": "Row", "Rect": {"size": [0, 50]}, "Image": {}, "children": [{"Text": ""}]}]}]}]},
      {"name": "Above", "Image": {}, "TestTouchLog": {}, "active": false})");
    Dropdown& dropdown = *canvas.Find("Shop/Quality")->Get<Dropdown>();
    EXPECT_EQ(canvas.Find("Shop/Quality/Label")->Get<Text>()->GetText(), "Low");
    Tap({100, 1060});
    canvas.Find("Above")->SetActive(true);
    Tap({100, 1080 - 50 - 75}); // the second row
    EXPECT_EQ(TakeCalls(), Calls{"Shop step 1"});
    EXPECT_EQ(dropdown.Value(), 1);
    EXPECT_EQ(canvas.Find("Blocker"), nullptr);

    canvas.Find("Above")->SetActive(false);
    Tap({100, 1060});
    Tap({1000, 100}); // beside the list
    EXPECT_EQ(TakeCalls(), Calls{});
    EXPECT_EQ(canvas.Find("Blocker"), nullptr);

    Tap({100, 1060});
    EXPECT_NE(canvas.Find("Blocker"), nullptr);
    Input::PressKey("Escape");
    world.RunFrame(0.01f);
    EXPECT_FALSE(Input::WasBackPressed()) << "the screen behind it stays";
    EXPECT_EQ(canvas.Find("Blocker"), nullptr);
}

TEST_F(InterfaceTest, AListScrollsWithinItsBounds)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "View", "Rect": {"size": [200, 100]}, "Image": {}, "Mask": {},
        "ScrollView": {"content": "./Content"}, "children": [
            {"name": "Content", "Rect": {"anchor": "fill top", "size": [0, 300]}, "children": [
                {"name": "Low", "Rect": {"anchor": "fill bottom", "size": [0, 100]}, "Image": {}, "TestTouchLog": {}}]}]})");
    ScrollView& view = *canvas.Child(0).Get<ScrollView>();
    Tap({960, 440}); // cut off by the mask
    EXPECT_EQ(TakeCalls(), Calls{});
    view.SetScrolled({50, 150});
    EXPECT_EQ(view.Scrolled(), (Vector2{0, 150}));
    view.SetScrolled({0, 1000});
    EXPECT_EQ(view.Scrolled(), (Vector2{0, 200}));
    EXPECT_EQ(CornersOf(*canvas.Find("View/Content/Low")), "860 490 1060 590");
}

TEST_F(InterfaceTest, ARowStandsInTheMiddleUntilItIsLongerThanItsView)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "View", "Rect": {"size": [200, 100]}, "Image": {},
        "ScrollView": {"content": "./Row", "horizontal": true, "vertical": false}, "children": [
            {"name": "Row", "Rect": {"anchor": "fill middle", "size": [0, 50], "pivot": [0, 0.5]},
             "HorizontalLayoutGroup": {"alignment": "MiddleCentre"}, "ContentSizeFitter": {"horizontal": true, "vertical": false},
             "children": [{"name": "A", "Rect": {"size": [60, 50]}}, {"name": "B", "Rect": {"size": [60, 50]}},
                          {"name": "More", "active": false, "Rect": {"size": [120, 50]}}]}]})");
    ScrollView& view = *canvas.Child(0).Get<ScrollView>();
    world.Run(0.5f);
    EXPECT_EQ(CornersOf(*canvas.Find("View/Row/A")), "900 515 960 565");

    canvas.Find("View/Row/More")->SetActive(true);
    world.Run(0.5f);
    EXPECT_EQ(CornersOf(*canvas.Find("View/Row/A")), "860 515 920 565");
    view.SetScrolled({1000, 0});
    EXPECT_EQ(view.Scrolled().x, 40.0f);
}

TEST_F(InterfaceTest, AChangingInterfaceAsksForNoMemory)
{
    SceneObject& canvas = LoadCanvas(R"({"name": "Marker", "Rect": {"size": [50, 50]}, "Image": {}},
        {"name": "Clock", "Text": "00:00"}, {"name": "Row", "HorizontalLayoutGroup": {}, "children": [{"name": "A", "Image": {}}]},
        {"name": "Bar", "Slider": {"fill": "./Fill"}, "children": [{"name": "Fill", "Image": {}}]})");
    Text& clock = *canvas.Find("Clock")->Get<Text>();
    const char* times[] = {"00:01", "10:23", "45:67", "89:00"};
    const auto play = [&](int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            canvas.Find("Marker")->SetPosition({i * 10.0f, 0, 0});
            clock.SetText(times[i % 4]);
            canvas.Find("Bar")->Get<Slider>()->SetValue(i * 0.05f);
            canvas.Find("Row/A")->Get<LayoutRect>()->SetWidth(i * 1.0f + 5.0f);
            world.RunFrame(0.01f);
        }
    };
    play(10);
    const AllocationCount allocations;
    play(10);
    EXPECT_EQ(allocations.Get(), 0);
}

TEST(KeyControlsTest, KeysPressAndDragControls)
{
    ContentFiles::Define("Config/Keys", R"({"W": {"controls": ["Gas", "Stick"], "drag": [0, 1], "staysHeld": true},
                                            "D": {"controls": ["Stick"], "drag": [1, 0]},
                                            "Right Mouse": {"controls": ["Stick"], "followsMouse": true}})");
    Screen::SetSize(1920, 1080);
    World world;
    ContentFiles::Define("Scenes/Test", R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [
        {"name": "Gas", "active": false, "Rect": {"size": [50, 50]}, "Image": {}, "TestTouchLog": {}},
        {"name": "Stick", "Rect": {"size": [200, 200]}, "Image": {}, "TestTouchLog": {}}]}]})");
    world.LoadScene("Test");
    interfaceCalls.clear();
    const TouchLog& stick = *Scenes::Find("Test")->Find("Canvas/Stick")->Get<TouchLog>();
    const auto frames = [&] { world.Run(0.04f); };

    Input::PressKey("W");
    frames();
    ASSERT_TRUE(stick.held);
    EXPECT_EQ(stick.held->position, (Vector2{960, 640}));
    Input::PressKey("D");
    frames();
    EXPECT_NEAR(stick.held->position.x, 960 + 70.7f, 0.1f);
    Input::ReleaseKey("W");
    frames();
    EXPECT_EQ(stick.held->position, (Vector2{1060, 540}));
    Screen::SetSize(960, 540);
    frames();
    EXPECT_EQ(stick.held->position, (Vector2{530, 270}));
    Screen::SetSize(1920, 1080);
    Input::ReleaseKey("D");
    frames();
    EXPECT_FALSE(stick.held->isDown);
    EXPECT_EQ(interfaceCalls.back(), "Stick end");

    // The player gets into a car and out again.
    SceneObject& gas = *Scenes::Find("Test")->Find("Canvas/Gas");
    Input::PressKey("W");
    frames();
    stick.Object().SetActive(false);
    gas.SetActive(true);
    frames();
    EXPECT_TRUE(gas.Get<TouchLog>()->held->isDown);
    gas.SetActive(false);
    stick.Object().SetActive(true);
    frames();
    EXPECT_TRUE(stick.held->isDown);
    Input::ReleaseKey("W");
    frames();
    EXPECT_FALSE(stick.held->isDown);

    // It is let go in the frame in which its finger goes on to another control.
    Input::PressKey("W");
    frames();
    const int finger = stick.held->id;
    Input::ReleaseKey("W");
    Input::Release(finger);
    Input::Press(finger, {960, 540});
    frames();
    EXPECT_TRUE(Input::Touches().empty());

    Input::PressKey("Right Mouse");
    frames();
    Input::TravelMouse({3000, 0});
    world.RunFrame(0.02f); // at once
    EXPECT_EQ(stick.held->position, (Vector2{3960, 540}));
    Input::TravelMouse({-100, 0});
    Input::ReleaseKey("Right Mouse");
    Input::TravelMouse({-1000, 0});
    frames();
    EXPECT_FALSE(stick.held->isDown);
    EXPECT_EQ(stick.held->position, (Vector2{3860, 540}));
    ContentFiles::ForgetDefined();
}

TEST(KeyControlsTest, AKeyReachesNothingBelowAPopUp)
{
    ContentFiles::Define("Config/Keys", R"({"W": {"controls": ["Stick"], "staysHeld": true},
                                            "Return": {"controls": ["Offer/Accept"]}})");
    Screen::SetSize(1920, 1080);
    World world;
    ContentFiles::Define("Scenes/Test", R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [
        {"name": "Stick", "Rect": {"size": [200, 200]}, "Image": {}, "TestTouchLog": {}},
        {"name": "Consent", "children": [{"name": "Accept", "Rect": {"size": [99, 99], "position": [300, 0]}, "Image": {}, "TestTouchLog": {}}]},
        {"name": "Offer", "active": false, "children": [{"children": [
            {"name": "Accept", "Rect": {"size": [99, 99], "position": [600, 0]}, "Image": {}, "TestTouchLog": {}}]}]},
        {"name": "PopUp", "Image": {}, "TestTouchLog": {}}]}]})");
    world.LoadScene("Test");
    const SceneObject& canvas = *Scenes::Find("Test")->Find("Canvas");
    const auto held = [&](const char* path)
    {
        world.Run(0.04f);
        const Pointer* pointer = canvas.Find(path)->Get<TouchLog>()->held;
        return pointer && pointer->isDown;
    };

    Input::PressKey("W");
    Input::PressKey("Return");
    EXPECT_FALSE(held("PopUp"));
    canvas.Find("PopUp")->SetActive(false);
    EXPECT_TRUE(held("Stick")) << "the key is still down";
    EXPECT_FALSE(held("Consent/Accept"));

    canvas.Find("Offer")->SetActive(true);
    Input::ReleaseKey("Return");
    Input::PressKey("Return");
    EXPECT_FALSE(held("Consent/Accept"));
    EXPECT_TRUE(canvas.Find("Offer")->GetInChildren<TouchLog>()->held);
    ContentFiles::ForgetDefined();
}

TEST(KeyControlsTest, ControlsShowTheirKeysToWhoPlaysByKeys)
{
    ContentFiles::Define(
        "Config/Keys",
        R"({"W": {"controls": ["Stick"], "drag": [0, 1]}, "Left Ctrl": {"controls": ["Shoot"], "sign": "Ctrl"},
                                            "D": {"controls": ["Stick"], "drag": [1, 0]}})");
    World world;
    ContentFiles::Define("Scenes/Test", R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [
        {"name": "Stick", "children": [{"template": "/Interface/KeySign", "KeySign": {"drag": [0, 1]}}]},
        {"name": "Shoot", "children": [{"template": "/Interface/KeySign"}]},
        {"name": "Radio", "children": [{"template": "/Interface/KeySign"}]}]}]})");
    world.LoadScene("Test");
    const auto shown = [&]
    {
        world.RunFrame(0.01f);
        std::string signs;
        for (const Text* text : Scenes::FindComponents<Text>())
            if (text->IsActiveAndEnabled())
                signs += text->GetText() + " ";
        return signs;
    };
    EXPECT_EQ(shown(), "");
    Input::PressKey("Escape"); // phones have that one
    EXPECT_EQ(shown(), "");
    Input::PressKey("D");
    EXPECT_EQ(shown(), "W Ctrl ");
    Input::Press(0, {5, 5});
    EXPECT_EQ(shown(), "");
    ContentFiles::ForgetDefined();
}
