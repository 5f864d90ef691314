#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Mission/BrawlScore/IBrawlScoreManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class PlayerDeedsTest : public MissionTest
{
protected:
    static constexpr int Somebody = 4711;

    IBrawlScoreManager& Brawl() { return Bean<IBrawlScoreManager>(); }
    float Count(GameStatisticsType type) { return Bean<IGameStatisticsManager>().GetRate(type); }

    void Beat(const char* victim, int attacker)
    {
        auto& people = Bean<INPCManager>();
        const int id = people.SpawnSmartNPC(victim, {30, 0, 30}, Quaternion::Identity);
        people.HitMelee({.ownerId = id, .otherId = attacker, .damage = 1000.0f, .damageType = DamageType::Blunt});
    }
};
}

TEST_F(PlayerDeedsTest, OnlyHisOwnCount)
{
    const int car = Park("Vehicle/Car/Cadilo", {}, {40, 0, 0});
    Beat("NPC/Police1Normal", Somebody);
    Bean<IUniversalDialer>().Dial<IHitReceiverManager>(car).Hit(
        {.ownerId = car, .otherId = Somebody, .damage = 9000.0f});
    EXPECT_FALSE(Brawl().BrawlIsActive());
    EXPECT_EQ(Bean<IPoliceManager>().CurrentCriminalPoints(), 0);
    EXPECT_EQ(Count(GameStatisticsType::KillCops), 0.0f);

    Beat("NPC/BlackGangster1", Player().GetPlayerID());
    EXPECT_EQ(Bean<IPoliceManager>().CurrentCriminalPoints(), 0) << "the police fight gangsters themselves";
    Beat("NPC/Police1Normal", Player().GetPlayerID());
    EXPECT_TRUE(Brawl().BrawlIsActive());
    EXPECT_EQ(Bean<IPoliceManager>().CurrentCriminalStars(), 1);
    EXPECT_EQ(Count(GameStatisticsType::KillCops), 1.0f) << "with bare hands too";
}

TEST_F(PlayerDeedsTest, ABrawlIsWorthMoreToTheWantedAndEndsWithoutNewActs)
{
    Brawl().OnBrawlAction(BrawlActionTypes::PeacefulNPC);
    const int first = Brawl().GetRecordScore();
    EXPECT_GT(first, 0);
    MakeWanted(2);
    Brawl().OnBrawlAction(BrawlActionTypes::PeacefulNPC);
    EXPECT_EQ(Brawl().GetRecordScore(), static_cast<int>(std::lround(static_cast<float>(first) * 2.2f)));

    const auto window = static_cast<float>(Brawl().GetTimeToAggressiveAction());
    world.Run(window - 1.5f);
    EXPECT_TRUE(Brawl().BrawlIsActive());
    world.Run(2.0f);
    EXPECT_FALSE(Brawl().BrawlIsActive());

    Brawl().OnBrawlAction(BrawlActionTypes::PeacefulNPC);
    Bean<IPoliceManager>().ResetCriminalPoints();
    EXPECT_FALSE(Brawl().BrawlIsActive()) << "it ends with the hunt";
}
