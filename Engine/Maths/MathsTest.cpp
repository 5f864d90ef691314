/*
 * Pins down the numeric behaviour that other code may lean on: tolerances, rounding, the
 * directions in which angles turn, and what comes back for zero, empty or reversed input. Most
 * expected values are worked out by hand or from a closed formula, and a few tests compare two
 * ways to the same result. Vectors go through ExpectNear where rounding is allowed, while plain
 * equality on floats marks results that must be exact. The tests share no variables of their own;
 * the last one also draws from the shared random generator.
 */
#include "Engine/Maths/Curve.h"
#include "Engine/Maths/Random.h"
#include "Engine/Maths/Shapes.h"

#include <gtest/gtest.h>

#include <limits>

namespace
{
// The smallest step a float can take from 0, used to probe the floor of the tolerance in
// NearlyEqual.
constexpr float Smallest = std::numeric_limits<float>::denorm_min();
constexpr float Tiny = 1e-6f;

// Compares by distance, so the tolerance can be chosen for each check, and prints both vectors
// when it fails.
void ExpectNear(const Vector3& actual, const Vector3& expected, float tolerance = 1e-4f)
{
    EXPECT_LT(Distance(actual, expected), tolerance) << actual.x << ", " << actual.y << ", " << actual.z << " is not "
                                                     << expected.x << ", " << expected.y << ", " << expected.z;
}
}

TEST(MathsTest, FloatsAreNearlyEqualWithinRounding)
{
    struct Case
    {
        float a, b;
        bool areEqual;
    };
    // The tolerance is a millionth of the larger number: at 1e6 it is about 1, so a difference of
    // 0.5 passes. Beside 0 it shrinks to the floor of 8 smallest steps, and as the comparison is
    // strict, 7 steps pass and 8 do not.
    for (const Case& c : {Case{1.0f, 1.0f + 5e-7f, true},
                          {1.0f, 1.000002f, false},
                          {1e6f, 1e6f + 0.5f, true},
                          {0.0f, 7 * Smallest, true},
                          {0.0f, 8 * Smallest, false},
                          {0.0f, 1e-6f, false},
                          {-1.0f, 1.0f, false}})
        EXPECT_EQ(NearlyEqual(c.a, c.b), c.areEqual) << c.a << " and " << c.b;
}

TEST(MathsTest, RoundsHalvesToTheEvenNeighbour)
{
    // Besides the halves, numbers too large for an int stop at its limits and NaN becomes 0.
    // 8388609.5 is above 2^23, where a float has no halves left, so it comes out right only if the
    // whole way is done in double.
    const std::pair<double, int> cases[] = {{0.5, 0},
                                            {1.5, 2},
                                            {2.5, 2},
                                            {-0.5, 0},
                                            {-1.5, -2},
                                            {-2.5, -2},
                                            {2.4999, 2},
                                            {2.5001, 3},
                                            {1e300, INT32_MAX},
                                            {-1e300, INT32_MIN},
                                            {NAN, 0},
                                            {0.1f, 0},
                                            {8388609.5, 8388610}};
    for (const auto& [value, rounded] : cases)
        EXPECT_EQ(RoundToInt(value), rounded) << value;
}

TEST(MathsTest, ShortVectorsHaveNoDirection)
{
    // The length below which a vector counts as having no direction lies between these two.
    ExpectNear(Vector3{1e-5f, 0, 0}.Normalised(), Vector3::Zero, 1e-9f);
    ExpectNear(Vector3{2e-5f, 0, 0}.Normalised(), Vector3::Right, 1e-6f);
    EXPECT_TRUE((Vector3{1, 2, 3} == Vector3{1, 2, 3.000009f}));
    EXPECT_FALSE((Vector3{1, 2, 3} == Vector3{1, 2, 3.00002f}));
    // Vectors too short to measure give an angle of 0 instead of NaN; ten times longer, the right
    // angle must be found.
    EXPECT_EQ(Angle(Vector3{1e-8f, 0, 0}, Vector3{0, 1e-8f, 0}), 0.0f);
    EXPECT_NEAR(Angle(Vector3{1e-7f, 0, 0}, Vector3{0, 1e-7f, 0}), 90.0f, 1e-3f);
    // A zero normal describes no plane, so the vector is expected back unchanged.
    ExpectNear(ProjectOnPlane({1, 2, 3}, Vector3::Zero), {1, 2, 3});
    ExpectNear(ProjectOnPlane({1, 2, 3}, {0, 5, 0}), {1, 0, 3});
}

