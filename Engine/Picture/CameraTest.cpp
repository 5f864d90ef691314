/*
 * Checks the camera's conversions with numbers that can be worked out by hand, in perspective and
 * orthographic, on active and inactive cameras. Each test loads a scene with one camera at x = 10
 * that is turned by 90 degrees.
 */
#include "Engine/Picture/Camera.h"

#include "Engine/Testing/WorldTest.h"
#include "Engine/Window/Screen.h"

class CameraTest : public WorldTest
{
protected:
    // Twice as wide as high, so half the width seen is twice half the height.
    CameraTest() { Screen::SetSize(1600, 800); }

    Camera& Load(const std::string& fields, bool active = true)
    {
        // The fields follow a comma in the JSON, so there must be at least one.
        return *LoadScene(
                    R"({"objects": [{"name": "Eye", "tag": "MainCamera", "position": [10, 0, 0], "rotation": [0, 90, 0],
            "active": )" +
                    std::string(active ? "true" : "false") + R"(, "components": [{"class": "Camera", )" + fields +
                    "}]}]}")
                    .Find("Eye")
                    ->Get<Camera>();
    }
};

TEST_F(CameraTest, PointsGoThroughAllSpacesAndBack)
{
    // Looks along +x, so what lies at -z is on the right. At 90 degrees half the height is the distance.
    for (const bool isActive : {true, false})
    {
        const Camera& camera = Load(R"("fieldOfView": 90, "nearDistance": 1)", isActive);
        EXPECT_EQ(Camera::Main(), isActive ? &camera : nullptr);
        // The point is 10 ahead, 10 to the right and 5 up. Half the size there is 20 by 10, so
        // both come to 0.5 + 0.5 * 0.5.
        EXPECT_EQ(camera.WorldToViewport({20, 5, -10}), (Vector3{0.75f, 0.75f, 10}));
        EXPECT_EQ(camera.WorldToScreen({20, 5, -10}), (Vector3{1200, 600, 10}));
        EXPECT_EQ(camera.ScreenToWorld({1200, 600, 10}), (Vector3{20, 5, -10}));
        EXPECT_EQ(camera.ViewportRay({0.5f, 0.5f, 0}).origin, (Vector3{11, 0, 0}));
        // The middle of the upper edge, which at 90 degrees is 45 degrees up.
        EXPECT_EQ(camera.ScreenRay({800, 800, 0}).direction, (Vector3{1, 1, 0}).Normalised());

        // Behind it: mirrored, with a negative depth.
        EXPECT_EQ(camera.WorldToViewport({0, 5, 0}), (Vector3{0.5f, 0.25f, -10}));

        // The same place as 0.75 in the viewport, since 2 * 0.75 - 1 is 0.5.
        const Vector3 clip = (camera.ProjectionMatrix() * camera.ViewMatrix()).ProjectPoint({20, 5, -10});
        EXPECT_EQ(Vector2(clip.x, clip.y), (Vector2{0.5f, 0.5f}));
    }
}

TEST_F(CameraTest, OrthographicPointsKeepTheirPlaceAtAnyDepth)
{
    const Camera& camera = Load(R"("isOrthographic": true, "orthographicSize": 50)");
    EXPECT_EQ(camera.ViewportToWorld({0.5f, 1, 0}), (Vector3{10, 50, 0}));
    // Half the size is 100 by 50, and the point is 100 to the left and 50 down: the lower left
    // corner, 490 ahead.
    EXPECT_EQ(camera.WorldToViewport({500, -50, 100}), (Vector3{0, 0, 490}));
}
