#include "Global/DailyRewards/IDailyRewardManager.h"

#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/TimeManager/ITimeManager.h"

namespace
{
// A server whose time the test sets.
class RewardClock final : public Component, public ITimeManager
{
public:
    DateTime GetCurrentDateTime() const override { return now; }
    double GetCurrentUTCUnixMilliseconds() const override { return 0.0; }
    bool GetServerTime() const override { return isKnown; }
    bool GetServerTime(DateTime& time) const override
    {
        time = now;
        return isKnown;
    }
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}

    static inline DateTime now;
    static inline bool isKnown = true;
};
const ComponentClass<RewardClock> rewardClockClass{"TestRewardClock"};

class DailyRewardManagerTest : public ServicesTest
{
protected:
    DailyRewardManagerTest()
    {
        RewardClock::now = {2030, 5, 1, 10};
        RewardClock::isKnown = true;
    }

    // Each week has as many days as its number says; a day of week N gives N coins.
    void Start(const std::vector<int>& weeks)
    {
        std::string entities;
        for (size_t i = 0; i < weeks.size(); ++i)
        {
            entities += std::string(i ? "," : "") + R"({"class": "RewardWeek", "weekIndex": "Week)" +
                        std::to_string(i) + R"(", "daysWithRewards": [)";
            for (int day = 0; day < weeks[i]; ++day)
                entities += std::string(day ? "," : "") + R"({"rewards": [{"rewardName": "Coin", "count": )" +
                            std::to_string(i + 1) + "}]}";
            entities += "]}";
        }
        StartWith(entities);
    }
    void StartWith(const std::string& weeks)
    {
        StartServices(LoadSceneManager + "," + Preferences +
                      R"(, "TestTracking", "TestStatistics", "SlotsManager", "StorageManager", "TestRewardClock",
            "DailyRewardManager", {"class": "DatabaseManager",
            "currencyDatabase": {"class": "CurrencyDatabase", "entities": [{"class": "CurrencyInfo", "currencyName": "Coin"}]},
            "clothesDatabase": {"class": "ClothesDatabase", "entities": [{"class": "ClothesInfo", "clothesName": "Cap"}]},
            "dailyRewardsDatabase": {"class": "DailyRewardsDatabase", "entities": [)" +
                      weeks + "]}}");
    }

    IDailyRewardManager& Manager() { return Bean<IDailyRewardManager>(); }
    int Coins() { return Bean<IStorageManager>().GetItemCount("Coin"); }

    // What the player sees: the length of the week, the day, and the days that were taken. "-" without a reward.
    std::string Look()
    {
        if (!Manager().DoesAnyDailyRewardAvailable())
            return "-";
        const CurrentRewardWeek week = Manager().GetCurrentWeekRewards();
        std::string result = std::to_string(week.days.size()) + ":" + std::to_string(week.currentDayIndex) + " ";
        for (const int accepted : week.acceptedDays)
            result += accepted ? "x" : ".";
        return result;
    }
    std::string Claim()
    {
        const std::string look = Look();
        Manager().GiveCurrentDayReward();
        return look;
    }
    static void Wait(double hours) { RewardClock::now = RewardClock::now + TimeSpan::FromHours(hours); }
};
}

TEST_F(DailyRewardManagerTest, PaysOnceADayAndLeavesOutMissedDays)
{
    Start({4, 2});
    EXPECT_EQ(Claim(), "4:0 ....");
    EXPECT_EQ(Coins(), 1);
    Manager().GiveCurrentDayReward(); // a second tap
    EXPECT_EQ(Coins(), 1);
    Wait(23.9);
    EXPECT_EQ(Look(), "-");
    Wait(0.1);
    EXPECT_EQ(Claim(), "4:1 x...");
    Wait(48);
    EXPECT_EQ(Claim(), "4:3 xx..");
    EXPECT_EQ(Coins(), 3);

    RewardClock::isKnown = false;
    Wait(48);
    EXPECT_EQ(Look(), "-");
}

TEST_F(DailyRewardManagerTest, AClockThatRanAheadCostsNoDay)
{
    Start({4});
    Wait(24 * 400);
    Claim();
    Wait(-24 * 400);
    EXPECT_EQ(Claim(), "4:1 x...");
    EXPECT_EQ(Look(), "-");
}

TEST_F(DailyRewardManagerTest, AWeekThatNobodyLookedAtCloselyIsNotLost)
{
    Start({1, 2});
    Claim();
    Wait(24);
    EXPECT_EQ(Look(), "2:0 .."); // dismissed
    Wait(72);
    EXPECT_EQ(Look(), "2:0 ..");

    world.Run(4.0f); // saved
    EndProgram();
    Start({1, 2});
    EXPECT_EQ(Claim(), "2:0 ..");
}

TEST_F(DailyRewardManagerTest, WeeksComeInTurnsWithoutTheFirst)
{
    Start({1, 2, 3});
    Claim();
    std::string weeks;
    for (int i = 0; i < 8; ++i)
    {
        Wait(24 * 4); // beyond the end of any week
        weeks += Claim().front();
    }
    for (size_t i = 0; i < weeks.size(); i += 2)
        EXPECT_NE(weeks[i], weeks[i + 1]) << weeks; // each of the two once in a cycle
    EXPECT_EQ(weeks.find('1'), std::string::npos) << weeks;
}

TEST_F(DailyRewardManagerTest, OneWeekAloneBeginsAgain)
{
    Start({2});
    Claim();
    Wait(24 * 5);
    EXPECT_EQ(Claim(), "2:0 ..");
    Wait(24);
    EXPECT_EQ(Claim(), "2:1 x.");
}

TEST_F(DailyRewardManagerTest, WhatIsKeptComesOnceButIsStillShown)
{
    StartWith(R"({"class": "RewardWeek", "weekIndex": "Week", "daysWithRewards": [
        {"rewards": [{"rewardName": "Cap", "count": 1}, {"rewardName": "Coin", "count": 2}]}]})");
    std::string shown;
    for (int i = 0; i < 3; ++i)
    {
        EXPECT_TRUE(Manager().DoesAnyDailyRewardAvailable());
        shown += std::to_string(Manager().GetCurrentWeekRewards().days[0].rewards.size());
        Manager().GiveCurrentDayReward();
        EXPECT_EQ(Bean<IStorageManager>().GetItemCount("Cap"), 1);
        EXPECT_EQ(Coins(), 2 * i + 2);
        Wait(24);
    }
    EXPECT_EQ(shown, "222");
}
