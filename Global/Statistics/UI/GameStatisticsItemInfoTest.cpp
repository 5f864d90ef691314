#include "Global/Statistics/UI/GameStatisticsItemInfo.h"

#include <gtest/gtest.h>

TEST(GameStatisticsItemInfoTest, ShowsACountOrTheFavourite)
{
    StatisticsData plain;
    EXPECT_EQ((GameStatisticsItemInfo{.data = &plain, .rate = 12}.ValueText()), "12");
    EXPECT_EQ((GameStatisticsItemInfo{.data = &plain, .rate = 12, .total = 50}.ValueText()), "12/50");

    StatisticsData keyed;
    keyed.multiValue = true;
    GameStatisticsItemInfo info{.data = &keyed};
    EXPECT_EQ(info.ValueText(), "-");
    info.rates = {{"Car/Van", 3.0f}, {"Car/Taxi", 7.0f}};
    EXPECT_EQ(info.ValueText(), "Taxi");
    info.descriptions = {{"Car/Taxi", "Yellow cab"}};
    EXPECT_EQ(info.ValueText(), "Yellow cab");
    info.rates = {{"Car/Van", 0.0f}, {"Car/Taxi", 0.0f}};
    EXPECT_EQ(info.ValueText(), "");
}
