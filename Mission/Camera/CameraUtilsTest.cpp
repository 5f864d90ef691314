#include "Mission/Camera/CameraUtils.h"

#include "Mission/Camera/RotationByInput.h"

#include <gtest/gtest.h>

TEST(CameraUtilsTest, ADirectionIsTwoAngles)
{
    const Vector3 dir = CameraUtils::RotatedDir(Vector3::Forward, -30.0f, 120.0f, 0.0f); // up and to the right
    float rotX = 0.0f, rotZ = 0.0f;
    CameraUtils::ToSpherical(dir * 3.0f, rotX, rotZ);
    EXPECT_NEAR(rotX * RadiansToDegrees, 120.0f, 0.01f);
    EXPECT_NEAR(rotZ * RadiansToDegrees, 30.0f, 0.01f);
    EXPECT_LT(Distance(CameraUtils::ToCartesian(rotX, rotZ), dir), 0.001f);
}

TEST(CameraUtilsTest, InputTurnsTheViewWithinItsLimits)
{
    const RotationByInputParams parameters{Curve::Linear(0, 0, 1, 10 * DegreesToRadians),
                                           Curve::Linear(0, 0, 1, 50 * DegreesToRadians), 2.0f, 60.0f, -20.0f};
    const struct
    {
        Vector2 input;
        float pitch, yaw;
    } cases[] = {{{0, 0}, 0, 90}, {{1, 0.1f}, 10, 70}, {{-0.5f, 1}, 60, 100}, {{0, -1}, -20, 90}};
    for (const auto& [input, pitch, yaw] : cases)
    {
        const Vector3 angles =
            CameraUtils::CalculateCameraRotationByInput(Quaternion::Euler(0, 90, 0), input, parameters).EulerAngles();
        EXPECT_NEAR(DeltaAngle(pitch, angles.x), 0.0f, 0.01f) << pitch;
        EXPECT_NEAR(DeltaAngle(yaw, angles.y), 0.0f, 0.01f) << yaw;
    }
}

TEST(CameraUtilsTest, LevellingAViewIsNeverAWholeTurn)
{
    for (const float roll : {-2.0f, 2.0f})
    {
        const Quaternion tilted = Quaternion::Euler(10, 30, roll);
        const Quaternion level = CameraUtils::WithoutRoll(tilted);
        EXPECT_NEAR(level.Right().y, 0.0f, 0.001f);
        EXPECT_GT(Dot(level, tilted), 0.0f) << roll;
    }
}
