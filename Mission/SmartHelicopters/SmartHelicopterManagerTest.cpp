/*
 * These tests play the police helicopters in a running mission: when they come, how they follow
 * and shoot the player, when they leave and how they are shot down. Each test sets the wanted
 * level, runs the world for some time and then reads the state back through the list of living
 * policemen, whose last entry is the helicopter. The helpers for its ID and place rest on that
 * entry, so a test must know the list is not empty before it uses them.
 */
#include "Mission/SmartHelicopters/ISmartHelicopterManager.h"

#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/Vehicle/Helicopter/SearchLight.h"

#include <functional>

namespace
{
class PoliceHelicopterTest : public MissionTest
{
protected:
    // The living policemen in it, and last the helicopter itself.
    std::vector<Policeman> Crew()
    {
        std::vector<Policeman> crew;
        // The cast crosses from one interface to another on the same object, and throws
        // std::bad_cast if the manager does not implement both.
        dynamic_cast<IPolicemanHolder&>(helicopters).GetAlivePolicemansPositions(crew);
        return crew;
    }

    int Id() { return Crew().back().idPosition.id; }
    Vector3 Place() { return Crew().back().idPosition.pos; }

    // The shot lands at the helicopter's own place, so only the shooter and the damage vary
    // between tests.
    void Hit(int by, float damage)
    {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(Id()).Hit(
            {.ownerId = Id(), .otherId = by, .damage = damage, .damageType = DamageType::Bullet, .hitPos = Place()});
    }

    float ShotDown() { return Bean<IGameStatisticsManager>().GetRate(GameStatisticsType::DestroyPoliceHelicopters); }

    ISmartHelicopterManager& helicopters = Bean<ISmartHelicopterManager>();
};
}

TEST_F(PoliceHelicopterTest, ComesForTheWantedLightsAndShootsThemAndLeaves)
{
    MakeWanted(2);
    world.Run(0.5f);
    EXPECT_TRUE(Crew().empty()) << "two stars are too few";

    MakeWanted(3);
    world.Run(0.2f);
    ASSERT_GE(Crew().size(), 2u);
    ASSERT_LE(Crew().size(), 3u);
    EXPECT_EQ(Crew().back().entity, PolicemanType::Helicopter);
    EXPECT_TRUE(dynamic_cast<IPolicemanHolder&>(helicopters).IsIDPoliceman(Id()));
    EXPECT_NEAR(Place().y, 10.0f, 0.7f);
    EXPECT_FALSE(Bean<ICameraManager>().IsInCameraFrustrum(Place())) << "it appears unseen";

    // A drag with force 0 serves only to get at the scene object, whose search light is then asked
    // about a point one unit above the player's position.
    const auto isLit = [&]
    {
        SceneObject& helicopter = *dynamic_cast<IRopeDraggableManager&>(helicopters).Drag(Id(), {}, 0.0f);
        return helicopter.GetInChildren<SearchLight>()->IsOn(Player().GetPlayerPosition() + Vector3::Up);
    };
    world.Run(15.0f);
    RunUntil([&] { return Player().GetPlayerHP() < Player().GetPlayerMaxHP(); });
    EXPECT_TRUE(isLit());
    EXPECT_LT(Distance(Place(), Player().GetPlayerPosition()), 75.0f);

    // No longer wanted: it flies away and is gone.
    Bean<IPoliceManager>().ResetCriminalPoints();
    world.Run(1.0f);
    EXPECT_FALSE(isLit());
    world.Run(25.0f);
    EXPECT_TRUE(Crew().empty());
}

TEST_F(PoliceHelicopterTest, ComesFarOutToSea)
{
    Player().TeleportPlayer({-400, 0, 0}, {}, true);
    world.Run(0.5f);
    MakeWanted(3);
    world.Run(1.0f);
    ASSERT_FALSE(Crew().empty());
    // Measured before the flight, so that the check below proves an approach of more than 20 units
    // in five seconds, wherever it appeared.
    const float distance = Distance(Place(), Player().GetPlayerPosition());
    world.Run(5.0f);
    EXPECT_LT(Distance(Place(), Player().GetPlayerPosition()), distance - 20.0f);
}

TEST_F(PoliceHelicopterTest, CountsForWhoeverShootsItDown)
{
    for (const auto& [shooter, counted] : {std::pair{-1, 0.0f}, {Player().GetPlayerID(), 1.0f}})
    {
        // The statistic carries over from one round to the next, so only the difference is
        // compared: 0 for shooter -1, then 1 for the player.
        const float before = ShotDown();
        MakeWanted(3);
        world.Run(0.2f);
        ASSERT_FALSE(Crew().empty());
        // Kept because the list may no longer hold the helicopter after the second hit. The first
        // 400 leave it in place, the next 100 remove it.
        const int id = Id();
        Hit(shooter, 400.0f);
        EXPECT_TRUE(helicopters.IsContainsParentId(id));
        Hit(shooter, 100.0f);
        EXPECT_FALSE(helicopters.IsContainsParentId(id));
        EXPECT_EQ(ShotDown() - before, counted);
        world.Run(1.0f);
        Bean<IPoliceManager>().ResetCriminalPoints();
    }
    EXPECT_THROW(helicopters.Explode(1, -1, {}, Vector3::Up, 10.0f, DamageType::Fire, 10.0f, ForceMode::Impulse),
                 std::invalid_argument);
}

TEST_F(PoliceHelicopterTest, MayGoByItsOwnShot)
{
    class Avenger final : public Component
    {
    public:
        void Strike(const PlayerEventParametrs&) { strike(); }
        std::function<void()> strike;
    };
    static const ComponentClass<Avenger> avengerClass{"TestAvenger"};
    auto& avenger = SceneObject::Create("Avenger").Add<Avenger>();
    int struck = 0;
    avenger.strike = [&]
    {
        // The player can lose health when no helicopter is left, and Id() would then read the back
        // of an empty list.
        if (Crew().empty())
            return;
        ++struck;
        // This runs inside the player's health event, so the helicopter is destroyed while the
        // shot that set it off is still being handled.
        Hit(-1, 100'000.0f);
    };
    Player().AddListener<PlayerHPChangeEvent>(&avenger, &Avenger::Strike);
    MakeWanted(3);
    world.Run(20.0f);
    EXPECT_GT(struck, 0);
}
