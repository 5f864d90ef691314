#include "Common/Pool/PoolManager.h"

#include "Engine/Data/Templates.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

namespace
{
class Shell final : public Component, public IInitable
{
public:
    void Init() override { calls += Object().IsActiveInHierarchy() ? "init " : "early "; }
    void DeInit() override { calls += Object().IsActiveInHierarchy() ? "late " : "deinit "; }

    std::string calls;
};
const ComponentClass<Shell> shellClass{"TestShell"};

class PoolManagerTest : public WorldTest
{
public:
    static const SceneObject& Template(const std::string& name, const std::string& components = "")
    {
        ContentFiles::Define("Templates/" + name, R"({"name": ")" + name + R"(", "components": [)" + components + "]}");
        return Templates::Get("Templates/" + name);
    }

    int CopiesLying() const { return pool.Object().Find("Shell_Pool")->ChildCount(); }

    void Note(SceneObject&) { notes += "note "; }
    void Fail(SceneObject&) { throw std::runtime_error("cracked"); }

    PoolManager& pool = SceneObject::Create("Pool").Add<PoolManager>();
    const SceneObject& shell = Template("Shell", R"({"class": "TestShell"})");
    std::string notes;
};
}

TEST_F(PoolManagerTest, LendsACopyAndTakesItBack)
{
    const Quaternion turned = Quaternion::Euler(0.0f, 90.0f, 0.0f);
    Shell& copy = pool.GetFromPool(*shell.Get<Shell>(), {1.0f, 2.0f, 3.0f}, turned);
    EXPECT_EQ(copy.Object().Position(), Vector3(1.0f, 2.0f, 3.0f));
    EXPECT_EQ(copy.Object().Rotation(), turned);
    EXPECT_EQ(copy.Object().Parent(), nullptr);
    EXPECT_EQ(pool.TemplateOf(&copy.Object()), &shell);

    EXPECT_TRUE(pool.ReturnToPool(&copy));
    EXPECT_EQ(copy.calls, "init deinit ");
    EXPECT_EQ(pool.TemplateOf(&copy.Object()), nullptr);
    EXPECT_TRUE(pool.ReturnToPool(&copy)); // lies in its pool
    EXPECT_FALSE(pool.ReturnToPool(&SceneObject::Create("Stranger")));
    EXPECT_FALSE(pool.ReturnToPool(static_cast<SceneObject*>(nullptr)));

    EXPECT_EQ(&pool.GetFromPool(shell), &copy.Object()); // the last one back goes first
}

TEST_F(PoolManagerTest, FillsUpWhatRanEmptyOneAtATime)
{
    pool.GetFromPool(shell);
    world.Run(2.5f);
    EXPECT_EQ(CopiesLying(), 1); // it never ran empty

    pool.GetFromPool(shell);
    world.Run(1.0f);
    EXPECT_LT(CopiesLying(), 3);
    world.Run(1.0f);
    EXPECT_EQ(CopiesLying(), 3);
}

TEST_F(PoolManagerTest, HasAnEndButForgetsDestroyedCopies)
{
    std::vector<SceneObject*> taken;
    for (int i = 0; i < PoolManager::MaximumCount; ++i)
        taken.push_back(&pool.GetFromPool(shell));
    EXPECT_THROW(pool.GetFromPool(shell), std::runtime_error);

    taken[50]->DestroyNow();
    pool.GetFromPool(shell);
    EXPECT_THROW(pool.GetFromPool(shell), std::runtime_error);

    // Nothing can be added to it now, but others still are.
    const SceneObject& rock = Template("Rock");
    pool.GetFromPool(rock);
    pool.GetFromPool(rock);
    world.Run(3.0f);
    EXPECT_EQ(pool.Object().Find("Rock_Pool")->ChildCount(), 3);
}

TEST_F(PoolManagerTest, EndsOnlyTheUseThatADelayedReturnWasFor)
{
    SceneObject& copy = pool.GetFromPool(shell);
    EXPECT_TRUE(pool.ReturnToPoolWithDelay(&copy, 0.5f));
    pool.ReturnToPool(&copy);
    EXPECT_FALSE(pool.ReturnToPoolWithDelay(&copy, 0.5f));
    ASSERT_EQ(&pool.GetFromPool(shell), &copy);
    world.Run(1.0f);
    EXPECT_TRUE(copy.IsActive());

    pool.ReturnToPoolWithDelay(&copy, 0.5f);
    Time::SetScale(0.0f);
    world.Run(1.0f);
    EXPECT_TRUE(copy.IsActive());
    Time::SetScale(1.0f);
    world.Run(1.0f);
    EXPECT_FALSE(copy.IsActive());
}

TEST_F(PoolManagerTest, RunsEventsBeforeTheReturnOnceAndPastFailures)
{
    SceneObject& copy = pool.GetFromPool(shell);
    pool.AddBeforeReturnEvent(&copy, {this, &PoolManagerTest::Note});
    pool.AddBeforeReturnEvent(&copy, {this, &PoolManagerTest::Fail});
    pool.AddBeforeReturnEvent(&copy, {this, &PoolManagerTest::Note});
    pool.ReturnToPool(&copy);
    ExpectError("cracked");
    EXPECT_EQ(notes, "note ");

    pool.GetFromPool(shell);
    pool.ReturnToPool(&copy);
    EXPECT_EQ(notes, "note ");
    EXPECT_FALSE(pool.AddBeforeReturnEvent(&copy, {this, &PoolManagerTest::Note}));
}

TEST_F(PoolManagerTest, RefusesCopiesAsTemplates)
{
    EXPECT_THROW(pool.GetFromPool(pool.GetFromPool(shell)), std::runtime_error);
}

TEST_F(PoolManagerTest, ANewTemplateOfTheSameNameTakesOver)
{
    SceneObject& first = SceneObject::Create("Lamp");
    SceneObject& used = pool.GetFromPool(first);
    first.DestroyNow();
    SceneObject& second = SceneObject::Create("Lamp");
    second.Add<Shell>();
    pool.ReturnToPool(&used);
    for (int i = 0; i < 5; ++i)
        EXPECT_TRUE(pool.GetFromPool(second).Get<Shell>()) << "copies of the last one are gone";
}

TEST_F(PoolManagerTest, TemplatesOfOneNameHavePoolsOfTheirOwn)
{
    const SceneObject& picture = SceneObject::Create("Shell");
    SceneObject& copy = pool.GetFromPool(picture);
    EXPECT_FALSE(copy.Get<Shell>());
    pool.ReturnToPool(&copy);
    EXPECT_TRUE(pool.GetFromPool(shell).Get<Shell>());
    EXPECT_EQ(&pool.GetFromPool(picture), &copy);

    EXPECT_THROW(pool.GetFromPool<Shell>(picture), std::runtime_error);
    EXPECT_EQ(pool.Object().ChildCount(), 2);
}
