/*
 * Checks that small turns stay as they are, that larger ones end at the limit, and that only
 * sideways ones return true.
 */
#include "Common/Weapon/RotateLimiter.h"

#include <gtest/gtest.h>

TEST(RotateLimiterTest, TurnsBackWhatGoesTooFar)
{
    RotateLimiter limiter;
    limiter.yLimit = 40;
    // Lies just short of a full circle, so a turn to 30 counts as 35 degrees, not 325.
    const Quaternion north = Quaternion::Euler(0, 355, 0);

    Quaternion near = Quaternion::Euler(0, 30, 0);
    EXPECT_FALSE(limiter.ClampRotation(north, near));
    EXPECT_EQ(near, Quaternion::Euler(0, 30, 0));

    Quaternion aside = Quaternion::Euler(0, 55, 0);
    EXPECT_TRUE(limiter.ClampRotation(north, aside));
    EXPECT_NEAR(Angle(north, aside), 40.0f, 1.0f);

    Quaternion up = Quaternion::Euler(-60, 355, 0);
    EXPECT_FALSE(limiter.ClampRotation(north, up)) << "not to the side";
    EXPECT_NEAR(Angle(north, up), 40.0f, 1.0f);

    // The rotation left at 40 degrees above is now too far.
    limiter.ChangeCurrentYLimit(10);
    EXPECT_TRUE(limiter.ClampRotation(north, aside));
    EXPECT_NEAR(Angle(north, aside), 10.0f, 1.0f);
}
