/*
 * Loads small scenes written as JSON and checks which beans a context registers, injects and
 * starts, and in what order. Most test beans share a base whose PostResolved notes the object's
 * name in one list, which the tests compare with the order they expect. The base also counts
 * frames, so a count of zero shows that a scene is held back. The bean classes differ in being
 * singletons or not and in having a dependency list, injected fields or neither, which leads them
 * down different paths of the start.
 */
#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/Inject.h"
#include "Bindero/Core/SceneContext.h"

#include "Engine/Testing/WorldTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using ContextNames = std::vector<std::string>;

namespace
{
// Outlives a single test, so the fixture empties it before each one.
ContextNames startedBeans;

class IWheel // no bean by itself
{
public:
    virtual ~IWheel() = default;
    virtual std::string WheelName() const = 0;
};
class IEngine : public virtual IBean
{
};
class IRadio : public virtual IBean
{
};

class Part : public Component, public IPostResolved
{
public:
    void PostResolved() override { startedBeans.push_back(Object().Name()); }
    void Frame() override { ++frames; }
    int frames = 0;
};

// With neither a dependency list nor injected fields it is ready in the first pass. Part makes it
// a bean, which is enough to find it as IWheel too.
class Wheel final : public Part, public IWheel
{
public:
    std::string WheelName() const override { return Object().Name(); }
};
// Singleton makes a scene root that carries the class a root of beans, so that active objects
// below it are registered as well.
const ComponentClass<Wheel> wheelClass{"TestWheel", Singleton};

// Waits for its injected fields.
class Car : public Part
{
public:
    // Tells whether injection came before the object woke up.
    void Created() override { hadContextAtCreation = context != nullptr; }

    Inject<BinderoContext> context;
    Inject<IWheel> wheel;
    InjectAll<IWheel> wheels;
    bool hadContextAtCreation = false;
};
const ComponentClass<Car> carClass{"TestCar", Singleton};

// Inherits what makes a car wait, but not that it makes its object a root of beans.
class Van final : public Car
{
};
// Without Singleton, a van is a bean only below a marked root, in a preset or in a template.
const ComponentClass<Van> vanClass{"TestVan"};

class Engine : public Part, public IEngine
{
public:
    using PostResolveDependency = Types<IRadio>;
};
const ComponentClass<Engine> engineClass{"TestEngine", Singleton};

// Inherits the list of Engine, so it waits for a radio as well.
class BigEngine final : public Engine
{
};
const ComponentClass<BigEngine> bigEngineClass{"TestBigEngine", Singleton};

class Radio final : public Part, public IRadio
{
public:
    using PostResolveDependency = Types<>;
    // Without the empty list above, this field would make radio and engine wait for each other.
    Inject<IEngine> engine;
};
const ComponentClass<Radio> radioClass{"TestRadio", Singleton};

// Closes a ring with Engine: each names the other's interface in its list.
class LoopingRadio final : public Part, public IRadio
{
public:
    using PostResolveDependency = Types<IEngine>;
};
const ComponentClass<LoopingRadio> loopingRadioClass{"TestLoopingRadio", Singleton};

class IHen : public virtual IBean
{
};
class IEgg : public virtual IBean
{
};
// Hen and Egg form a ring through their fields alone, without lists. That ends in a warning, while
// a ring of lists ends in an exception.
class Hen final : public Part, public IHen
{
    Inject<IEgg> egg;
};
const ComponentClass<Hen> henClass{"TestHen", Singleton};
class Egg final : public Part, public IEgg
{
    Inject<IHen> hen;
};
const ComponentClass<Egg> eggClass{"TestEgg", Singleton};

// Notes the order in which it is woken and started.
class Alarm final : public Component, public IPostResolved
{
public:
    void Created() override { startedBeans.push_back(context ? "created" : "created without a context"); }
    void PostResolved() override
    {
        startedBeans.push_back("started");
        // A new root made during the start, by which a test sees whether such objects outlive the
        // scene.
        SceneObject::Create("Siren");
    }

    Inject<BinderoContext> context;
};
const ComponentClass<Alarm> alarmClass{"TestAlarm", Singleton};

// Members where a context can't fill them.
class Trunk final : public Component, public IBean
{
    // Lives on the heap, so its field lies outside the memory of the component and can't be
    // reached by an offset from it.
    struct Spare
    {
        Inject<BinderoContext> context;
    };
    std::unique_ptr<Spare> spare = std::make_unique<Spare>();
};
const ComponentClass<Trunk> trunkClass{"TestTrunk"};
class Sticker final : public Component
{
    Inject<BinderoContext> context;
};
const ComponentClass<Sticker> stickerClass{"TestSticker"};

class ContextTest : public WorldTest
{
protected:
    ContextTest() { startedBeans.clear(); }

