#include "Mission/NPC/INPCManager.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class PoliceManagerTest : public MissionTest
{
protected:
    PoliceManagerTest()
    {
        Police().AddListener<PoliceStarsChangeEvent>(this, &PoliceManagerTest::OnStars);
        Police().AddListener<PolicePlayerInSearchRadiusEvent>(this, &PoliceManagerTest::OnSearch);
    }

    void OnStars(const PoliceEventParametrs& parametrs) { toldStars.push_back(parametrs.currentStars); }
    void OnSearch(const PoliceEventParametrs& parametrs) { toldSearch.push_back(parametrs.playerInSearchRadius); }

    IPoliceManager& Police() { return Bean<IPoliceManager>(); }
    int SpawnPoliceman(const Vector3& place)
    {
        return Bean<INPCManager>().SpawnSmartNPC("NPC/Police1Normal", place, Quaternion::Identity);
    }

    std::vector<int> toldStars;
    std::vector<bool> toldSearch;
};

// Where people live.
class WantedTravellerTest : public MissionTest
{
protected:
    WantedTravellerTest() : MissionTest("", true) {}

    // On foot, so many metres around the player.
    int CountPolicemen(float radius)
    {
        const Vector3 place = Player().GetPlayerPosition();
        int count = 0;
        std::vector<Policeman> policemen;
        for (const IPolicemanHolder* holder : SceneContext::Instance().GetBeans<IPolicemanHolder>())
        {
            holder->GetAlivePolicemansPositions(policemen);
            count += static_cast<int>(std::ranges::count_if(
                policemen, [&](const Policeman& one)
                { return one.entity == PolicemanType::Npc && Distance(one.idPosition.pos, place) < radius; }));
        }
        return count;
    }
};
}

TEST_F(WantedTravellerTest, MeetsNoMorePolicemenThanElsewhereAndNoneAtOnce)
{
    Player().Shelter(true); // or he might still lie on the ground when he travels on
    MakeWanted(5);
    for (const Vector3& place : {Vector3{-155, 0.2f, -60}, Vector3{200, 0.2f, 120}})
    {
        Player().TeleportPlayer(place, {}, true);
        world.Run(0.1f);
        EXPECT_EQ(CountPolicemen(39.0f), 0);
        world.Run(2.9f);
        EXPECT_GT(CountPolicemen(125.0f), 3);
        EXPECT_LT(CountPolicemen(125.0f), 20);
    }
}

TEST_F(PoliceManagerTest, CrimesAddUpToStars)
{
    Police().PlayerCreateCriminal(Criminal::RangeHitNPC, -1, {5, 0, 0});
    const int unseen = Police().CurrentCriminalPoints();
    EXPECT_GT(unseen, 0);
    EXPECT_EQ(Police().SearchCriminalPosition(), (Vector3{5, 0, 0}));
    EXPECT_TRUE(toldStars.empty());

    const int policeman = SpawnPoliceman({20, 0, 0});
    Police().PlayerCreateCriminal(Criminal::RangeHitNPC, -1, {5, 0, 0});
    EXPECT_GT(Police().CurrentCriminalPoints(), 2 * unseen) << "somebody saw it";
    Police().PlayerCreateCriminal(Criminal::RangeHitNPC, policeman, {5, 0, 0});
    EXPECT_EQ(toldStars, std::vector{1}) << "for any crime against a policeman";

    Police().ChangeCriminalPoints(1000000);
    EXPECT_EQ(Police().CurrentCriminalPoints(), Police().MaxCriminalPoints());
    EXPECT_EQ(Police().CurrentCriminalStars(), Police().MaxCriminalStars());
    Police().ToggleFreezeCriminalPoints(true);
    Police().PlayerCreateCriminal(Criminal::KillCar, policeman, {});
    EXPECT_EQ(Police().CurrentCriminalPoints(), 0);
    Police().ToggleFreezeCriminalPoints(false);
    MakeWanted(2);
    EXPECT_EQ(Police().CurrentCriminalStars(), 2);
}

TEST_F(PoliceManagerTest, ForgetsThePlayerWhoStaysAway)
{
    MakeWanted(2);
    world.Run(40.0f);
    EXPECT_EQ(Police().CurrentCriminalStars(), 2) << "he stayed where they search";

    Player().TeleportPlayer({200, 0, 0}, {}, true);
    world.Run(10.0f);
    EXPECT_EQ(toldSearch, (std::vector{true, false}));
    SpawnPoliceman({230, 0, 0}); // who sees him
    world.Run(1.0f);
    EXPECT_EQ(toldSearch, (std::vector{true, false, true}));
    EXPECT_LT(Distance(Police().SearchCriminalPosition(), Player().GetPlayerPosition()), 1.0f);

    Player().TeleportPlayer({-200, 0, 0}, {}, true);
    world.Run(14.0f);
    EXPECT_EQ(Police().CurrentCriminalStars(), 2);
    world.Run(2.0f);
    EXPECT_EQ(Police().CurrentCriminalStars(), 0);
    EXPECT_EQ(toldStars.back(), 0);
}

// Out at sea.
TEST_F(PoliceManagerTest, ForgetsWhereOnlyHelicoptersGetWhoIsNotWorthOne)
{
    Player().TeleportPlayer({-330, 0, 0}, {}, true);
    world.Run(0.5f);
    for (const int stars : {2, 3})
    {
        MakeWanted(stars);
        world.Run(14.0f);
        EXPECT_EQ(Police().CurrentCriminalStars(), stars);
        world.Run(10.0f);
        EXPECT_EQ(Police().CurrentCriminalStars(), stars == 2 ? 0 : 3);
    }
}

TEST_F(PoliceManagerTest, SmallCrimesLapseAndDeathEndsTheHunt)
{
    Police().PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, {});
    const auto points = static_cast<float>(Police().CurrentCriminalPoints());
    world.Run(points * 5.0f + 0.5f);
    EXPECT_EQ(Police().CurrentCriminalPoints(), 0);
    EXPECT_TRUE(toldStars.empty());

    MakeWanted(1);
    Player().CallDie();
    world.Run(0.1f);
    EXPECT_EQ(toldStars, (std::vector{1, 0}));
}
