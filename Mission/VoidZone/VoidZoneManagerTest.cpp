#include "Mission/Testing/MissionTest.h"
#include "Mission/Testing/ShootingTargets.h"
#include "Mission/VoidZone/IVoidZoneManager.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"

#include <algorithm>

namespace
{
// Counts who is hurt by zones.
class Sufferers final : public Component, public IVoidZoneReactable
{
public:
    bool IsContainsParentId(int id) const override { return id < -1000; }
    bool IsContainsChildId(int) const override { return false; }
    void HitByVoidZone(int targetID, int, float, DamageType, const Vector3&) override { hits.push_back(targetID); }

    std::vector<int> hits;
};
const ComponentClass<Sufferers> sufferersClass{"Sufferers"};

class VoidZoneManagerTest : public MissionTest
{
protected:
    VoidZoneManagerTest()
    {
        dynamic_cast<UniversalDialer&>(Bean<IUniversalDialer>()).Add(sufferers);
        for (const auto& [id, x] : {std::pair{-1001, 101.0f}, {-1002, 106.0f}})
        {
            SceneObject& object = SceneObject::Create("Sufferer");
            object.SetPosition({x, 0.5f, 0.0f});
            object.Add<ShootingTarget>().id = id;
            object.Add<BoxCollider>();
        }
    }

    Sufferers& sufferers = SceneObject::Create("Sufferers").Add<Sufferers>();
};

TEST_F(VoidZoneManagerTest, FireHurtsWhoStandsInItUntilItIsOut)
{
    // Seven seconds, with a hit in each 0.7, from a little above the ground.
    Bean<IVoidZoneManager>().CreateMultyEffectVoidZone(-1, "Fire", {100.0f, 1.0f, 0.0f}, 2.5f);
    world.Run(9.0f);
    const auto count = static_cast<int>(sufferers.hits.size());
    EXPECT_GE(count, 7);
    EXPECT_LE(count, 11);
    EXPECT_EQ(std::ranges::count(sufferers.hits, -1001), count);
    world.Run(2.0f);
    EXPECT_EQ(static_cast<int>(sufferers.hits.size()), count);
}

TEST_F(VoidZoneManagerTest, NothingBurnsHighInTheAirOrWithoutAType)
{
    Bean<IVoidZoneManager>().CreateMultyEffectVoidZone(-1, "Fire", {100.0f, 9.0f, 0.0f}, 2.5f);
    Bean<IVoidZoneManager>().CreateRoundVoidZone(-1, "", {100.0f, 0.0f, 0.0f}, 2.5f);
    world.Run(1.0f);
    EXPECT_TRUE(sufferers.hits.empty());
}
}
