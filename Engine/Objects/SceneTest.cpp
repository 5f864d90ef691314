#include "Engine/Objects/Scene.h"

#include "Engine/Objects/Routine.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

namespace
{
class IBell : public virtual Tracked
{
public:
    virtual int Rings() const = 0;
};

// Notes its callbacks in a list that all share.
class Bell final : public Component, public IBell
{
public:
    static inline std::vector<std::string> calls;

    void Describe(Fields& fields) override { fields("next", next)("ringer", ringer)("volume", volume); }
    void Created() override { Note("created"); }
    void Started() override { Note("started"); }
    void SwitchedOn() override { Note("on"); }
    void SwitchedOff() override { Note("off"); }
    void Frame() override
    {
        ++rings;
        if (fails)
            throw std::runtime_error("cracked");
    }
    int Rings() const override { return rings; }

    Routine RingLater()
    {
        Note("waits");
        co_await Wait::Seconds(0.5f);
        co_await RingTwice();
        Note("done");
    }
    Routine RingTwice()
    {
        Note("ding");
        co_await Wait::NextFrame();
        Note("dong");
    }

    void Note(const char* text) { calls.push_back(Object().Name() + " " + text); }

    Ref<IBell> next;
    Ref<SceneObject> ringer;
    float volume = 1.0f;
    int rings = 0;
    bool fails = false;
};
const ComponentClass<Bell> bellClass{"TestBell"};

class SceneTest : public WorldTest
{
protected:
    SceneTest() { Bell::calls.clear(); }
};

using SceneNames = std::vector<std::string>;
}

TEST_F(SceneTest, CallbacksComeInOrderOfTheTree)
{
    Scene& scene = LoadScene(R"({"objects": [
        {"name": "A", "components": ["TestBell"], "children": [
            {"name": "B", "active": false, "components": ["TestBell"]},
            {"name": "C", "components": ["TestBell"]}]},
        {"name": "D", "components": ["TestBell"]}]})");
    EXPECT_EQ(Bell::calls, (SceneNames{"A created", "A on", "C created", "C on", "D created", "D on"}));

    Bell::calls.clear();
    world.Run(0.1f);
    EXPECT_EQ(Bell::calls, (SceneNames{"A started", "C started", "D started"}));

    Bell::calls.clear();
    scene.Find("A/B")->SetActive(true);
    scene.Find("A")->SetActive(false);
    scene.Find("A")->SetActive(true);
    EXPECT_EQ(Bell::calls, (SceneNames{"B created", "B on", "A off", "B off", "C off", "A on", "B on", "C on"}));
}

TEST_F(SceneTest, ACopyRefersToItsOwnParts)
{
    ContentFiles::Define("Belfry", R"({"name": "Belfry", "components": [
            {"class": "TestBell", "next": "Small", "ringer": ".", "volume": 3}],
        "children": [{"name": "Small", "position": [0, 2, 0], "components": ["TestBell"]}]})");
    Scene& scene = LoadScene(R"({"objects": [{"name": "North", "template": "Belfry", "position": [5, 0, 0],
        "components": [{"class": "TestBell", "volume": 7}], "children": [{"name": "Small", "scale": 2}]}]})");

    SceneObject& north = *scene.Find("North");
    EXPECT_EQ(north.Components().size(), 1u);
    EXPECT_EQ(north.Get<Bell>()->volume, 7.0f);
    EXPECT_EQ(north.Child(0).Position(), (Vector3{5, 2, 0}));

    SceneObject& copy = SceneObject::Copy(north, {0, 0, 9}, Quaternion::Identity);
    Bell& bell = *copy.Get<Bell>();
    EXPECT_EQ(copy.Name(), "North(Clone)");
    EXPECT_EQ(bell.volume, 7.0f);
    EXPECT_EQ(bell.ringer, &copy);
    EXPECT_EQ(bell.next, copy.Child(0).Get<IBell>());

    const Ref<IBell> next = bell.next;
    copy.Destroy();
    EXPECT_TRUE(next);
    world.Run(0.1f);
    EXPECT_FALSE(next);
}

TEST_F(SceneTest, AnExceptionEndsOnlyItsOwnCallback)
{
    Scene& scene = LoadScene(R"({"objects": [{"name": "A", "components": ["TestBell"]},
                                             {"name": "B", "components": ["TestBell"]}]})");
    scene.Find("A")->Get<Bell>()->fails = true;
    world.RunFrame(0.01f);
    world.RunFrame(0.01f);
    EXPECT_EQ(scene.Find("B")->Get<Bell>()->rings, 2);
    ExpectError("A (TestBell) in Frame: cracked");
    ExpectError("cracked");
}

