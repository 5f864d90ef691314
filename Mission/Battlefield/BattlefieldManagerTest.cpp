/*
 * Checks through the public interface how noises join and part, how long they last, and whom
 * people turn on after a noise. Shoot puts its noises on the x axis, so whether two of them touch
 * can be worked out from x and radius alone.
 */
#include "Mission/Battlefield/BattlefieldManager.h"

#include "Mission/NPC/INPCManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class BattlefieldManagerTest : public MissionTest
{
protected:
    void Shoot(int creator, float x, float radius = 5.0f)
    {
        Fields().RegisterSource(creator, BfSourceType::NPCShoot, {x, 0, 0}, radius);
    }
    IBattlefieldManager& Fields() { return Bean<IBattlefieldManager>(); }
};
}

TEST_F(BattlefieldManagerTest, NoisesThatTouchMakeOneBattlefield)
{
    Shoot(1, 0);
    Shoot(2, 100);
    EXPECT_EQ(Fields().GetBattlefieldsCount(), 2);
    // Covers 4 to 96, while the others cover -5 to 5 and 95 to 105.
    Shoot(3, 50, 46); // reaches both
    EXPECT_EQ(Fields().GetBattlefieldsCount(), 1);
    // A creator's new noise replaces his old one. The two left behind no longer touch, yet still
    // count as one battlefield.
    Shoot(3, 300); // leaves the others
    EXPECT_EQ(Fields().GetBattlefieldsCount(), 2);
    // Covers 297 to 307 and joins creator 3, who covers 295 to 305.
    Shoot(1, 302);
    Shoot(1, 304);
    EXPECT_EQ(Fields().GetBattlefieldsCount(), 2);

    // The same noise again adds no further battlefield.
    for (int i = 0; i < 3; ++i)
        Fields().RegisterSource(9, BfSourceType::Explosion, {-500, 0, 0}, 3.0f);
    EXPECT_EQ(Fields().GetBattlefieldsCount(), 3);
}

TEST_F(BattlefieldManagerTest, LastsWhileThereIsNoise)
{
    Shoot(1, 0);
    Shoot(2, 50);
    // Renewed every 0.6 s, the first noise outlasts 2.4 s.
    for (int i = 0; i < 4; ++i)
    {
        world.Run(0.6f);
        Shoot(1, 0);
    }
    EXPECT_EQ(Fields().GetBattlefieldsCount(), 1);
    world.Run(1.4f);
    EXPECT_EQ(Fields().GetBattlefieldsCount(), 0);

    std::vector<BattlefieldMemberInfo> members;
    // The list is empty by now, so any id must fail.
    EXPECT_THROW(Fields().GetBattlefieldMembers(1, members), std::runtime_error);
}

TEST_F(BattlefieldManagerTest, PeopleTurnToWhoMadeTheNoise)
{
    auto& people = Bean<INPCManager>();
    const auto spawn = [&](std::string_view kind, const Vector3& place)
    { return people.SpawnSmartNPC(kind, place, Quaternion::Identity); };
    // The boxer is about 25.1 m from near and 30.1 m from loud, so distance alone favours near.
    const int boxer = spawn("NPC/Boxer1", {100, 0, 0});
    const int near = spawn("NPC/Police1Normal", {98, 0, 25});
    const int loud = spawn("NPC/Police1Normal", {102, 0, 30});
    world.Run(0.1f);
    EXPECT_EQ(people.GetBestTargetForNPC(boxer).id, near);
    Fields().RegisterSource(loud, BfSourceType::Explosion, {102, 0, 30}, 40.0f);
    world.Run(1.4f);
    EXPECT_EQ(people.GetBestTargetForNPC(boxer).id, loud);
}
