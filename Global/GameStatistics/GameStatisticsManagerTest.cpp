#include "Common/FactManager/IFactReceiver.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Testing/QuietAchievements.h"
#include "Global/Testing/ServicesTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using Type = GameStatisticsType;

namespace
{
class GameStatisticsManagerTest : public ServicesTest
{
protected:
    void SetUp() override { StartGame(); }

    void StartGame()
    {
        StartServices(LoadSceneManager + "," + Preferences + R"(,
            {"class": "DatabaseManager", "weaponDatabase": {"class": "WeaponDatabase",
                "entities": [{"class": "RangeWeaponInfo", "weaponName": "Weapon/Pistol/G71"}]}},
            {"class": "GameStatisticsManager", "statsContainerTypes": ["KillNPCWithGun"],
                "savedStatisticTypesInUpdate": ["Walking"]})");
        for (const EnumName& name : NamesOf(Type::None))
            before[static_cast<Type>(name.value)] = Statistics().GetRate(static_cast<Type>(name.value));
    }

    // What grew since the last call, such as "KillPeople 1".
    std::vector<std::string> Grown()
    {
        std::vector<std::string> grown;
        for (auto& [type, rate] : before)
            if (const float now = Statistics().GetRate(type); now != rate)
                grown.push_back(ToText(type) + " " + std::to_string(static_cast<int>(now - std::exchange(rate, now))));
        return grown;
    }

    IGameStatisticsManager& Statistics() { return Bean<IGameStatisticsManager>(); }
    IFactReceiver& Facts() { return Bean<IFactReceiver>(); }

    std::map<Type, float> before;
};

HitNPCContainer Kill(WeaponType weaponType, std::string_view weaponName, DamageType damageType = DamageType::Blunt)
{
    HitNPCContainer hit(5, 1, 0.0f, 100.0f, {}, {}, true);
    hit.npcWasDie = true;
    hit.weaponType = weaponType;
    hit.weaponName = weaponName;
    hit.damageType = damageType;
    return hit;
}
}

TEST_F(GameStatisticsManagerTest, KillsAreCountedByTheirMeans)
{
    Facts().ReceiveEvent(Kill(WeaponType::Range, "Weapon/Pistol/G71"));
    EXPECT_THAT(Grown(), ElementsAre("KillPeople 1", "KillPeopleWithGun 1"));
    EXPECT_THAT(Statistics().GetRates(Type::KillNPCWithGun), ElementsAre(Pair("Weapon/Pistol/G71", 1.0f)));

    Facts().ReceiveEvent(Kill(WeaponType::Melee, "Weapon/Melee/Fist"));
    EXPECT_THAT(Grown(), ElementsAre("KillPeople 1", "KillPeopleHandToHand 1"));

    Facts().ReceiveEvent(Kill(WeaponType::Melee, "Weapon/Melee/Bat"));
    EXPECT_THAT(Grown(), ElementsAre("KillPeople 1", "KillPeopleWithMeleeWeapon 1"));

    Facts().ReceiveEvent(Kill(WeaponType::Melee, "Weapon/Melee/Fist", DamageType::Fire)); // a barrel near by
    EXPECT_THAT(Grown(), ElementsAre("KillPeople 1"));

    HitNPCContainer laser = Kill(WeaponType::Grenade, "Weapon/Melee/Fist", DamageType::EyeLaser);
    laser.npcIsCop = true;
    Facts().ReceiveEvent(laser);
    EXPECT_THAT(Grown(), ElementsAre("KillPeople 1", "KillCops 1", "KillPeopleWithEyeLaser 1"));

    HitNPCContainer runOver = Kill(WeaponType::Grenade, "");
    runOver.playerVehicleKill = true;
    Facts().ReceiveEvent(runOver);
    EXPECT_THAT(Grown(), ElementsAre("KillPeople 1", "KillPeopleOnVehicle 1", "KillPeopleWithExplosion 1"));

    HitNPCContainer wounded = Kill(WeaponType::Range, "");
    wounded.npcWasDie = false;
    Facts().ReceiveEvent(wounded);
    EXPECT_THAT(Grown(), IsEmpty());
}