TEST_F(SceneTest, RoutinesWaitAndEndWithTheirObject)
{
    Scene& scene = LoadScene(R"({"objects": [{"name": "A", "components": ["TestBell"]}]})");
    Bell& bell = *scene.Find("A")->Get<Bell>();
    world.Run(0.1f);
    Bell::calls.clear();
    bell.StartRoutine(bell.RingLater());
    EXPECT_EQ(Bell::calls, SceneNames{"A waits"});
    world.Run(0.4f);
    EXPECT_EQ(Bell::calls.size(), 1u);
    world.Run(0.2f);
    EXPECT_EQ(Bell::calls, (SceneNames{"A waits", "A ding", "A dong", "A done"}));

    bell.StartRoutine(bell.RingLater());
    scene.Find("A")->SetActive(false);
    Bell::calls.clear();
    world.Run(1.0f);
    EXPECT_TRUE(Bell::calls.empty());

    scene.Find("A")->SetActive(true);
    bell.StartRoutine(bell.RingLater());
    scene.Find("A")->SetActive(false);
    scene.Find("A")->SetActive(true);
    Bell::calls.clear();
    world.Run(1.0f);
    EXPECT_TRUE(Bell::calls.empty()) << "what a thing did before its reset goes on";
}

TEST_F(SceneTest, ABrokenSceneTellsAllItsErrorsAndChangesNothing)
{
    LoadScene(R"({"objects": [{"name": "A"}]})");
    EXPECT_THROW(LoadScene(R"({"objects": [{"name": "B", "colour": 3, "components": [
                     {"class": "TestBell", "volume": "loud", "pitch": 1, "next": "Missing"}, "Gong"]}]})",
                           "Broken"),
                 DataError);
    ASSERT_EQ(errors.size(), 1u);
    for (const char* part :
         {"Scenes/Broken: B.colour: objects have no such field", "B.TestBell.volume: must be a number",
          "B.TestBell.pitch: there is no such field", "B.Gong: there is no such component class",
          "B.TestBell.next: there is no object 'Missing'"})
        EXPECT_NE(errors[0].find(part), std::string::npos) << part << " is not in\n" << errors[0];
    errors.clear();
    EXPECT_TRUE(Scenes::Find("Test"));
    EXPECT_FALSE(Scenes::Find("Broken"));
}

// Does in each callback what its test wants.
namespace
{
class Actor final : public Component
{
public:
    using Action = std::function<void(Actor&)>;
    Action created, started, switchedOn, switchedOff, frame, step, lateFrame, paused;

    void Created() override { Do("created", created); }
    void Started() override { Do("started", started); }
    void SwitchedOn() override { Do("on", switchedOn); }
    void SwitchedOff() override { Do("off", switchedOff); }
    void Frame() override { Do("frame", frame); }
    void PhysicsStep() override { Do("step", step); }
    void LateFrame() override { Do("late", lateFrame); }
    void ApplicationPaused(bool) override { Do("paused", paused); }

    Routine Fail()
    {
        co_await Wait::NextFrame();
        throw std::runtime_error("broken");
    }
    Routine Recover()
    {
        try
        {
            co_await Fail();
        }
        catch (const std::runtime_error& error)
        {
            Bell::calls.push_back(error.what());
        }
    }
    Routine StepThenFrame()
    {
        co_await Wait::NextPhysicsStep();
        Bell::calls.push_back(std::to_string(Time::FrameCount()));
        co_await Wait::NextFrame();
        Bell::calls.push_back(std::to_string(Time::FrameCount()));
    }
    void Ring() { Do("ring", {}); }

private:
    void Do(const char* name, const Action& action)
    {
        Bell::calls.push_back(Object().Name() + " " + name);
        if (action)
            action(*this);
    }
};
const ComponentClass<Actor> actorClass{"TestActor"};
}

TEST_F(SceneTest, AFrameHasItsOrder)
{
    Actor& actor = SceneObject::Create("A").Add<Actor>();
    actor.frame = [](Actor&)
    {
        if (!Scenes::FindObject("B"))
            SceneObject::Create("B").Add<Actor>();
    };
    Bell::calls.clear();
    world.RunFrame(0.04f);
    EXPECT_EQ(Bell::calls, (SceneNames{"A started", "A step", "A step", "A frame", "B created", "B on", "B started",
                                       "A late", "B late"}));

    Time::SetScale(0.0f);
    Bell::calls.clear();
    world.RunFrame(0.04f);
    EXPECT_EQ(Bell::calls, (SceneNames{"A frame", "B frame", "A late", "B late"}));
    EXPECT_EQ(Time::Delta(), 0.0f);
    EXPECT_EQ(Time::UnscaledDelta(), 0.04f);
}

