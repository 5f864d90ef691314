#include "Mission/AnimationUtils/HumanoidIKUtilityExtensions.h"

Curve HumanoidIKUtilityExtensions::CreateCurve()
{
    return Curve({{0.0f, 0.0f}, {0.15f, 1.0f}, {1.15f, 1.0f}, {1.35f, 0.0f}});
}

float HumanoidIKUtilityExtensions::UpdateCurve(Curve& curve, float stayTime, float upTime, float downTime)
{
    const Curve::Key plateauEnd{stayTime + upTime, 1.0f};
    const Curve::Key end{plateauEnd.time + downTime, 0.0f};

    // The keys must not pass each other.
    if (end.time < curve.LastTime())
    {
        curve.MoveKey(2, plateauEnd);
        curve.MoveKey(3, end);
    }
    else
    {
        curve.MoveKey(3, end);
        curve.MoveKey(2, plateauEnd);
    }
    return end.time;
}
