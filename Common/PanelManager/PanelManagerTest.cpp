#include "Common/PanelManager/PanelManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Input/Input.h"
#include "Global/BackButton/BackButtonManager.h"
#include "Global/Testing/QuietTutorial.h"
#include "Global/Testing/ServicesTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
std::vector<std::string> events;

// A screen that notes what happens to it. It is its own controller, so that the order of both can be seen.
class NotingView : public BaseView, public IUIController
{
public:
    void OnOpen() override { Note("opens"); }
    void OnClose() override { Note("closes"); }
    void OnFocus() override { Note("has focus"); }
    void OnFocusLost() override
    {
        Note("lost focus");
        if (isShy)
            Close();
    }
    IUIController* GetCurrentController() const override { return const_cast<NotingView*>(this); }
    ViewType GetViewType() const override { return type; }
    bool IsOverlapFocus() const override { return overlapsFocus; }

    void Describe(Fields& fields) override { fields("type", type)("overlapsFocus", overlapsFocus); }

    bool isShy = false;

protected:
    void Note(const std::string& what) { events.push_back(Object().Name() + " " + what); }

private:
    ViewType type = ViewType::Content;
    bool overlapsFocus = true;
};
const ComponentClass<NotingView> notingView{"NotingView"};

class Cutscene final : public Component, public IUIHider
{
};
const ComponentClass<Cutscene> cutsceneClass{"TestCutscene"};

class ListeningView final : public NotingView, public IBackButtonListener
{
public:
    void BackButtonClicked(bool isSceneContext) override
    {
        Note(isSceneContext ? "hears back in a mission" : "hears back");
    }
};
const ComponentClass<ListeningView> listeningView{"ListeningView"};

class NoCanvases final : public ICanvasManager
{
public:
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    void SetSceneCanvas(ISceneCanvas&) override {}
    void OpenSceneView() override {}
    void OpenGlobalView(GlobalView) override {}
    void OpenView(GlobalView) override {}
    void PanelManagerResolved(IPanelManager&) override {}
    void ResetAllActiveInputCallers() override {}
    void OpenWaitingPanel() override {}
};

class Lessons final : public QuietTutorial
{
public:
    bool IsTutorialActive() const override { return isActive; }

    bool isActive = false;
};

class PanelManagerTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        Mocks::Add<ICanvasManager>(canvases);
        Mocks::Add<ITutorialManager>(lessons);
        StartServices(LoadSceneManager + R"(, "BackButtonManager", "PanelManager")", R"(
            {"name": "Shop", "active": false, "NotingView": {}},
            {"name": "Map", "active": false, "NotingView": {}},
            {"name": "Bar", "active": false, "NotingView": {"type": "Toolbar"}},
            {"name": "Banner", "active": false, "NotingView": {"type": "Banner"}},
            {"name": "Offer", "active": false, "Rect": {}, "NotingView": {"type": "PopUp"}},
            {"name": "Prize", "active": false, "Rect": {}, "NotingView": {"type": "PopUp"}},
            {"name": "Tip", "active": false, "Rect": {}, "NotingView": {"type": "PopUp", "overlapsFocus": false}},
            {"name": "Question", "active": false, "Rect": {}, "ListeningView": {"type": "PopUp"}},
            {"name": "Menu", "active": false, "ListeningView": {}},
            {"name": "MenuBar", "active": false, "ListeningView": {"type": "Toolbar"}})");
        events.clear();
    }

    NotingView& View(const std::string& name) { return *Scenes::FindObject("Services/" + name)->Get<NotingView>(); }
    bool IsShown(const std::string& name) { return View(name).Object().IsActive(); }

    std::vector<std::string> EventsOf(auto call)
    {
        events.clear();
        call();
        return std::exchange(events, {});
    }
    std::vector<std::string> Open(const std::string& name)
    {
        return EventsOf([&] { View(name).Open(); });
    }
    std::vector<std::string> Close(const std::string& name)
    {
        return EventsOf([&] { View(name).Close(); });
    }
    std::vector<std::string> PressBack()
    {
        return EventsOf(
            [&]
            {
                Input::PressKey("Escape");
                world.RunFrame(0.1f);
                Input::ReleaseKey("Escape");
                world.RunFrame(0.1f);
            });
    }

    IPanelManager& Panels() { return Bean<IPanelManager>(); }

    NoCanvases canvases;
    Lessons lessons;
};
}

TEST_F(PanelManagerTest, AContentTakesThePlaceOfTheLast)
{
    EXPECT_THAT(Open("Shop"), ElementsAre("Shop has focus", "Shop opens"));
    EXPECT_THAT(Open("Map"),
                ElementsAre("Shop lost focus", "Shop closes", "Shop lost focus", "Map has focus", "Map opens"));
    EXPECT_FALSE(IsShown("Shop"));
    EXPECT_TRUE(IsShown("Map"));
    EXPECT_EQ(Panels().GetCurrentOpenedContentView(), &View("Map"));
    EXPECT_THAT(Close("Map"), ElementsAre("Map closes", "Map lost focus"));
    EXPECT_EQ(Panels().GetCurrentOpenedContentView(), nullptr);
}

TEST_F(PanelManagerTest, AViewOpenedTwiceIsOpen)
{
    Open("Shop");
    Open("Shop");
    EXPECT_TRUE(View("Shop").IsActive());
    EXPECT_TRUE(IsShown("Shop"));
}

