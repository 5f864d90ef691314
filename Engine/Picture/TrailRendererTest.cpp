/*
 * Checks in drawn pictures that a trail shows its last half second, vanishes once its object
 * rests, and starts empty when switched on again.
 */
#include "Engine/Picture/TrailRenderer.h"

#include "Engine/Testing/PictureTest.h"

class TrailRendererTest : public PictureTest
{
};

TEST_F(TrailRendererTest, ShowsTheLastPieceOfTheWayAndThenNothing)
{
    SceneObject& spark = *LoadScene(R"({"objects": [
        {"name": "Eye", "Camera": {"fieldOfView": 90, "background": "Colour", "backgroundColour": "#000000"}},
        {"name": "Spark", "position": [-10, 0, 10], "TrailRenderer": {"seconds": 0.5, "startWidth": 1, "endWidth": 1}}]})")
                              .Find("Spark");
    // A metre is 6 pixels at this distance, so x = 9 is looked for in column 134.
    const auto isSeenAt = [&](int x) { return Draw().At(80 + 6 * x, 60)[0] > 200; };
    for (int step = 1; step <= 20; ++step)
    {
        spark.SetPosition({static_cast<float>(step) - 10.0f, 0, 10});
        world.RunFrame(0.05f);
    }
    // At a metre per 0.05 seconds the trail reaches from 10 back to about 0; -3 was passed 0.65
    // seconds ago.
    EXPECT_TRUE(isSeenAt(9));
    EXPECT_TRUE(isSeenAt(2));
    EXPECT_FALSE(isSeenAt(-3)) << "It was there too long ago";
    world.Run(0.6f);
    EXPECT_FALSE(isSeenAt(9));

    spark.SetActive(false);
    spark.SetPosition({-10, 0, 10});
    spark.SetActive(true);
    world.RunFrame(0.05f);
    EXPECT_FALSE(isSeenAt(0)) << "A second use begins anew";
}