TEST(MathsTest, EulerAnglesTurnRollThenPitchThenYaw)
{
    // These three fix the signs: positive yaw turns forward to the right, positive pitch looks
    // down, positive roll lifts the right side.
    ExpectNear(Quaternion::Euler(0, 90, 0).Forward(), Vector3::Right);
    ExpectNear(Quaternion::Euler(90, 0, 0).Forward(), -Vector3::Up);
    ExpectNear(Quaternion::Euler(0, 0, 90).Right(), Vector3::Up);
    const Vector3 point{1, 2, 3};
    const Quaternion yaw = Quaternion::Euler(0, 50, 0), pitch = Quaternion::Euler(30, 0, 0),
                     roll = Quaternion::Euler(0, 0, 20);
    // The rightmost factor acts first, so the roll stands next to the point.
    ExpectNear(Quaternion::Euler(30, 50, 20) * point, yaw * (pitch * (roll * point)));
}

TEST(MathsTest, EulerAnglesAreReadBackInOneTurn)
{
    // Pairs of angles set and angles read. A pitch of 100 leans over backwards and is read as 80
    // with yaw and roll turned by 180, which is the same rotation.
    const std::pair<Vector3, Vector3> cases[] = {
        {{0, 0, 0}, {0, 0, 0}},        {{0, 0, 100}, {0, 0, 100}},     {{0, 0, -100}, {0, 0, 260}},
        {{0, 725, 0}, {0, 5, 0}},      {{-30, 20, 10}, {330, 20, 10}}, {{30, 200, 300}, {30, 200, 300}},
        {{100, 0, 0}, {80, 180, 180}}, {{90, 30, 0}, {90, 30, 0}},     {{-90, 30, 0}, {270, 30, 0}},
    };
    // The wide tolerance is for pitches near 90: a sine one float step below 1 already gives an
    // angle about 0.02 degrees short.
    for (const auto& [set, read] : cases)
        ExpectNear(Quaternion::Euler(set).EulerAngles(), read, 0.05f);

    // A wheel that only rolls must read exactly so.
    for (float angle = -720.0f; angle < 720.0f; angle += 7.3f)
    {
        const Vector3 angles = Quaternion::Euler(0, 0, angle).EulerAngles();
        // A roll leaves forward at exactly (0, 0, 1), so no tolerance is needed here.
        EXPECT_EQ(angles.x, 0.0f);
        EXPECT_EQ(angles.y, 0.0f);
        EXPECT_GE(angles.z, 0.0f);
        EXPECT_LT(angles.z, 360.0f);
    }
}

TEST(MathsTest, LookRotationIsAlwaysARotation)
{
    EXPECT_EQ(Quaternion::LookRotation(Vector3::Zero), Quaternion::Identity);
    // Straight up and straight down are parallel to the default up vector and take the fallback
    // through FromTo.
    for (const Vector3& direction : {Vector3{1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, -1}, {1, 2, 3}, {0, 1e-3f, 1e-4f}})
        ExpectNear(Quaternion::LookRotation(direction).Forward(), direction.Normalised());
    // The up vector is just a hint: its part along the direction is dropped, which leaves (0, 1,
    // 0).
    ExpectNear(Quaternion::LookRotation(Vector3::Right, {1, 1, 0}).Up(), Vector3::Up);
}