TEST_F(PanelManagerTest, TheUppermostPopUpHasTheFocus)
{
    Open("Shop");
    Open("Bar");
    EXPECT_THAT(Open("Offer"), ElementsAre("Shop lost focus", "Bar lost focus", "Offer has focus", "Offer opens"));
    EXPECT_THAT(Open("Prize"), ElementsAre("Offer lost focus", "Prize has focus", "Prize opens"));
    EXPECT_THAT(Open("Offer"), ElementsAre("Prize lost focus", "Offer has focus", "Offer opens"));
    EXPECT_EQ(View("Offer").Object().SiblingIndex(), 9) << "it is drawn above the others";
    EXPECT_THAT(Open("Map"), ElementsAre("Shop lost focus", "Shop closes", "Shop lost focus", "Map opens"))
        << "under a pop-up there is no focus to have";
    EXPECT_THAT(Close("Offer"), ElementsAre("Offer closes", "Offer lost focus", "Prize has focus"));
    EXPECT_THAT(Close("Prize"), ElementsAre("Prize closes", "Prize lost focus", "Map has focus", "Bar has focus"));
    EXPECT_THAT(Open("Tip"), ElementsAre("Tip has focus", "Tip opens"));
    EXPECT_THAT(Close("Tip"), ElementsAre("Tip closes", "Tip lost focus"));
}

TEST_F(PanelManagerTest, AllButTheBannerCloseFromTheTop)
{
    for (const char* name : {"Banner", "Bar", "Shop", "Offer", "Prize"})
        Open(name);
    EXPECT_THAT(EventsOf([&] { Panels().CloseAllPanels(); }),
                ElementsAre("Prize closes", "Prize lost focus", "Offer has focus", "Offer closes", "Offer lost focus",
                            "Shop has focus", "Bar has focus", "Shop closes", "Shop lost focus", "Bar closes",
                            "Bar lost focus"));
    EXPECT_TRUE(IsShown("Banner"));
}

TEST_F(PanelManagerTest, ViewsStayHiddenUntilNobodyHidesThem)
{
    Cutscene& cutscene = SceneObject::Create("Cutscene").Add<Cutscene>();
    Cutscene& photo = SceneObject::Create("Photo").Add<Cutscene>();
    Open("Shop");
    Panels().HideUI(cutscene);
    Panels().HideUI(photo);
    Open("Offer");
    Panels().UnhideUI(cutscene);
    EXPECT_FALSE(IsShown("Shop"));
    EXPECT_FALSE(IsShown("Offer"));
    Panels().UnhideUI(photo);
    EXPECT_TRUE(IsShown("Shop"));
    EXPECT_TRUE(IsShown("Offer"));

    Panels().HideUI(cutscene);
    EXPECT_FALSE(IsShown("Shop"));
    cutscene.Object().DestroyNow();
    world.RunFrame(0.1f);
    EXPECT_TRUE(IsShown("Shop"));
}

TEST_F(PanelManagerTest, TheBackButtonGoesToPopUpThenContentThenToolbar)
{
    EXPECT_THAT(PressBack(), IsEmpty());
    Open("MenuBar");
    Open("Shop");
    EXPECT_THAT(PressBack(), ElementsAre("MenuBar hears back"));
    Open("Menu");
    Open("Question");
    Open("Offer");
    EXPECT_THAT(PressBack(), ElementsAre("Offer closes", "Offer lost focus", "Question has focus"));
    EXPECT_THAT(PressBack(), ElementsAre("Question hears back"));
    Close("Question");
    EXPECT_THAT(PressBack(), ElementsAre("Menu hears back"));

    ContentFiles::Define("Scenes/MissionA", R"({"objects": []})");
    Bean<ILoadSceneManager>().LoadScene("MissionA", SceneLoadMode::Additive, false);
    world.Run(2.0f);
    EXPECT_THAT(PressBack(), ElementsAre("Menu hears back in a mission"));

    lessons.isActive = true;
    EXPECT_THAT(PressBack(), IsEmpty());
}

TEST_F(PanelManagerTest, ViewsMayCloseThemselvesWhenTheyLoseTheFocus)
{
    for (const char* shy : {"Shop", "Offer", "Prize"})
        View(shy).isShy = true;
    Open("Shop");
    EXPECT_THAT(Open("Map"), ElementsAre("Shop lost focus", "Shop closes", "Map has focus", "Map opens"));
    Open("Offer");
    EXPECT_THAT(Open("Prize"), ElementsAre("Offer lost focus", "Offer closes", "Map has focus", "Map lost focus",
                                           "Prize has focus", "Prize opens"));
    EXPECT_EQ(Panels().GetOpenedPopUp(), &View("Prize"));
    EXPECT_THAT(Close("Prize"), ElementsAre("Prize closes", "Prize lost focus", "Prize closes", "Map has focus"));
}

TEST_F(PanelManagerTest, ADestroyedPopUpGivesBackTheFocus)
{
    Open("Shop");
    Open("Offer");
    Open("Prize");
    View("Prize").Object().DestroyNow();
    EXPECT_EQ(Panels().GetOpenedPopUp(), &View("Offer"));
    EXPECT_THAT(EventsOf([&] { world.RunFrame(0.1f); }), ElementsAre("Offer has focus"));
    View("Offer").Object().DestroyNow();
    EXPECT_FALSE(Panels().IsHaveOpenedPopup());
    EXPECT_THAT(Open("Tip"), ElementsAre("Tip has focus", "Tip opens"));
    Panels().CloseAllPanels();
}