TEST_F(GameStatisticsManagerTest, VehiclesAreCountedWithTheirPeople)
{
    VehicleDestroyedContainer policeCar(true);
    policeCar.peopleInCar = 2;
    Facts().ReceiveEvent(policeCar);
    EXPECT_THAT(Grown(), ElementsAre("KillPeople 2", "KillDriverOrPassenger 2", "KillCops 2", "DestroyVehicles 1",
                                     "DestroyPoliceVehicles 1"));
    TrafficManagerContainer traffic;
    Facts().ReceiveEvent(traffic);
    EXPECT_THAT(Grown(), IsEmpty());
    traffic.isPlayerKill = true;
    Facts().ReceiveEvent(traffic);
    EXPECT_THAT(Grown(), ElementsAre("DestroyVehicles 1"));
}

TEST_F(GameStatisticsManagerTest, WrongCountsAndFormsAreIgnored)
{
    Statistics().SendEvent(Type::Jumping, 0);
    Statistics().SendEvent(Type::Jumping, -1.0f);
    Statistics().SendEvent(Type::Jumping, NAN);
    Statistics().SendEvent(Type::Jumping, "id", 1.0f);
    Statistics().SendEvent(Type::KillNPCWithGun, 1);
    Statistics().SendEvent(Type::KillNPCWithGun, "", 1.0f);
    Statistics().SendEvent(Type::KillNPCWithGun, "X", -1.0f);
    EXPECT_THAT(Grown(), IsEmpty());
    EXPECT_THAT(Statistics().GetRates(Type::KillNPCWithGun), IsEmpty());
    Statistics().SendEvent(Type::KillNPCWithGun, "X", 0.0f);
    EXPECT_THAT(Statistics().GetRates(Type::KillNPCWithGun), ElementsAre(Pair("X", 0.0f)));
}

TEST_F(GameStatisticsManagerTest, CountersOutliveTheProgram)
{
    world.Run(0.1f);
    Statistics().SendEvent(Type::Jumping, 2);
    Statistics().SendEvent(Type::KillNPCWithGun, "X", 1.5f);
    Statistics().SendEvent(Type::Walking, 0.25f); // saved every two seconds
    world.Run(2.5f);
    EndProgram();
    StartGame();
    EXPECT_EQ(Statistics().GetRate(Type::Jumping), 2.0f);
    EXPECT_EQ(Statistics().GetRate(Type::Walking), 0.25f);
    EXPECT_THAT(Statistics().GetRates(Type::KillNPCWithGun), ElementsAre(Pair("X", 1.5f)));
    EXPECT_TRUE(Bean<IPreferenceManager>().HasValue("GameStatisticsRateNone"));
    EXPECT_TRUE(Bean<IPreferenceManager>().HasValue("GameStatisticsFewRatesKillNPCWithGun"));
}

TEST_F(GameStatisticsManagerTest, StepsCountAfterThousandsOfKilometresToo)
{
    constexpr float far = 1e7f; // metres
    Statistics().SendEvent(Type::Driving, far);
    Statistics().SendEvent(Type::KillNPCWithGun, "X", far);
    for (const float expected : {far + 20.0f, far + 40.0f})
    {
        for (int i = 0; i < 1000; ++i)
        {
            Statistics().SendEvent(Type::Driving, 0.02f);
            Statistics().SendEvent(Type::KillNPCWithGun, "X", 0.02f);
        }
        EndProgram();
        StartGame();
        EXPECT_NEAR(Statistics().GetRate(Type::Driving), expected, 1.0f);
        EXPECT_NEAR(Statistics().GetRates(Type::KillNPCWithGun).at("X"), expected, 1.0f);
    }
}