TEST(MathsTest, RotationsGoTheShorterWay)
{
    // The half angles are 175 and 5 degrees, so the dot product is cos 170, about -0.98. This
    // makes both functions flip a sign to pass through 0 instead of 180.
    const Quaternion from = Quaternion::Euler(0, 350, 0), to = Quaternion::Euler(0, 10, 0);
    for (const Quaternion& middle : {Slerp(from, to, 0.5f), Lerp(from, to, 0.5f)})
        ExpectNear(middle.Forward(), Vector3::Forward);
    EXPECT_NEAR(Angle(from, to), 20.0f, 0.01f);
    EXPECT_EQ(Angle(from, Quaternion::Euler(0, 350.05f, 0)), 0.0f) << "nearer than rounding";
    // A t of 7 is cut to 1.
    ExpectNear(Slerp(from, to, 7.0f).Forward(), to.Forward());
    EXPECT_NEAR(Angle(TurnTowards(from, to, 5.0f), to), 15.0f, 0.01f);
    EXPECT_NEAR(DeltaAngle(350, 10), 20, 1e-4f);
    EXPECT_NEAR(DeltaAngle(10, 350), -20, 1e-4f);

    for (const Vector3& direction : {Vector3::Right, Vector3::Up, Vector3::Forward, Vector3{1, 2, -3}})
    {
        // Opposite directions have no cross product to turn about, so this reaches the branch that
        // picks an axis itself.
        ExpectNear(Quaternion::FromTo(direction, -direction) * direction, -direction);
        // The lengths 1 and 3 times that of the direction blend to 2, while the direction stops
        // halfway through the half turn, at a right angle.
        const Vector3 half = Slerp(direction, direction * -3.0f, 0.5f);
        EXPECT_NEAR(half.Length(), 2.0f * direction.Length(), 1e-4f);
        EXPECT_NEAR(Dot(half, direction), 0.0f, 1e-3f);
    }
    EXPECT_NEAR(SignedAngle(Vector3::Forward, Vector3::Right, Vector3::Up), 90.0f, 1e-3f);
}

TEST(MathsTest, SmoothDampReachesTheTargetAndNothingElse)
{
    float velocity = 3.0f;
    // No smoothing time means a jump to the target; no elapsed time, below, leaves both value and
    // velocity alone.
    EXPECT_EQ(SmoothDamp(1.0f, 5.0f, velocity, 0.0f, 0.1f), 5.0f);
    velocity = 3.0f;
    EXPECT_EQ(SmoothDamp(1.0f, 5.0f, velocity, 0.5f, 0.0f), 1.0f);
    EXPECT_EQ(velocity, 3.0f);

    // The exact spring x(t) = target - (d + (d * w) * t) * exp(-w * t) with w = 2 / smoothTime.
    float value = 0.0f;
    velocity = 0.0f;
    for (int i = 0; i < 50; ++i)
        value = SmoothDamp(value, 10.0f, velocity, 0.5f, 0.01f);
    // Here w is 4 and 50 steps of 0.01 make t 0.5, so the exact spring stands at about 5.94.
    EXPECT_NEAR(value, 10.0f - (10.0f + 10.0f * 4.0f * 0.5f) * std::exp(-4.0f * 0.5f), 0.1f);
    for (int i = 0; i < 1000; ++i)
    {
        value = SmoothDamp(value, 10.0f, velocity, 0.5f, 0.01f);
        EXPECT_LE(value, 10.0f);
    }
    EXPECT_NEAR(value, 10.0f, 1e-4f);
    velocity = 0.0f;
    // A top speed of 2 over a smoothing time of 0.1 limits the reach of one call to 0.2.
    EXPECT_LE(SmoothDamp(0.0f, 100.0f, velocity, 0.1f, 0.1f, 2.0f), 0.2f + Tiny);
}

