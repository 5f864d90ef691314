#include "Mission/Vehicle/EngineSounds.h"

#include <gtest/gtest.h>

TEST(EngineSoundsTest, TheEngineRisesInEachGearWithoutAJump)
{
    EXPECT_NEAR(TrafficUtils::EnginePitch(0.0f), 0.55f, 0.001f);
    EXPECT_GT(TrafficUtils::EnginePitch(6.0f), 1.1f);
    EXPECT_LT(TrafficUtils::EnginePitch(7.5f), 0.95f);
    EXPECT_GT(TrafficUtils::EnginePitch(13.0f), 1.1f);
    for (float speed = 0.0f; speed < 40.0f; speed += 0.05f)
        EXPECT_NEAR(TrafficUtils::EnginePitch(speed), TrafficUtils::EnginePitch(speed + 0.05f), 0.035f) << speed;
}
