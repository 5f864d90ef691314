#include "Mission/NPC/ObstacleAvoidance.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Testing/WorldTest.h"
#include "Mission/NPC/HumanoidMovementController.h"

namespace
{
class ObstacleAvoidanceTest : public WorldTest
{
protected:
    // Degrees to the right of the wish to go straight on, after so many seconds with these feelers touched.
    float Turn(float seconds, std::initializer_list<CollisionSensorType> touched, bool aim = false,
               bool isNearCorner = false)
    {
        for (; seconds > 0.0f; seconds -= 0.02f)
        {
            world.RunFrame(0.02f);
            for (const CollisionSensorType sensor : touched)
                avoidance.SensorBlocked(sensor);
            input = {.forwardInput = 1.0f, .lookDirection = Vector3::Forward, .aimInput = aim};
            avoidance.Steer(input, *body, isNearCorner);
            avoidance.DropSensorsStatus();
        }
        return SignedAngle(Vector3::Forward, input.lookDirection, Vector3::Up);
    }

    void SetUp() override
    {
        LoadScene(R"({"objects": [{"name": "Body"}]})", "Street");
        body = Scenes::FindObject("Body");
    }

    ObstacleAvoidance avoidance;
    HumanoidMovementInput input;
    SceneObject* body = nullptr;
};
}

TEST_F(ObstacleAvoidanceTest, TurnsAwayUntilTheWayIsFree)
{
    using enum CollisionSensorType;
    EXPECT_EQ(Turn(0.1f, {}), 0.0f);
    EXPECT_LT(Turn(0.02f, {Front, Right}), -5.0f);
    EXPECT_NEAR(input.forwardInput, 0.2f, 0.01f);
    const float further = Turn(0.5f, {Front, Right});
    EXPECT_LT(further, -25.0f);
    EXPECT_FLOAT_EQ(Turn(0.5f, {}), further); // past the corner
    EXPECT_EQ(Turn(0.7f, {}), 0.0f);
}

TEST_F(ObstacleAvoidanceTest, KeepsItsEyesOnATarget)
{
    using enum CollisionSensorType;
    EXPECT_EQ(Turn(0.5f, {Front, Left}, true), 0.0f);
    EXPECT_GT(input.sideInput, 0.05f);
}

TEST_F(ObstacleAvoidanceTest, GoesRoundWhatStandsBeforeACorner)
{
    using enum CollisionSensorType;
    EXPECT_EQ(Turn(0.5f, {Front, Right}, false, true), 0.0f); // the corner itself
    EXPECT_LT(Turn(1.0f, {Front, Right}, false, true), -40.0f);
}

TEST_F(ObstacleAvoidanceTest, KeepsToOneSideOfSomethingLong)
{
    using enum CollisionSensorType;
    EXPECT_LT(Turn(2.0f, {Front, Right}), -45.0f);
    EXPECT_EQ(Turn(1.5f, {}), 0.0f);
    EXPECT_LT(Turn(0.02f, {Front, Left}), 0.0f);
    Turn(4.0f, {});
    EXPECT_GT(Turn(0.02f, {Front, Left}), 0.0f);
}
