#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Device/Device.h"
#include "Engine/Interface/Button.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/Gambles/WheelOfFortune/UI/IWheelOfFortuneView.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class GameWheelOfFortuneTest : public MissionTest
{
protected:
    GameWheelOfFortuneTest() : MissionTest(DefinePrize()) { Device::SetFacts({.hasNetwork = false}); }

    static std::string DefinePrize()
    {
        ContentFiles::Define("Databases/WheelOfFortune", R"({"class": "WheelOfFortuneDatabase", "rewards": [
            {"Reward": {"rewardName": "Weapon/Grenade/Usual", "count": 5}, "Consumable": true}]})");
        return {};
    }

    IGameWheelOfFortuneManager& OpenWheel()
    {
        Bean<IGameWheelOfFortuneTimeManager>().AddExtraTime(1000.0f);
        auto& wheel = Bean<IGameWheelOfFortuneManager>();
        for (int i = 0; i < 300 && !wheel.IsWheelActive(); ++i) // advertisements have a pause at first
            world.Run(1.0f);
        EXPECT_TRUE(wheel.IsWheelActive());
        return wheel;
    }
};
}

TEST_F(GameWheelOfFortuneTest, GivesGrenadesAsRoundsAndOnlyOnce)
{
    const std::string grenade = "Weapon/Grenade/Usual";
    auto& storage = Bean<IStorageManager>();
    const std::string rounds = Bean<IDatabaseManager>().GetInfo<RangeWeaponInfo>(grenade).ammoType;
    const int before = storage.GetItemCount(rounds);
    IGameWheelOfFortuneManager& wheel = OpenWheel();

    wheel.GetReward(false);
    wheel.GetReward(false);
    EXPECT_EQ(storage.GetItemCount(grenade), 1);
    EXPECT_EQ(storage.GetItemCount(rounds), before + 5);
    EXPECT_FALSE(wheel.IsWheelActive());
}

TEST_F(GameWheelOfFortuneTest, OwesWhatWasWonUntilItIsTaken)
{
    IGameWheelOfFortuneManager& wheel = OpenWheel();
    wheel.StopFortuneWheel();
    Bean<IGameWheelOfFortuneView>().Close(); // nobody has taken it
    EXPECT_FALSE(Bean<IStorageManager>().IsItemBought("Weapon/Grenade/Usual"));

    const std::string rounds = Bean<IDatabaseManager>().GetInfo<RangeWeaponInfo>("Weapon/Grenade/Usual").ammoType;
    const int before = Bean<IStorageManager>().GetItemCount(rounds);
    world.Run(10.0f);
    EXPECT_EQ(Bean<IStorageManager>().GetItemCount(rounds), before + 5);
}

// The first wheel is free. Later ones ask for a connection, but don't insist.
TEST_F(GameWheelOfFortuneTest, SpinsWithoutAConnection)
{
    const auto isShown = [](const char* button)
    { return Scenes::FindObject("Hud/Wheel/Panel")->Find(button)->IsActiveInHierarchy(); };
    OpenWheel();
    EXPECT_TRUE(isShown("Start"));
    EXPECT_FALSE(isShown("Retry"));
    Bean<IGameWheelOfFortuneView>().Close();

    OpenWheel();
    EXPECT_FALSE(isShown("Start"));
    EXPECT_TRUE(isShown("Retry"));
    Scenes::FindObject("Hud/Wheel/Panel/Spin")->Get<Button>()->Click();
    world.Run(2.5f);
    EXPECT_TRUE(isShown("Stop"));
    EXPECT_FALSE(isShown("Retry"));
}

TEST_F(GameWheelOfFortuneTest, WaitsUntilThePlayerHasLeisure)
{
    OpenWheel().CloseWheel();
    Bean<IGameWheelOfFortuneView>().Close();
    auto& police = Bean<IPoliceManager>();
    police.PlayerCreateCriminal(Criminal::KillCar, -1, Player().GetPlayerPosition());
    ASSERT_GT(police.CurrentCriminalStars(), 0);
    for (int i = 0; i < 100; ++i)
    {
        Bean<IGameWheelOfFortuneTimeManager>().AddExtraTime(1000.0f);
        police.PlayerCreateCriminal(Criminal::KillCar, -1, Player().GetPlayerPosition());
        world.Run(1.0f);
        ASSERT_FALSE(Bean<IGameWheelOfFortuneManager>().IsWheelActive());
    }
    police.ResetCriminalPoints();
    OpenWheel();
}
