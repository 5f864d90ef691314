#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Testing/AllocationCount.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

#include <fmt/ranges.h>

namespace
{
// Owns entity 1 and its passenger 2, and writes down what happens to them.
class TestTargets final : public Component, public IStatusEffectReceiverManager, public IHitReceiverManager
{
public:
    bool IsContainsParentId(int id) const override { return id == 1; }
    bool IsContainsChildId(int id) const override { return id == 2; }
    bool GetChildrensIds(int, std::vector<int>& ids) const override
    {
        ids = {2};
        return true;
    }

    void Hit(const HitParams& hit) override
    {
        ++hits;
        damage += hit.damage;
        if (whenHit)
            whenHit();
    }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return true; }

    void UpdateStatusEffect(const StatusEffectStuff& stuff) override
    {
        ++updates;
        if (const auto* freeze = dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
            freezeAmount = freeze->freezeAmount;
    }
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override
    {
        removed += fmt::format("{}{} ", stuff.Type(), stuff.targetID);
    }
    bool IsIgnoreStatusEffect(int, std::string_view effectType) const override { return effectType == "Telekinetic"; }

    int hits = 0;
    float damage = 0.0f;
    int updates = 0;
    float freezeAmount = 0.0f;
    std::string removed;
    std::function<void()> whenHit;
};
const ComponentClass<TestTargets> targetsClass{"TestTargets"};

class StatusEffectManagerTest : public ServicesTest
{
protected:
    StatusEffectManagerTest()
    {
        StartServices(R"("UniversalDialer", "TestTargets",
            {"class": "StatusEffectManager", "statusEffectInteractionTable": {"class": "StatusEffectInteractionTable",
                "interactions": [{"statusEffectName": "Freeze", "removableEffectNames": ["Flame"]},
                                 {"statusEffectName": "Flame", "blockingEffectNames": ["Freeze"]}]}},
            {"class": "DatabaseManager", "statusEffectDataBase": {"class": "StatusEffectDataBase", "entities": [
                {"class": "BurningStatusEffectInfo", "statusEffectName": "Flame", "durationTime": 1,
                 "ticDeltaTime": 0.5, "damagePerTic": 3},
                {"class": "FreezeStatusEffectInfo", "statusEffectName": "Freeze", "durationTime": 2,
                 "freezeCurve": [[0, 0, 1, 1], [1, 1, 1, 1]]},
                {"class": "DanceStatusEffectInfo", "statusEffectName": "Dance", "durationTime": 1,
                 "ticDeltaTime": 0.5, "applyToChildsIds": true},
                {"class": "TelekineticStatusEffectInfo", "statusEffectName": "Telekinetic"}]}})");
        targets = &Bean<TestTargets>();
    }

    void Add(std::string_view effect, int id = 1) { Effects().AddStatus(effect, id, 9, {}); }
    std::string Statuses(int id = 1)
    {
        std::vector<std::string> names{"old"};
        Effects().GetStatuses(id, names);
        return fmt::format("{}", fmt::join(names, " "));
    }

    IStatusEffectManager& Effects() { return Bean<IStatusEffectManager>(); }
    TestTargets* targets = nullptr;
};
}

TEST_F(StatusEffectManagerTest, ARenewalKeepsTheRhythm)
{
    Add("Flame");
    world.Run(0.1f);
    EXPECT_EQ(targets->hits, 1); // at once
    const AllocationCount allocations;
    world.Run(0.3f);
    EXPECT_EQ(allocations.Get(), 0);
    Add("Flame"); // lasts until 1.4
    EXPECT_EQ(Statuses(), "Flame");
    world.Run(0.9f);
    EXPECT_EQ(targets->hits, 3);
    EXPECT_EQ(targets->removed, "");
    world.Run(0.2f);
    EXPECT_EQ(targets->removed, "Flame1 ");
    EXPECT_EQ(targets->damage, 9.0f);
    EXPECT_EQ(targets->updates, 3);
    EXPECT_EQ(Statuses(), "");
}

TEST_F(StatusEffectManagerTest, EffectsBlockAndEndOthers)
{
    Add("None");
    Add("Telekinetic"); // ignored by the target
    Add("Flame", 7);    // nobody's
    Add("Unknown");
    ExpectError("No entry 'Unknown' in the catalogue");
    EXPECT_EQ(Statuses() + Statuses(7), "");

    Add("Dance");
    EXPECT_EQ(Statuses(2), "Dance"); // the passenger, too
    Add("Flame");
    Add("Freeze");
    EXPECT_EQ(targets->removed, "Flame1 ");
    Add("Flame");
    EXPECT_EQ(Statuses(), "Dance Freeze");
    Effects().RemoveAllTargetStatusEffects(1);
    EXPECT_EQ(targets->removed, "Flame1 Dance1 Freeze1 ");
    world.Run(2.0f);
    EXPECT_EQ(targets->removed, "Flame1 Dance1 Freeze1 Dance2 ");
}

TEST_F(StatusEffectManagerTest, NobodyStaysFrozenForLong)
{
    Add("Freeze");
    EXPECT_FLOAT_EQ(targets->freezeAmount, 0.1f);
    world.Run(1.0f);
    EXPECT_NEAR(targets->freezeAmount, 0.05f, 0.002f);
    for (int second = 1; second < 15; ++second)
    {
        Add("Freeze");
        EXPECT_EQ(targets->removed, "") << second;
        world.Run(1.0f);
    }
    world.Run(0.1f);
    EXPECT_EQ(targets->removed, "Freeze1 ");
}

TEST_F(StatusEffectManagerTest, ATargetMayDieOfAnEffect)
{
    targets->whenHit = [this]
    {
        Effects().RemoveAllTargetStatusEffects(1);
        Add("Dance"); // in the middle of it all
    };
    Add("Dance");
    Add("Flame");
    world.Run(0.1f);
    EXPECT_EQ(targets->removed, "Dance1 Flame1 ");
    EXPECT_EQ(Statuses(), "Dance");
    EXPECT_EQ(targets->hits, 1);
}
