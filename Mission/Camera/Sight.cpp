#include "Mission/Camera/Sight.h"

#include "Engine/Physics/Physics.h"
#include "Mission/Camera/ICameraManager.h"

constexpr float SightMargin = 0.1f; // of the screen, for what stands out of the middle
constexpr float SightHeight = 1.0f; // metres

bool IsInSight(const Vector3& place, const ICameraManager& cameraManager, LayerMask houses)
{
    const Vector3 onScreen = cameraManager.WorldToViewportPoint(place);
    const auto isOn = [](float part) { return part > -SightMargin && part < 1.0f + SightMargin; };
    if (onScreen.z <= 0.0f || !isOn(onScreen.x) || !isOn(onScreen.y))
        return false;
    RaycastHit hit;
    return !Physics::Linecast(cameraManager.GetGameCameraPosition(), place + Vector3::Up * SightHeight, hit, houses,
                              Triggers::Ignored);
}