    // A scene of roots with one component each; "-" before the name makes one inactive.
    Scene& LoadBeans(const std::string& context, std::vector<std::pair<std::string, std::string>> roots,
                     const std::string& name = "Test")
    {
        std::string text = R"({"objects": [{"name": "Context", "components": [)" + context + "]}";
        for (const auto& [object, component] : roots)
            text += R"(, {"name": ")" + object + R"(", "components": [")" + component + R"("]})";
        return LoadScene(text + "]}", name);
    }

    // Spliced into the JSON as it is, so the quotes belong to the value. A test can pass an object
    // with fields instead.
    const std::string global = R"("GlobalContext")";
    const std::string local = R"("SceneContext")";
};
}

TEST_F(ContextTest, BeansAreFoundByClassAndByEveryInterface)
{
    Scene& scene = LoadBeans(local, {{"Left", "TestWheel"}, {"Right", "TestWheel"}, {"Car", "TestCar"}});
    BinderoContext& context = SceneContext::Instance();
    // Left comes before Right in the scene and so is registered first; it is the one that single
    // lookups and single fields get.
    Wheel* left = scene.Find("Left")->Get<Wheel>();
    Car& car = context.GetBean<Car>();
    EXPECT_EQ(&context.GetBean<IWheel>(), left);
    EXPECT_EQ(&context.GetBean<Wheel>(), left);
    EXPECT_EQ(car.wheel, left);
    EXPECT_EQ(car.wheels.Size(), 2);
    EXPECT_EQ(car.context, &context);
    EXPECT_TRUE(car.hadContextAtCreation);
    // For a missing type FindBean gives null and GetBeans an empty list; only GetBean throws.
    EXPECT_FALSE(context.FindBean<IRadio>());
    EXPECT_TRUE(context.GetBeans<IRadio>().empty());
    try
    {
        context.GetBean<Egg>();
        FAIL();
    }
    catch (const NoSuchBeanException& error)
    {
        EXPECT_NE(std::string(error.what()).find("Couldn't resolve bean by type: "), std::string::npos);
        EXPECT_NE(std::string(error.what()).find("Egg"), std::string::npos);
    }
}

TEST_F(ContextTest, OnlyMarkedRootsAndPresetsBringBeans)
{
    ContentFiles::Define("Trailer", R"({"name": "Trailer", "components": ["TestVan"]})");
    Scene& scene = LoadScene(R"({"objects": [
        {"name": "Context", "components": [{"class": "SceneContext",
            "singletonBeanPresetObjects": ["Preset", "Preset"], "singletonBeanTemplates": ["/Trailer"]}]},
        {"name": "Marked", "components": ["TestWheel"], "children": [
            {"name": "Child", "components": ["TestVan"]}, {"name": "Off", "active": false, "components": ["TestVan"]}]},
        {"name": "Sleeping", "active": false, "components": ["TestWheel"]},
        {"name": "Unmarked", "components": ["TestVan"]},
        {"name": "Preset", "active": false, "components": ["TestVan"], "children": [
            {"name": "PresetOff", "active": false, "components": ["TestVan"]}]}]})");
    ContextNames names;
    for (Van* van : SceneContext::Instance().GetBeans<Van>())
        names.push_back(van->Object().Name());
    // Naming the preset twice registers its beans twice. An inactive child counts inside a preset,
    // but not below a marked root, so Off is missing.
    EXPECT_THAT(names, ElementsAre("Preset", "PresetOff", "Preset", "PresetOff", "Trailer(Clone)", "Child"));
    // The wheel waits for nothing and starts first; the vans need an IWheel and follow in the
    // order of registration. Registered twice, the preset's beans still start just once.
    EXPECT_THAT(startedBeans, ElementsAre("Marked", "Preset", "PresetOff", "Trailer(Clone)", "Child"));
    EXPECT_EQ(SceneContext::Instance().GetBeans<Wheel>().size(), 1u);
    EXPECT_TRUE(scene.Find("Sleeping")->IsActive());
    EXPECT_TRUE(scene.Find("Preset")->IsActive());
    EXPECT_FALSE(scene.Find("Marked/Off")->IsActive());
}

