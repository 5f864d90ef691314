#include "Bindero/Core/PrototypeBeans.h"

#include "Bindero/Core/Inject.h"
#include "Bindero/Core/Mocks.h"
#include "Bindero/Core/SceneContext.h"
#include "Engine/Data/Templates.h"
#include "Engine/Device/Application.h"
#include "Engine/Testing/WorldTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
std::vector<std::string> logged;

class IHarbour : public virtual IBean
{
};
class Harbour final : public Component, public IHarbour
{
};
const ComponentClass<Harbour> harbourClass{"TestHarbour", Singleton};

class IShip : public virtual IBean
{
};

// Goes with others of its kind: each finds the ship that leads it.
class Ship final : public Component, public IShip, public IPostResolved, public IPreReturned, public IKnowALoss
{
public:
    void Created() override { logged.push_back(harbour ? "created" : "created without a harbour"); }
    void PostResolved() override { logged.push_back("started"); }
    void PreReturned() override { logged.push_back(name + " comes back"); }
    void KnowALoss(SceneObject&, IBean& bean) override
    {
        logged.push_back(name + " misses " + dynamic_cast<Ship&>(bean).name);
    }

    std::string name;
    Inject<BinderoContext> context;
    Inject<IHarbour> harbour;
    InjectAll<IShip> ships;
};
const ComponentClass<Ship> shipClass{"TestShip"};

class ILighthouse : public virtual IBean
{
public:
    virtual int Lamps() const = 0;
};
class DarkLighthouse final : public ILighthouse
{
public:
    int Lamps() const override { return 0; }
};
const MockClass<ILighthouse, DarkLighthouse> mockClass;

class PrototypeBeansTest : public WorldTest
{
public:
    PrototypeBeansTest()
    {
        ContentFiles::Define("Ship", R"({"name": "Ship", "components": ["TestShip"]})");
        LoadScene(R"({"objects": [{"name": "Context", "components": [{"class": "SceneContext",
            "prototypeBeanTemplates": ["/Ship"]}]}, {"name": "Harbour", "components": ["TestHarbour"]}]})");
        logged.clear();
    }

    Ship* Take(const char* name, const Ship* master = nullptr)
    {
        Ship* ship = Ships().CreatePrototype<Ship>({.master = master ? &master->Object() : nullptr});
        if (ship)
            ship->name = name;
        return ship;
    }
    void ReturnAgain(SceneObject& ship, IBean&)
    {
        logged.push_back("told");
        Ships().ReturnBean(&ship);
    }
    bool Return(Ship* ship) { return Ships().ReturnBean(&ship->Object()); }
    PrototypeBeans& Ships() { return SceneContext::Instance().Prototypes(); }
};
}

TEST_F(PrototypeBeansTest, ACopyFindsItsOwnBeansThenThoseOfItsMasters)
{
    Ship* flagship = Take("Flagship");
    EXPECT_THAT(logged, ElementsAre("started", "created"));
    Ship* escort = Take("Escort", flagship);
    Ship* boat = Take("Boat", escort);
    EXPECT_THAT(std::vector(boat->ships.begin(), boat->ships.end()), ElementsAre(boat, escort, flagship));

    BinderoContext& context = SceneContext::Instance();
    const SceneObject* own = context.GetOwnSceneObject(*boat);
    EXPECT_EQ(own, &boat->Object());
    EXPECT_EQ(&context.GetBean<IShip>(own), boat);
    EXPECT_EQ(&context.GetBean<IHarbour>(own), boat->harbour);
    EXPECT_FALSE(context.FindBean<IShip>());
    EXPECT_THAT(Ships().FarBeans<Ship>(escort), ElementsAre(flagship, escort, boat, escort));
    EXPECT_EQ(Ships().TemplateOf(own)->Name(), "Ship");
}

TEST_F(PrototypeBeansTest, AReturnedMasterBringsItsCopiesBackAndTellsWhoWatches)
{
    Ship* flagship = Take("Flagship");
    Ship* first = Take("First", flagship);
    Take("Second", flagship);
    Ship* watcher = Take("Watcher");
    Ship* lost = Take("Lost");
    for (Ship* ship : {watcher, watcher, lost})
        Ships().MakeBeanKnowALoss(*ship, *flagship);
    Return(lost);
    logged.clear();

    EXPECT_TRUE(Return(flagship));
    EXPECT_THAT(logged,
                ElementsAre("Flagship comes back", "First comes back", "Second comes back", "Watcher misses Flagship"));
    EXPECT_FALSE(flagship->harbour);
    EXPECT_FALSE(flagship->Object().IsActive());
    EXPECT_FALSE(Return(flagship));
    EXPECT_FALSE(Return(first));
    EXPECT_TRUE(Take("Next")->harbour);
}

