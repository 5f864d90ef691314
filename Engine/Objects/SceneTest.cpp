#include "Engine/Objects/Scene.h"

#include "Engine/Objects/Routine.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

namespace
{
class IBell
{
public:
    virtual ~IBell() = default;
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

using Names = std::vector<std::string>;
}

TEST_F(SceneTest, CallbacksComeInOrderOfTheTree)
{
    Scene& scene = LoadScene(R"({"objects": [
        {"name": "A", "components": ["TestBell"], "children": [
            {"name": "B", "active": false, "components": ["TestBell"]},
            {"name": "C", "components": ["TestBell"]}]},
        {"name": "D", "components": ["TestBell"]}]})");
    EXPECT_EQ(Bell::calls, (Names{"A created", "A on", "C created", "C on", "D created", "D on"}));

    Bell::calls.clear();
    world.Run(0.1f);
    EXPECT_EQ(Bell::calls, (Names{"A started", "C started", "D started"}));

    Bell::calls.clear();
    scene.Find("A/B")->SetActive(true);
    scene.Find("A")->SetActive(false);
    scene.Find("A")->SetActive(true);
    EXPECT_EQ(Bell::calls,
              (Names{"B created", "B on", "A off", "B off", "C off", "A on", "B on", "C on"}));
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
    EXPECT_EQ(Bell::calls, Names{"A waits"});
    world.Run(0.4f);
    EXPECT_EQ(Bell::calls.size(), 1u);
    world.Run(0.2f);
    EXPECT_EQ(Bell::calls, (Names{"A waits", "A ding", "A dong", "A done"}));

    bell.StartRoutine(bell.RingLater());
    scene.Find("A")->SetActive(false);
    Bell::calls.clear();
    world.Run(1.0f);
    EXPECT_TRUE(Bell::calls.empty());
}

TEST_F(SceneTest, ABrokenSceneTellsAllItsErrorsAndChangesNothing)
{
    LoadScene(R"({"objects": [{"name": "A"}]})");
    EXPECT_THROW(LoadScene(R"({"objects": [{"name": "B", "colour": 3, "components": [
                     {"class": "TestBell", "volume": "loud", "pitch": 1, "next": "Missing"}, "Gong"]}]})",
                           "Broken"),
                 DataError);
    ASSERT_EQ(errors.size(), 1u);
    for (const char* part : {"Scenes/Broken: B.colour: objects have no such field", "B.TestBell.volume: must be a number",
                             "B.TestBell.pitch: there is no such field", "B.Gong: there is no such component class",
                             "B.TestBell.next: there is no object 'Missing'"})
        EXPECT_NE(errors[0].find(part), std::string::npos) << part << " is not in\n" << errors[0];
    errors.clear();
    EXPECT_TRUE(Scenes::Find("Test"));
    EXPECT_FALSE(Scenes::Find("Broken"));
}