TEST_F(ContextTest, BeansStartAfterWhatTheyDependOn)
{
    // Wheels depend on nothing. The radio's empty list frees it of the engine that it injects, but it still comes in
    // the second round; in each round beans with a list come before the others.
    LoadBeans(local,
              {{"Car", "TestCar"}, {"BigEngine", "TestBigEngine"}, {"Radio", "TestRadio"}, {"Wheel", "TestWheel"}});
    // Pass one starts Wheel, which strikes IWheel from Car. Pass two starts Radio and Car, which
    // strikes IRadio from BigEngine and leaves it for pass three.
    EXPECT_THAT(startedBeans, ElementsAre("Wheel", "Radio", "Car", "BigEngine"));
}

TEST_F(ContextTest, ARingOfDependenciesIsReportedAndTheSceneWaits)
{
    Scene& scene = LoadBeans(local, {{"A", "TestEngine"}, {"B", "TestLoopingRadio"}, {"C", "TestWheel"}});
    // Only the beans left waiting are named, in the order of the scene. The comma before the
    // bracket follows each name, the last one too.
    ExpectError("Can not post resolve beans: [A (TestEngine), B (TestLoopingRadio), ].\nDependencies loop found.");
    EXPECT_THAT(startedBeans, ElementsAre("C"));
    world.Run(0.1f);
    // The failed start keeps the whole scene from running, not just the beans of the ring.
    EXPECT_EQ(scene.Find("A")->Get<Part>()->frames, 0);
}

TEST_F(ContextTest, BeansThatOnlyInjectEachOtherAreNeverStarted)
{
    LoadBeans(local, {{"Hen", "TestHen"}, {"Egg", "TestEgg"}, {"Wheel", "TestWheel"}});
    EXPECT_THAT(startedBeans, ElementsAre("Wheel"));
    // No exception here: the two are left out with a warning, and the wheel starts as usual.
    EXPECT_THAT(lines, testing::Contains(testing::HasSubstr("Hen (TestHen) is never post-resolved")));
}

TEST_F(ContextTest, AMissingBeanEndsTheStart)
{
    Scene& scene = LoadBeans(local, {{"Car", "TestCar"}});
    ExpectError("IWheel, which Car (TestCar) needs");
    // Injection of all beans comes before the first start, so a missing one leaves the list empty.
    EXPECT_TRUE(startedBeans.empty());
    world.Run(0.1f);
    EXPECT_EQ(scene.Find("Car")->Get<Car>()->frames, 0);
}

TEST_F(ContextTest, GlobalBeansOutliveScenesAndStandBehindTheirBeans)
{
    LoadBeans(global, {{"GlobalWheel", "TestWheel"}, {"GlobalCar", "TestCar"}}, "Menu");
    Car& globalCar = GlobalContext::Instance().GetBean<Car>();
    EXPECT_TRUE(globalCar.hadContextAtCreation);

    // Drops the names that the global beans have just added.
    startedBeans.clear();
    LoadBeans(local,
              {{"Radio", "TestRadio"}, {"BigEngine", "TestBigEngine"}, {"Car", "TestCar"}, {"Wheel", "TestWheel"}},
              "Mission");
    // The global context has a car already, so that this one depends on nothing.
    EXPECT_THAT(startedBeans, ElementsAre("Car", "Wheel", "Radio", "BigEngine"));

    BinderoContext& context = SceneContext::Instance();
    EXPECT_EQ(context.GetBean<IWheel>().WheelName(), "Wheel");
    // The scene's own wheel takes place 0, so the global one is at 1.
    EXPECT_EQ(context.GetBeans<IWheel>().at(1)->WheelName(), "GlobalWheel");
    EXPECT_EQ(&context.GetBean<BinderoContext>(), &context);
    EXPECT_EQ(globalCar.context, &GlobalContext::Instance());
    // Global beans don't see those of a scene, so the second wheel is not added.
    EXPECT_EQ(globalCar.wheels.Size(), 1);

    GlobalContext* first = &GlobalContext::Instance();
    // Loading the menu again creates a second GlobalContext, which finds the first one, holds back
    // its own scene and destroys its object.
    Scene& menu = LoadBeans(global, {{"GlobalWheel", "TestWheel"}}, "Menu");
    world.RunFrame(0.01f);
    EXPECT_EQ(&GlobalContext::Instance(), first);
    EXPECT_FALSE(menu.Find("Context"));
    // Nobody injects this second wheel, so it must not run.
    EXPECT_EQ(menu.Find("GlobalWheel")->Get<Part>()->frames, 0);
    EXPECT_FALSE(SceneContext::Exists());
    EXPECT_GT(globalCar.frames, 0);
}

