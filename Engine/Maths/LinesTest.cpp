/*
 * Checks nearest points on a line, the rounding of a line's corners and the borders of the number
 * ranges, with points on the axes so that results can be worked out by hand.
 */
#include "Engine/Maths/Lines.h"

#include "Engine/Maths/Ranges.h"

#include <gtest/gtest.h>

TEST(LinesTest, APointFallsOnTheNearestPlaceOfALine)
{
    const Vector3 start{1, 0, 0}, end{5, 0, 0};
    EXPECT_EQ(ProjectPointLine({3, 2, 0}, start, end), (Vector3{3, 0, 0}));
    EXPECT_EQ(ProjectPointLine({-3, 2, 0}, start, end), start);
    EXPECT_EQ(ProjectPointLine({9, 2, 0}, start, end), end);
    EXPECT_EQ(ProjectPointLine({9, 2, 0}, start, start), start);
    // The point lies past the end at (5, 0, 0), 3 along and 4 across from it, hence 5.
    EXPECT_FLOAT_EQ(DistancePointLine({8, 4, 0}, start, end), 5.0f);
}

TEST(LinesTest, ARoundedLineKeepsItsEndsAndHasNoGaps)
{
    const std::vector<Vector3> corners{{0, 0, 0}, {10, 0, 0}, {10, 0, 10}, {20, 0, 10}};
    const std::vector<Vector3> line = GenerateBezierLine(corners, 5, 0.5f);
    // Four corners have two inner points, and 5 points for each make 10.
    ASSERT_EQ(line.size(), 10u);
    EXPECT_EQ(line.front(), corners.front());
    EXPECT_EQ(line[4], (Vector3{10, 0, 5}));
    EXPECT_EQ(line[4], line[5]);
    EXPECT_EQ(line.back(), corners.back());
    EXPECT_TRUE(GenerateBezierLine(std::span(corners).first(2), 5, 0.5f).empty());
}

TEST(RangesTest, EndsBelongToTheRangeButTheUpperWholeNumberIsNeverDrawn)
{
    const RangedFloat range{1.0f, 2.0f};
    EXPECT_TRUE(range.InRange(1.0f) && range.InRange(2.0f) && range.InRange(2.0000001f));
    EXPECT_FALSE(range.InRange(0.999f));
    const RangedInt one{1, 2};
    EXPECT_TRUE(one.InRange(2.0f));
    // The span is 1, so the scaled draw is cut to 0 whatever the generator gives.
    for (int i = 0; i < 100; ++i)
        EXPECT_EQ(one.Random(), 1);
}