TEST_F(SceneTest, NoClockCountsTheTimeAway)
{
    World::SetApplicationPaused(true);
    world.RunFrame(60.0f);
    EXPECT_EQ(Time::UnscaledNow(), 0.0);
    World::SetApplicationPaused(false);
    world.RunFrame(60.0f);
    EXPECT_LT(Time::UnscaledNow(), 0.5);
    EXPECT_EQ(Time::Now(), Time::UnscaledNow());
}

TEST_F(SceneTest, APauseMayRemoveWhoWouldHearOfItNext)
{
    Actor& first = SceneObject::Create("A").Add<Actor>();
    SceneObject& second = SceneObject::Create("B");
    second.Add<Actor>();
    first.paused = [&](Actor&) { second.DestroyNow(); };
    Bell::calls.clear();
    World::SetApplicationPaused(true);
    EXPECT_EQ(Bell::calls, (SceneNames{"A paused", "B off"}));
}

TEST_F(SceneTest, CallbacksMayChangeTheirOwnObject)
{
    Actor& actor = SceneObject::Create("A").Add<Actor>();
    SceneObject& other = SceneObject::Create("B");
    other.Add<Actor>();
    actor.frame = [&](Actor& self)
    {
        self.Object().SetActive(false);
        self.Object().SetParent(&other);
        other.Destroy();
        SceneObject::Create("C").Add<Actor>();
    };
    Bell::calls.clear();
    world.RunFrame(0.0f);
    EXPECT_EQ(Bell::calls, (SceneNames{"A started", "B started", "A frame", "A off", "C created", "C on", "B frame",
                                       "C started", "B late", "C late", "B off"}));
    EXPECT_FALSE(Scenes::FindObject("B"));

    // What switches itself off while it is switched on ends off, with each told once.
    Bell::calls.clear();
    SceneObject& shy = SceneObject::Create("D");
    shy.SetActive(false);
    shy.Add<Actor>().switchedOn = [](Actor& self) { self.Object().SetActive(false); };
    shy.SetActive(true);
    EXPECT_EQ(Bell::calls, (SceneNames{"D created", "D on", "D off"}));
}

TEST_F(SceneTest, HeldScenesGetNoCallbacks)
{
    Scene& scene = LoadScene(R"({"objects": [{"name": "A", "components": ["TestActor"]}]})");
    scene.HoldCallbacks(true);
    SceneObject& kept = SceneObject::Create("B");
    kept.Add<Actor>();
    Bell::calls.clear();
    world.RunFrame(0.02f);
    EXPECT_TRUE(Bell::calls.empty()) << Bell::calls[0];

    Scenes::Keep(kept); // into a scene that is not held
    EXPECT_EQ(Bell::calls, (SceneNames{"B created", "B on"}));
    scene.HoldCallbacks(false);
    Bell::calls.clear();
    world.RunFrame(0.0f);
    EXPECT_EQ(Bell::calls, (SceneNames{"B started", "A started", "B frame", "A frame", "B late", "A late"}));
}

TEST_F(SceneTest, DelayedCallsOutliveSwitchingOffButNotTheirObject)
{
    SceneObject& a = SceneObject::Create("A");
    SceneObject& b = SceneObject::Create("B");
    a.Add<Actor>().CallLater(0.0f, &Actor::Ring);
    b.Add<Actor>().CallLater(0.0f, &Actor::Ring);
    a.Get<Actor>()->CallLater(0.5f, &Actor::Ring);
    a.Get<Actor>()->CallLaterUnscaled(0.2f, &Actor::Ring);
    a.SetActive(false);
    b.DestroyNow();
    Time::SetScale(0.0f);
    Bell::calls.clear();
    world.RunFrame(0.1f);
    EXPECT_EQ(Bell::calls, (SceneNames{"A ring"}))
        << "a delay of 0 comes in the next frame, also when time stands still";
    world.RunFrame(0.15f);
    EXPECT_EQ(Bell::calls.size(), 2u);
    world.RunFrame(1.0f);
    EXPECT_EQ(Bell::calls.size(), 2u);
    Time::SetScale(1.0f);
    world.Run(0.6f);
    EXPECT_EQ(Bell::calls.size(), 3u);
}

TEST_F(SceneTest, ARoutineCatchesTheFailureOfOneItWaitsFor)
{
    Actor& actor = SceneObject::Create("A").Add<Actor>();
    Bell::calls.clear();
    actor.Object().SetActive(true);
    actor.SetEnabled(false);
    Bell::calls.clear();
    actor.StartRoutine(actor.Recover());
    actor.StartRoutine(actor.Fail());
    world.RunFrame(0.0f);
    EXPECT_EQ(Bell::calls, SceneNames{"broken"});
    ExpectError("A (TestActor) in a routine: broken");

    Bell::calls.clear();
    actor.StartRoutine(actor.StepThenFrame());
    world.RunFrame(0.02f);
    world.RunFrame(0.0f);
    ASSERT_EQ(Bell::calls.size(), 2u);
    EXPECT_NE(Bell::calls[0], Bell::calls[1]) << "the next frame is not this one";
}

