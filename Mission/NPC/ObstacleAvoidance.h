#pragma once

#include "Mission/NPC/NPCEnums.h"

struct HumanoidMovementInput;
class SceneObject;

// Leads a body around what its feelers touch: turns further and further away from it.
class ObstacleAvoidance
{
public:
    void SensorBlocked(CollisionSensorType sensorType);
    void DropSensorsStatus() { frontBlocked = rightBlocked = leftBlocked = false; }

    // isNearCorner: the path turns here anyway, unless something large stands there.
    void Steer(HumanoidMovementInput& input, const SceneObject& body, bool isNearCorner);

private:
    bool IsTurnDue(const HumanoidMovementInput& input, const SceneObject& body) const;
    void TurnFurther();

    bool frontBlocked = false;
    bool rightBlocked = false;
    bool leftBlocked = false;
    float currentAvoidAngle = -1.0f;        // degrees; -1 for none
    float lastAvoidAngle = 0.0f;            // of the last obstacle
    double avoidStartTime = 0.0;            // of the last time that the front was blocked
    double lastChangeAvoidAngleTime = -1.0; // -1 for none
};