TEST_F(ContextTest, ASceneStartedAloneWaitsForTheGlobalScene)
{
    ContentFiles::Define("Scenes/Menu", R"({"objects": [{"name": "Context", "components": ["GlobalContext"]},
        {"name": "GlobalWheel", "components": ["TestWheel"]}, {"name": "Menu", "components": ["TestVan"]}]})");
    Scene& scene = LoadBeans(R"({"class": "SceneContext", "globalContextSceneName": "Menu"})", {{"Car", "TestCar"}});
    Car& car = *scene.Find("Car")->Get<Car>();
    EXPECT_TRUE(SceneContext::Exists());
    // The context exists already, but its beans stay empty until the global scene is there.
    EXPECT_FALSE(car.wheel);
    world.RunFrame(0.01f);
    // The first frame brings the global wheel and injects the car; the car's own frames begin with
    // the next one.
    EXPECT_EQ(car.frames, 0);
    EXPECT_EQ(car.wheel->WheelName(), "GlobalWheel");
    EXPECT_TRUE(car.hadContextAtCreation);
    world.RunFrame(0.01f);
    EXPECT_EQ(car.frames, 1);
    EXPECT_EQ(Scenes::Find("Menu")->Find("Menu")->Get<Van>()->frames, 1);
}

TEST_F(ContextTest, ThereIsOneContextAScene)
{
    // Neither context exists before a scene with one is loaded.
    EXPECT_THROW(GlobalContext::Instance(), NotInitializedException);
    EXPECT_THROW(SceneContext::Instance(), BinderoException);
    LoadBeans(local, {{"Second", "SceneContext"}});
    ExpectError("Bindero Context duplication");
}

TEST_F(ContextTest, InjectedFieldsThatNobodyCanFillAreRefused)
{
    SceneObject& object = SceneObject::Create("Van");
    const std::pair<const char*, const char*> cases[] = {
        {"TestTrunk", "Trunk: the injected BinderoContext lies outside"},
        {"TestSticker", "BinderoContext, but is no IBean"}};
    for (const auto& [name, message] : cases)
        try
        {
            object.Add(*ComponentClassInfo::Find(name));
            ADD_FAILURE() << name;
        }
        catch (const std::logic_error& error)
        {
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
    // Added by hand, the car has an empty field. Reading it gives null, but calling through it
    // throws.
    EXPECT_THROW(object.Add<Car>().wheel->WheelName(), std::logic_error) << "it was never started";
}

TEST_F(ContextTest, WhatGlobalBeansMakeAtTheirStartLivesAsLongAsTheyDo)
{
    LoadBeans(global, {{"Alarm", "TestAlarm"}}, "Menu");
    LoadScene(R"({"objects": []})", "Mission");
    // Loading Mission replaces Menu. Siren survives because the global context also keeps the
    // roots that appeared while its beans started.
    EXPECT_TRUE(Scenes::FindObject("Siren"));
}

TEST_F(ContextTest, BeansOfTemplatesWakeUpInjected)
{
    ContentFiles::Define("Alarm", R"({"name": "Alarm", "components": ["TestAlarm"]})");
    LoadBeans(R"({"class": "SceneContext", "singletonBeanTemplates": ["/Alarm"]})", {});
    // The copy is injected and started before it wakes up, hence this order, and its context is
    // set by then.
    EXPECT_THAT(startedBeans, ElementsAre("started", "created"));
}

TEST_F(ContextTest, NothingOfASceneWithASecondContextRuns)
{
    LoadBeans(local, {}, "Mission");
    ContentFiles::Define("Scenes/Twin", R"({"objects": [{"name": "Context", "components": ["SceneContext"]},
        {"name": "TwinAlarm", "components": ["TestAlarm"]}]})");
    // Additive loading leaves Mission and its context in place, so the context of Twin is the
    // second.
    Scenes::Load("Twin", SceneLoadMode::Additive);
    world.Run(0.1f);
    ExpectError("Bindero Context duplication");
    // The alarm would note its creation too, so an empty list means that it was not even woken.
    EXPECT_TRUE(startedBeans.empty());
}