TEST_F(SceneTest, FramesAllocateNothing)
{
    for (int i = 0; i < 20; ++i)
    {
        SceneObject& object = SceneObject::Create("Bell");
        Bell& bell = object.Add<Bell>();
        bell.StartRoutine(bell.RingLater());
        object.SetActive(i % 2 == 0);
    }
    world.Run(0.2f);
    const AllocationCount allocations;
    for (int i = 0; i < 10; ++i)
    {
        Scenes::FindObject("Bell")->SetPosition({static_cast<float>(i), 0, 0});
        world.RunFrame(0.02f);
    }
    EXPECT_EQ(allocations.Get(), 0);
}

TEST_F(SceneTest, ScenesChangeInOrder)
{
    static SceneNames* calls;
    calls = &Bell::calls;
    Scenes::OnLoaded.Add(+[](Scene& scene, SceneLoadMode) { calls->push_back("loaded " + scene.Name()); });
    Scenes::OnUnloaded.Add(+[](Scene& scene) { calls->push_back("unloaded " + scene.Name()); });
    const char* text = R"({"objects": [{"name": "%", "components": ["TestBell"]}]})";
    const auto load = [&](std::string name, SceneLoadMode mode)
    {
        std::string content = text;
        content.replace(content.find('%'), 1, name);
        ContentFiles::Define("Scenes/" + name, content);
        Scenes::Load(name, mode);
    };
    load("X", SceneLoadMode::Single);
    load("Y", SceneLoadMode::Additive);
    world.RunFrame(0.0f);
    EXPECT_EQ(Bell::calls, (SceneNames{"X created", "X on", "loaded X", "Y created", "Y on", "loaded Y"}));

    const Ref<SceneObject> x = Scenes::FindObject("X");
    Scenes::Keep(*Scenes::FindObject("Y"));
    Bell::calls.clear();
    load("Z", SceneLoadMode::Single);
    EXPECT_TRUE(Scenes::Find("X"));
    world.RunFrame(0.0f);
    EXPECT_EQ(Bell::calls, (SceneNames{"X started", "Y started", "X off", "unloaded X", "unloaded Y", "Z created",
                                       "Z on", "loaded Z"}));
    EXPECT_FALSE(x);
    EXPECT_EQ(Scenes::Loaded().size(), 1u);
    EXPECT_TRUE(Scenes::FindObject("Y")) << "it outlives its scene";

    Scenes::Unload("Z");
    world.RunFrame(0.0f);
    EXPECT_TRUE(Scenes::Find("Z")) << "the only scene stays";
}

TEST_F(SceneTest, PosesFollowTheTree)
{
    SceneObject& root = SceneObject::Create("Root");
    SceneObject& child = SceneObject::Create("Child", &root);
    root.SetPose({10, 0, 0}, Quaternion::Euler(0, 90, 0));
    root.SetLocalScale({2, 2, 2});
    child.SetLocalPosition({0, 0, 1});
    EXPECT_EQ(child.Position(), (Vector3{12, 0, 0}));
    EXPECT_EQ(root.ToLocalPoint({12, 0, 0}), Vector3::Forward);
    EXPECT_EQ(root.ToLocalDirection(Vector3::Right), Vector3::Forward) << "directions have no scale";

    child.SetParent(nullptr);
    EXPECT_EQ(child.Position(), (Vector3{12, 0, 0}));
    EXPECT_EQ(child.WorldScale(), Vector3::One * 2.0f);
    EXPECT_EQ(child.Rotation(), root.Rotation());
    child.SetParent(&root, false);
    EXPECT_EQ(child.Position(), (Vector3{10, 0, -24}));
    EXPECT_THROW(root.SetParent(&child), std::invalid_argument);

    const Quaternion before = child.Rotation();
    child.SetForward(Vector3::Zero);
    EXPECT_EQ(child.Rotation(), before);
    child.SetForward(Vector3::Up);
    EXPECT_EQ(child.Forward(), Vector3::Up);
}

TEST(SignalTest, RemovesTheLatestSubscription)
{
    static std::string heard;
    Signal<> signal;
    void (*const listeners[])() = {[] { heard += "a"; }, [] { heard += "b"; }};
    for (const int number : {0, 1, 0})
        signal.Add(listeners[number]);
    signal.Remove(listeners[0]);
    signal.Raise();
    EXPECT_EQ(heard, "ab");
}