TEST(MathsTest, CurvesMeetTheirKeysExactly)
{
    // The keys are handed over out of order, and times outside them must read the nearest end.
    const Curve curve({{3, 0.3f, 100, 100}, {1, 0.1f, 100, 100}, {2, 0.7f, 100, 100}});
    for (const auto& [time, value] : {std::pair{1.0f, 0.1f}, {2.0f, 0.7f}, {3.0f, 0.3f}, {-5.0f, 0.1f}, {9.0f, 0.3f}})
        EXPECT_EQ(curve.Evaluate(time), value);
    EXPECT_EQ(Curve().Evaluate(1.0f), 0.0f);

    for (int i = 0; i <= 5; ++i) // not 0.99999994, which is cut to 0
        EXPECT_EQ(Curve::Linear(0, 1, 10, 6).Evaluate(2.0f * i), 1.0f + i);
    // 0.25 squared times (3 - 0.5) is 0.15625.
    EXPECT_NEAR(Curve::EaseInOut(0, 0, 1, 1).Evaluate(0.25f), 0.15625f, 1e-6f);

    Curve plateau({{0, 0}, {1, 1}, {2, 1}, {3, 0}});
    // Between two equal keys the curve must stay exactly flat, without a bulge.
    for (float time = 1.0f; time <= 2.0f; time += 0.01f)
        EXPECT_EQ(plateau.Evaluate(time), 1.0f);
    // Moved to 2.5, the key passes the one at 2, so its index changes from 1 to 2.
    EXPECT_EQ(plateau.MoveKey(1, {2.5f, 0.5f}), 2);
    EXPECT_EQ(plateau.Evaluate(2.5f), 0.5f);
}

TEST(MathsTest, BoxesAndRays)
{
    const Bounds box = Bounds::FromSize({0, 0, 10}, {2, 2, 2});
    // The corner itself belongs to the box.
    EXPECT_TRUE(box.Contains({1, 1, 11}));
    EXPECT_FALSE(box.Contains({1, 1, 11.01f}));
    float distance = -1.0f;
    EXPECT_TRUE(box.Raycast({{0, 0, 0}, Vector3::Forward}, distance));
    EXPECT_FLOAT_EQ(distance, 9.0f);
    // A ray that starts inside hits at distance 0; one that starts beyond the box misses.
    EXPECT_TRUE(box.Raycast({{0, 0, 10}, Vector3::Forward}, distance));
    EXPECT_EQ(distance, 0.0f);
    EXPECT_FALSE(box.Raycast({{0, 0, 20}, Vector3::Forward}, distance));
    EXPECT_FALSE(box.Raycast({{0, 2, 0}, Vector3::Forward}, distance));

    // With 90 degrees and an aspect of 1 the view is as wide to each side as it is deep. At depth
    // 50 it ends at x = 50, which cuts the unit box there in half, while the one at 52 begins at
    // 51.5 and is out.
    const Frustum frustum = FrustumOf(Matrix4::Perspective(90, 1, 1, 100));
    const auto isSeen = [&](const Vector3& centre)
    { return Intersects(frustum, Bounds::FromSize(centre, Vector3::One)); };
    EXPECT_TRUE(isSeen({0, 0, 50}));
    EXPECT_TRUE(isSeen({50, 0, 50}));
    EXPECT_FALSE(isSeen({52, 0, 50}));
    EXPECT_FALSE(isSeen({0, 0, -5}));
    EXPECT_FALSE(isSeen({0, 0, 102}));
}

TEST(MathsTest, RandomNumbersStayInTheirRangeAndRepeat)
{
    RandomGenerator a(777), b(777);
    bool isLowSeen = false, isHighSeen = false;
    for (int i = 0; i < 1000; ++i)
    {
        const int number = a.Range(-2, 3);
        EXPECT_EQ(number, b.Range(-2, 3));
        ASSERT_TRUE(number >= -2 && number < 3);
        isLowSeen |= number == -2;
        isHighSeen |= number == 2;
        const float real = a.Range(5.0f, 6.0f);
        ASSERT_TRUE(real >= 5.0f && real <= 6.0f);
        // Stands for the number that a spent on its float, so that both generators stay in step.
        b.Next();
        ASSERT_LE(Random::InsideUnitCircle().Length(), 1.0f + Tiny);
    }
    EXPECT_TRUE(isLowSeen && isHighSeen);
    // Empty and reversed ranges return the low end.
    EXPECT_EQ(a.Range(4, 4), 4);
    EXPECT_EQ(a.Range(4, 1), 4);
}
