#include "Common/SelectingScroll/LoopedVerticalSelectingScroll.h"
#include "Common/SelectingScroll/SelectingScroll.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/ScrollView.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Window/Screen.h"

namespace
{
struct ScrolledItem final : Component, IScrollSelectable
{
    void SetSelected(bool, bool) override {}
    LayoutRect* GetTransform() const override { return Object().Get<LayoutRect>(); }
};
const ComponentClass<ScrolledItem> scrolledItemClass{"TestScrolledItem"};

class ScrollsTest : public WorldTest, public Tracked
{
protected:
    ScrollsTest() { Screen::SetSize(1920, 1080); }

    // A column of buttons, 110 apart, in the middle of the screen.
    void MakeColumn(int count)
    {
        std::string buttons;
        for (int i = 0; i < count; ++i)
            buttons += R"({"name": "B", "Rect": {"size": [200, 100]}, "Image": {}, "Button": {}},)";
        buttons.pop_back();
        LoadScene(
            R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [{"name": "Column", "Rect": {"size": [200, 400]},
            "Image": {}, "LoopedVerticalSelectingScroll": {"spacing": 10}, "children": [)" +
            buttons + "]}]}]}");
        column = Scenes::FindObject("Canvas/Column")->Get<LoopedVerticalSelectingScroll>();
        std::vector<LayoutRect*> items;
        for (const auto& child : column->Object().Children())
        {
            child->Get<Button>()->onClick.Add({this, &ScrollsTest::Clicked});
            items.push_back(child->Get<LayoutRect>());
        }
        column->SetItems(items);
        world.RunFrame(0.02f);
    }

    void Clicked() { ++clicks; }

    // Slowly, and the finger rests before it lifts.
    void Drag(float distance)
    {
        Input::Press(1, {960, 540});
        for (int i = 1; i <= 10; ++i)
        {
            Input::Move(1, {960, 540 + distance * static_cast<float>(i) / 10.0f});
            world.RunFrame(0.02f);
        }
        world.Run(0.3f);
        Input::Release(1);
        world.Run(1.0f);
    }

    // Where an item stands, from the middle of the screen.
    int HeightOf(int item) { return RoundToInt(column->Object().Child(item).Position().y - 540.0f); }

    Ref<LoopedVerticalSelectingScroll> column;
    int clicks = 0;
};
}

TEST_F(ScrollsTest, AColumnComesToRestAtAButtonAndClicksIt)
{
    MakeColumn(3);
    EXPECT_EQ(HeightOf(0), 0);
    Drag(80);
    EXPECT_EQ(column->CurrentIndex(), 1);
    EXPECT_EQ(HeightOf(1), 0);
    EXPECT_EQ(clicks, 1);

    Drag(400); // past the end
    EXPECT_EQ(column->CurrentIndex(), 2);
    EXPECT_EQ(HeightOf(2), 0);
    column->dragable = false;
    Drag(-200);
    EXPECT_EQ(column->CurrentIndex(), 2);
    EXPECT_EQ(clicks, 2);
}

TEST_F(ScrollsTest, ALongColumnHasNoEnds)
{
    MakeColumn(6);
    Drag(-110);
    EXPECT_EQ(column->CurrentIndex(), 5);
    EXPECT_EQ(HeightOf(5), 0);
    EXPECT_EQ(HeightOf(0), -110);
    for (int i = 0; i < 7; ++i)
        Drag(110);
    EXPECT_EQ(column->CurrentIndex(), 0);
    EXPECT_EQ(HeightOf(5), 110);
}

TEST_F(ScrollsTest, ARowGlidesInFromItsLastItem)
{
    const std::string item = R"({"Rect": {"size": [100, 100]}, "TestScrolledItem": {}})";
    LoadScene(R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [
        {"name": "Row", "Rect": {"size": [900, 100]}, "SelectingScroll": {}, "children": [)" +
              item + "," + item + "," + item + "]}]}]}");
    const SceneObject& row = *Scenes::FindObject("Canvas/Row");
    const std::vector<IScrollSelectable*> items = row.GetAllInChildren<IScrollSelectable>();
    row.Get<SelectingScroll>()->SetItems(items);
    EXPECT_EQ(items.back()->GetTransform()->AnchoredPosition().x, 0.0f);
    world.Run(1.0f);
    EXPECT_EQ(items.front()->GetTransform()->AnchoredPosition().x, 0.0f);
}

TEST_F(ScrollsTest, AListStaysWhereAFingerRested)
{
    LoadScene(
        R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [{"name": "View", "Rect": {"size": [400, 400]},
        "Image": {}, "ScrollView": {"content": "./Content"}, "children": [
            {"name": "Content", "Rect": {"anchor": "fill top", "size": [0, 1000]}}]}]}]})");
    ScrollView& view = *Scenes::FindObject("Canvas/View")->Get<ScrollView>();
    Drag(150);
    EXPECT_NEAR(view.Scrolled().y, 150.0f, 0.5f);
    Drag(-390);
    EXPECT_EQ(view.Scrolled().y, 0.0f) << "soft ends give way, and return";

    Input::Move(1, {960, 540}); // the mouse, without its button
    Input::TurnWheel(-1.0f);
    world.Run(1.5f);
    EXPECT_GT(view.Scrolled().y, 50.0f);
}