TEST_F(PrototypeBeansTest, ThePoolAndTheWatchedObjectMayBeNamed)
{
    ContentFiles::Define("Raft", R"({"name": "Raft", "components": ["TestShip"]})");
    PoolConfig& rafts = Ships().InitPoolingTemplate(Templates::Get("Raft"));
    Ship* raft = Ships().CreatePrototype<Ship>({}, rafts);
    EXPECT_EQ(Ships().TemplateOf(&raft->Object())->Name(), "Raft");

    Ship* owner = Take("Owner");
    Ships().MakeBeanKnowALoss(*Take("Watcher"), &raft->Object(), *owner);
    Return(raft);
    EXPECT_EQ(logged.back(), "Watcher misses Owner");
}

TEST_F(PrototypeBeansTest, APoolDoublesUpToItsLimit)
{
    PoolConfig& pool = Ships().InitPoolingTemplate(*Ships().TemplateOf(&Take("1")->Object()));
    std::vector<size_t> parked;
    for (int i = 2; i <= 100; ++i)
    {
        ASSERT_TRUE(Take("More"));
        if (i == 3 || i == 65)
            parked.push_back(pool.parked.size());
    }
    EXPECT_THAT(parked, ElementsAre(1, 35));
    EXPECT_FALSE(Take("Too many"));
}

TEST_F(PrototypeBeansTest, ADelayedReturnLeavesTheNextUserAlone)
{
    Ship* ship = Take("Old");
    EXPECT_TRUE(Ships().ReturnBeanWithDelay(&ship->Object(), 0.5f));
    Return(ship);
    EXPECT_EQ(Take("New"), ship);
    world.Run(1.0f);
    EXPECT_TRUE(ship->Object().IsActive());

    Ships().ReturnBeanWithDelay(&ship->Object(), 0.5f);
    world.Run(0.4f);
    EXPECT_TRUE(ship->Object().IsActive());
    world.Run(0.2f);
    EXPECT_FALSE(ship->Object().IsActive());
}

TEST_F(PrototypeBeansTest, TheDumpShowsWhoBelongsToWhom)
{
    Take("Boat", Take("Flagship"));
    const std::string text = SceneContext::Instance().DebugContext();
    EXPECT_THAT(
        text, testing::MatchesRegex(
                  "Singltones: \n(.|\n)*IHarbour: \n\t \tHarbour \\(TestHarbour\\) \\(id = [0-9]+\\),\n(.|\n)*"
                  "Prototypes: \n\tShip\\(Clone\\) \\(id = [0-9]+\\),: \n(.|\n)*\t \t[^\t]*IShip: \n\t \t \tShip(.|\n)*"
                  "Context tree: \n\tShip\\(Clone\\) \\(id = [0-9]+\\),\n\t\tShip\\(Clone\\) \\(id = [0-9]+\\),\n"));
}

TEST_F(PrototypeBeansTest, OnlyTestContextsAnswerWithSubstitutes)
{
    EXPECT_FALSE(SceneContext::Instance().FindBean<ILighthouse>());

    LoadScene(
        R"({"objects": [{"name": "Context", "components": [{"class": "SceneContext", "isTestContext": true}]}]})");
    BinderoContext& context = SceneContext::Instance();
    EXPECT_TRUE(context.IsTest());
    ILighthouse& lighthouse = context.GetBean<ILighthouse>();
    EXPECT_EQ(lighthouse.Lamps(), 0);
    EXPECT_EQ(&context.GetBean<ILighthouse>(), &lighthouse);
    if (Application::IsDevelopmentBuild()) // players' builds have no substitutes among others
    {
        EXPECT_THAT(context.GetBeans<ILighthouse>(), ElementsAre(&lighthouse));
    }
    Mocks::ClearMocks();
    EXPECT_TRUE(context.GetBeans<ILighthouse>().empty());
}

TEST_F(PrototypeBeansTest, AHandlerMayReturnTheSameCopy)
{
    Ship* ship = Take("Hasty");
    Ships().AddBeforeReturnEvent(&ship->Object(), {this, &PrototypeBeansTest::ReturnAgain}, *ship);
    logged.clear();
    EXPECT_TRUE(Return(ship));
    EXPECT_THAT(logged, ElementsAre("Hasty comes back", "told"));
    EXPECT_EQ(Take("Next"), ship);
    EXPECT_NE(Take("Another"), ship);
}

TEST_F(PrototypeBeansTest, ATemplateMayGoWithItsScene)
{
    SceneObject& source = SceneObject::Copy(*Ships().TemplateOf(&Take("First")->Object()));
    source.SetName("Raft");
    Ships().CreatePrototypeFromTemplate<Ship>(source);
    source.DestroyNow();
    EXPECT_TRUE(Take("Second"));
    EXPECT_THROW(Ships().CreatePrototype<Harbour>(), NoSuchBeanException);
}
