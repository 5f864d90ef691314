/*
 * Tests how plans of characters are played and how the generator manager sends them into a
 * mission. The data tests walk through a generator directly, while the manager tests run frames,
 * count the living gangsters and compare a log of the two events. That log also fixes the order in
 * which the events come. The walled yard checks that characters without a way back are returned,
 * and the others left where they are.
 */
#include "Mission/SpawnSystem/INpcGeneratorManager.h"

#include "Mission/NPC/INPCManager.h"
#include "Mission/SpawnSystem/SpawnData.h"
#include "Mission/SpawnSystem/Wave.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class SpawnDataTest : public WorldTest
{
protected:
    // The kinds in the order in which they come.
    static std::string Order(IGenerator& generator)
    {
        std::string order;
        for (; generator.HasCurrent(); generator.Next())
            order += generator.CurrentSpawnSlot()->npcName;
        EXPECT_EQ(generator.CurrentSpawnSlot(), nullptr);
        generator.Next(); // does nothing
        return order;
    }
};

class NpcGeneratorManagerTest : public MissionTest
{
protected:
    explicit NpcGeneratorManagerTest(const std::string& objects = "") : MissionTest(objects)
    {
        Generator().AddListener<NpcGeneratorIsCompleted>(this, &NpcGeneratorManagerTest::Complete);
        Generator().AddListener<AllNpcAreOver>(this, &NpcGeneratorManagerTest::Over);
        place.SetPosition({0, 0, 40});
        Generator().SetSpawnPosition({&place});
        plan.npcName = "NPC/Boxer1";
        plan.behaviourType = NPCBehaviourType::QuestActor1;
        // Five, so that a limit of three leaves two to come later.
        plan.count = 5;
    }

    INpcGeneratorManager& Generator() { return Bean<INpcGeneratorManager>(); }
    INPCManager& People() { return Bean<INPCManager>(); }
    std::vector<int> Living()
    {
        std::vector<int> ids = People().GetNPCIDsByFraction(FractionType::Gangster);
        std::erase_if(ids, [this](int id) { return !People().IsNPCAlive(id); });
        return ids;
    }
    // The damage is meant to kill at once, by shooter -1, so the death is reported before any
    // further frame runs.
    void Kill(int id)
    {
        People().Hit({.ownerId = id, .otherId = -1, .damage = 1000.0f, .damageType = DamageType::Bullet});
    }

    void Complete(const NpcGeneratorEventParameters&) { log += "complete "; }
    void Over(const NpcGeneratorEventParameters&) { log += "over "; }

    SceneObject& place = SceneObject::Create("Place");
    SimpleBlock plan;
    std::string log;
};

// A yard with a wall through it, high above the ground, which is too wide to seek ways on.
class WalledGeneratorTest : public NpcGeneratorManagerTest
{
protected:
    // The yard's top is at 9.5 + 0.5 = 10, the height of the spawn place. The wall covers x from 4
    // to 6 and the yard's full depth, so no way leads around it.
    WalledGeneratorTest()
        : NpcGeneratorManagerTest(R"(,
            {"name": "Yard", "position": [0, 9.5, 40], "BoxCollider": {"size": [30, 1, 30]}},
            {"name": "Wall", "position": [5, 12, 40], "BoxCollider": {"size": [2, 4, 30]}},
            {"name": "Ways", "NavSurface": {"layers": ["Default"]}})")
    {
        place.SetPosition({0, 10, 40});
    }
};
}

TEST_F(SpawnDataTest, PlaysBlocksInOrderAndMixedOnesToTheEnd)
{
    ContentFiles::Define("Plan", R"({"class": "SpawnData", "blocks": [
        {"blocks": [{"npcName": "A", "count": 2}, {"npcName": "B", "count": 1}]},
        {"isRandom": true, "blocks": [{"npcName": "C", "count": 20}, {"npcName": "D", "count": 20}]}]})");
    const auto generator = Assets::Get<SpawnData>("Plan").GetGenerator();
    // The second pass shows that Reset restores the whole plan, mixed part included.
    for (int time = 0; time < 2; ++time)
    {
        std::string order = Order(*generator);
        EXPECT_EQ(order.substr(0, 3), "AAB");
        // Fails if every C comes before the first D. The total below is 2 + 1 + 20 + 20 = 43.
        EXPECT_LT(order.find('D'), order.rfind('C')); // mixed
        EXPECT_EQ(std::ranges::count(order, 'C'), 20);
        EXPECT_EQ(order.size(), 43u);
        generator->Reset();
    }
}

