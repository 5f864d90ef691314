/*
 * Plays the wheel in a mission without a network, with a database whose only prize is five
 * grenades, so the outcome is known. OpenWheel moves the timer on and runs the world until the
 * manager opens the wheel by itself. The tests then act through the manager, the view or the real
 * buttons, and look at storage and at the scene.
 */
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Device/Device.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/Gambles/WheelOfFortune/UI/IWheelOfFortuneView.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/RewardUI/IGameRewardView.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class GameWheelOfFortuneTest : public MissionTest
{
protected:
    // DefinePrize is called as an argument of the base constructor, so the database is defined
    // before MissionTest is built. It is static because the object doesn't exist yet.
    GameWheelOfFortuneTest() : MissionTest(DefinePrize()) { Device::SetFacts({.hasNetwork = false}); }

    static std::string DefinePrize()
    {
        ContentFiles::Define("Databases/WheelOfFortune", R"({"class": "WheelOfFortuneDatabase", "rewards": [
            {"Reward": {"rewardName": "Weapon/Grenade/Usual", "count": 5}, "Consumable": true}]})");
        return {};
    }

    static void Click(const std::string& button)
    {
        Scenes::FindObject("Hud/Wheel/Panel/" + button)->Get<Button>()->Click();
    }

    IGameWheelOfFortuneManager& OpenWheel()
    {
        // Well over the default period of 240 seconds, so the timer is no longer what holds the
        // wheel back.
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
    // The first call has emptied the manager's currentReward, so this one must add nothing.
    wheel.GetReward(false);
    EXPECT_EQ(storage.GetItemCount(grenade), 1);
    // Exactly 5 holds only while the clip size divides 5 or is 0, since the manager rounds up to
    // whole clips.
    EXPECT_EQ(storage.GetItemCount(rounds), before + 5);
    EXPECT_FALSE(wheel.IsWheelActive());
}

TEST_F(GameWheelOfFortuneTest, OwesWhatWasWonUntilItIsTaken)
{
    IGameWheelOfFortuneManager& wheel = OpenWheel();
    // Writes the prize down as owed but puts nothing in storage, which is what the check after
    // closing relies on.
    wheel.StopFortuneWheel();
    Bean<IGameWheelOfFortuneView>().Close(); // nobody has taken it
    EXPECT_FALSE(Bean<IStorageManager>().IsItemBought("Weapon/Grenade/Usual"));

    const std::string rounds = Bean<IDatabaseManager>().GetInfo<RangeWeaponInfo>("Weapon/Grenade/Usual").ammoType;
    const int before = Bean<IStorageManager>().GetItemCount(rounds);
    // Time for SlowUpdate to find the debt and pay it without a wheel.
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
    // Closed without StopFortuneWheel, so no prize is owed and the next update is free to open
    // another wheel.
    Bean<IGameWheelOfFortuneView>().Close();

    OpenWheel();
    EXPECT_FALSE(isShown("Start"));
    EXPECT_TRUE(isShown("Retry"));
    const Text& label = *Scenes::FindObject("Hud/Wheel/Panel/NoInternet")->Get<Text>();
    // The label has to be fully visible first, or the drop after the click would prove nothing.
    world.Run(1.1f);
    EXPECT_EQ(label.GetColour().a, 1.0f);
    Click("Retry");
    world.Run(0.1f);
    EXPECT_LT(label.GetColour().a, 0.5f) << "a retry in vain is answered";

    EXPECT_FALSE(Bean<IGameWheelOfFortuneManager>().IsInterstitialShowed());
    Click("Spin");
    // The wheel reports the ad as asked for only once StartWheel has run, so the time after the
    // click is needed.
    world.Run(2.5f);
    EXPECT_TRUE(Bean<IGameWheelOfFortuneManager>().IsInterstitialShowed());
    EXPECT_TRUE(isShown("Stop"));
    EXPECT_FALSE(isShown("Retry"));
}

TEST_F(GameWheelOfFortuneTest, CreepsToThePrizeAtAnyFrameRate)
{
    auto& view = Bean<IGameWheelOfFortuneView>();
    const SceneObject& prize = *Scenes::FindObject("Hud/Wheel/Panel/Strip/7");
    const auto place = [&] { return prize.Get<LayoutRect>()->AnchoredPosition().x; };
    // A smooth 60 frames a second and a rough 10, since a large step could carry the strip past
    // its mark.
    for (const float frame : {1.0f / 60.0f, 0.1f})
    {
        // Empty items are enough, as only the movement counts here; there is one for each cell of
        // the view.
        view.SetItems(std::vector<WheelItemData>(view.GetItemsSize()));
        view.Open(7, true);
        EXPECT_FALSE(prize.Find("Won")->IsActive());
        Click("Spin");
        world.Run(2.5f);
        Click("Stop");
        float lastWay = 0.0f; // that was left to the marker
        // Stops at the frame in which the mark appears, so lastWay keeps the distance from just
        // before it. Nine seconds is the most the wheel may take.
        for (float time = 0.0f; time < 9.0f && !prize.Find("Won")->IsActive(); time += frame)
        {
            lastWay = place();
            world.RunFrame(frame);
        }
        EXPECT_TRUE(prize.Find("Won")->IsActive());
        EXPECT_EQ(place(), 0.0f);
        // The last step may be at most 54.4 at 0.1 seconds a frame and about 9.1 at 60 frames a
        // second, so the strip can't reach the prize with a jump.
        EXPECT_LE(std::abs(lastWay), 1600.0f * 0.34f * frame);
    }
    // Closing with a list of rewards must lead on to the reward window.
    view.Close({{.amount = 5}});
    EXPECT_FALSE(view.IsActive());
    EXPECT_TRUE(Bean<IGameRewardView>().IsActive());
}

TEST_F(GameWheelOfFortuneTest, WaitsUntilThePlayerHasLeisure)
{
    // A wheel that does open at first shows that nothing else in this mission keeps it away.
    OpenWheel().CloseWheel();
    Bean<IGameWheelOfFortuneView>().Close();
    auto& police = Bean<IPoliceManager>();
    police.PlayerCreateCriminal(Criminal::KillCar, -1, Player().GetPlayerPosition());
    ASSERT_GT(police.CurrentCriminalStars(), 0);
    for (int i = 0; i < 100; ++i)
    {
        // Timer and crime are renewed in every pass, so if the wheel stays away it is for want of
        // leisure and not of time.
        Bean<IGameWheelOfFortuneTimeManager>().AddExtraTime(1000.0f);
        police.PlayerCreateCriminal(Criminal::KillCar, -1, Player().GetPlayerPosition());
        world.Run(1.0f);
        ASSERT_FALSE(Bean<IGameWheelOfFortuneManager>().IsWheelActive());
    }
    police.ResetCriminalPoints();
    // With the stars gone the wheel must come again, which shows that the police alone held it
    // back.
    OpenWheel();
}
