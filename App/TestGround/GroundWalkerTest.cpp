/*
 * Plays the scene Demos/TestGround for a while, condenses what happened into an Outcome, and holds
 * that against bounds and against a second playing. The bounds show that the crate, the seesaw and
 * the faller did something; the comparison of all final poses shows that a fresh World repeats it
 * exactly. Both parts are needed, since a scene in which nothing moves would repeat itself too.
 */
#include "App/TestGround/GroundWalker.h"

#include "Engine/Testing/WorldTest.h"

namespace
{
struct Outcome
{
    std::vector<float> places;
    float crateMove = 0.0f;
    float lowestTilt = 0.0f;
    float highestTilt = 0.0f;
    int falls = 0;
    float secondsLying = 0.0f;
    float wayAround = 0.0f; // how far the planner came behind the walls
};

Outcome PlayTestGround()
{
    World world;
    world.LoadScene("Demos/TestGround");
    Scene& scene = Scenes::Active();
    const SceneObject& crate = *scene.Find("Crate0");
    const Vector3 crateStart = crate.Position();
    const auto& faller = *scene.Find("Faller")->Get<GroundWalker>();

    Outcome outcome;
    // 1,000 frames of 0.02 s, so 20 seconds of play.
    for (int i = 0; i < 20 * 50; ++i)
    {
        world.RunFrame(0.02f);
        // Taken as the signed difference from 0, so that 357 degrees counts as a tilt of -3 and
        // not as a high one.
        const float tilt = DeltaAngle(0.0f, scene.Find("Seesaw")->EulerAngles().z);
        outcome.lowestTilt = std::min(outcome.lowestTilt, tilt);
        outcome.highestTilt = std::max(outcome.highestTilt, tilt);
        outcome.wayAround = std::max(outcome.wayAround, scene.Find("Planner")->Position().z);
        outcome.secondsLying += faller.IsLying() ? 0.02f : 0.0f;
    }
    outcome.crateMove = Distance(crate.Position(), crateStart);
    outcome.falls = faller.FallCount();
    // One fall is expected, and it must be over before the playing ends.
    EXPECT_FALSE(faller.IsLying());
    for (const auto& root : scene.Roots())
        root->Visit(
            [&](const SceneObject& object)
            {
                const Vector3 position = object.Position();
                const Quaternion& rotation = object.Rotation();
                // Seven floats an object, in the order of the visit, so another number or order of
                // objects also shows up as a difference.
                outcome.places.insert(outcome.places.end(), {position.x, position.y, position.z, rotation.x, rotation.y,
                                                             rotation.z, rotation.w});
                return true;
            });
    return outcome;
}
}

TEST(TestGroundTest, FiguresWalkPushTipFallAndStandUpTheSameWayEachTime)
{
    const Outcome first = PlayTestGround();
    EXPECT_GT(first.crateMove, 1.0f);
    EXPECT_LT(first.lowestTilt, -3.0f);
    EXPECT_GT(first.highestTilt, 3.0f);
    EXPECT_GT(first.wayAround, -5.0f);
    EXPECT_EQ(first.falls, 1);
    EXPECT_GT(first.secondsLying, 1.5f);
    EXPECT_LT(first.secondsLying, 8.0f);

    const Outcome second = PlayTestGround();
    ASSERT_EQ(first.places.size(), second.places.size());
    // Compares bits, with no tolerance: even 0.0 and -0.0 differ. The sizes must be equal by now,
    // or this would read past the shorter list.
    EXPECT_EQ(std::memcmp(first.places.data(), second.places.data(), first.places.size() * sizeof(float)), 0);
}