TEST_F(SpawnDataTest, StrengthFollowsTheWave)
{
    ContentFiles::Define("Stronger", R"({"class": "WaveNpcModifier", "defaultHp": 101,
        "multiplierByWave": [[0, 1], [1, 1.25]]})");
    const auto& modifier = Assets::Get<INpcModifier>("Stronger");
    Wave::Reset();
    EXPECT_EQ(modifier.Hp(), 101);
    Wave::Next();
    Wave::Next();
    EXPECT_EQ(modifier.Hp(), 127); // 126.25
    // The wave is shared by all, so it is put back for whatever runs next.
    Wave::Reset();
}

TEST_F(NpcGeneratorManagerTest, SendsTheNextWhenOneHasDied)
{
    const int usual = People().MaxActiveNpc();
    Generator().SetMaxNpcCount(3);
    Generator().SetMaxNpcCount(-1);
    // The manager is not active yet, so the 3 is stored but not passed on, and -1 changes nothing.
    EXPECT_EQ(People().MaxActiveNpc(), usual);
    Generator().Activate();
    EXPECT_EQ(People().MaxActiveNpc(), 3);
    world.RunFrame(0.02f);
    EXPECT_EQ(Living().size(), 0u); // no plan yet

    Generator().SetGenerator(plan);
    // One comes per frame, until the limit of three holds the fourth back.
    for (const size_t count : {1, 2, 3, 3})
    {
        world.RunFrame(0.02f);
        EXPECT_EQ(Living().size(), count);
    }
    // The fourth takes the free place in the next frame. After the second kill the fifth comes,
    // which completes the plan.
    Kill(Living()[0]);
    world.RunFrame(0.02f);
    EXPECT_EQ(Living().size(), 3u);
    EXPECT_EQ(log, "");
    Kill(Living()[0]);
    world.Run(0.2f);
    EXPECT_EQ(log, "complete ");
    for (const int id : Living())
        Kill(id);
    // No frame has run since the kills, so the event comes from the reported deaths and not from
    // the search for lost IDs.
    EXPECT_EQ(log, "complete over ");
    Generator().Deactivate();
    EXPECT_EQ(People().MaxActiveNpc(), usual);
}

TEST_F(NpcGeneratorManagerTest, GoesOnWhenItsPeopleWereSentAway)
{
    Generator().SetMaxNpcCount(3);
    Generator().SetGenerator(plan);
    Generator().Activate();
    world.Run(0.5f);
    People().RemoveAllNotQuestActorNPC();
    world.Run(0.5f);
    EXPECT_EQ(Living().size(), 2u); // the last two
    // The three sent away are missed at the start of a frame, before the fourth appears, so "over"
    // comes first although the plan still goes on.
    EXPECT_EQ(log, "over complete ");
}

TEST_F(NpcGeneratorManagerTest, ClearsItsOwnOnly)
{
    // Spawned past the generator, so it is not in its list: five of the plan and this one make
    // six.
    const int other = People().SpawnSmartNPC("NPC/Boxer1", {0, 0, 30}, Quaternion::Identity);
    Generator().SetGenerator(plan);
    Generator().Activate();
    world.Run(0.5f);
    EXPECT_EQ(Living().size(), 6u);
    Generator().ClearAllGeneratedNpc();
    EXPECT_EQ(Living(), std::vector{other});
    Kill(other);
    // Neither the clearing nor the death of a stranger may report "over".
    EXPECT_EQ(log, "complete ");
    world.Run(0.5f);
}

TEST_F(WalledGeneratorTest, BringsBackOnlyWhoHasNoWayBack)
{
    plan.count = 1;
    Generator().SetGenerator(plan);
    Generator().Activate();
    world.Run(0.5f);
    const int id = Living().at(0);
    // Three seconds leave time for a check to start, since they are one second apart and there is
    // only one character to take turns.
    const auto endsUpFrom = [&](const Vector3& thrownTo)
    {
        People().GetTargetTransform(id)->SetPosition(thrownTo);
        world.Run(3.0f);
        return People().GetTargetTransform(id)->Position();
    };
    // Still on the spawn place's side of the wall, so a full way exists and the character stays.
    EXPECT_LT(Distance(endsUpFrom({-10, 10, 30}), {-10, 10, 30}), 1.0f);
    EXPECT_LT(Distance(endsUpFrom({10, 10, 40}), place.Position()), 1.0f); // behind the wall
    EXPECT_LT(Distance(endsUpFrom({60, 0, 40}), place.Position()), 1.0f);  // far from all ways
    // The same ID shows that the character was moved, not replaced by a new one.
    EXPECT_EQ(Living(), std::vector{id});
}
