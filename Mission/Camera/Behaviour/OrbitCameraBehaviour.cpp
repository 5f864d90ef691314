#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/Behaviour/SmoothCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraDummy.h"

// Circles its target by itself.
class OrbitCameraBehaviour final : public SmoothCameraBehaviour
{
public:
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override
    {
        SmoothCameraBehaviour::OnActivate(newReferences, target);
        postureToCheck = lastValidPosture;
    }

    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2&,
                                       bool) override
    {
        currentAlphaAngle += upRotationSpeed * Time::Delta();
        const Vector3 back = Quaternion::Euler(verticalAngle, currentAlphaAngle, 0.0f) * -Vector3::Forward;
        const Vector3 pivot = target.Position() + targetOffset;
        postureToCheck = {pivot + back * orbitRadius, LookAt(pivot, postureToCheck.position, target)};
        lastValidPosture = postureToCheck;
        float obstacleOffset;
        if (!HasRoom(postureToCheck, pivot, obstacleOffset))
            lastValidPosture.position += postureToCheck.rotation.Forward() * obstacleOffset;
        return Approach(currentPosture);
    }

    std::string_view GetName() const override { return CameraBehaviourNames::OrbitCameraName; }

    void Describe(Fields& fields) override
    {
        SmoothCameraBehaviour::Describe(fields);
        fields("orbitRadius", orbitRadius)("upRotationSpeed", upRotationSpeed)("verticalAngle", verticalAngle);
    }

private:
    float orbitRadius = 10.0f;
    float upRotationSpeed = 10.0f; // degrees a second
    float verticalAngle = 30.0f;

    CameraPosture postureToCheck;
    float currentAlphaAngle = 0.0f; // yaw, in degrees
};
static const ComponentClass<OrbitCameraBehaviour> componentClass{"OrbitCameraBehaviour"};
