#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/Behaviour/SmoothCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraDummy.h"

// Circles its target as the player wants, all the way over it too.
class ControllableOrbitCameraBehaviour final : public SmoothCameraBehaviour
{
public:
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override
    {
        SmoothCameraBehaviour::OnActivate(newReferences, target);
        positionToCheck = lastValidPosture.position;
    }

    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2& input,
                                       bool) override
    {
        currentAlphaAngle -= input.x * upRotationMaxSpeed * Time::Delta();
        currentBetaAngle += input.y * rightRotationMaxSpeed * Time::Delta();
        const Vector3 back = Quaternion::Euler(currentBetaAngle, currentAlphaAngle, 0.0f) * -Vector3::Forward;
        const Vector3 pivot = target.Position() + targetOffset;
        lastValidPosture.rotation = LookAt(pivot, positionToCheck, target);
        lastValidPosture.position = positionToCheck = pivot + back * orbitRadius;
        float obstacleOffset;
        if (!HasRoom(lastValidPosture, pivot, obstacleOffset))
            lastValidPosture.position +=
                lastValidPosture.rotation.Forward() * (obstacleOffset + references.cameraDummy->GetSize());
        return Approach(currentPosture);
    }

    std::string_view GetName() const override { return CameraBehaviourNames::ControllableOrbitCameraName; }

    void Describe(Fields& fields) override
    {
        SmoothCameraBehaviour::Describe(fields);
        fields("orbitRadius", orbitRadius);
        fields("upRotationMaxSpeed", upRotationMaxSpeed)("rightRotationMaxSpeed", rightRotationMaxSpeed);
    }

private:
    float orbitRadius = 10.0f;
    float upRotationMaxSpeed = 60.0f; // degrees a second
    float rightRotationMaxSpeed = 60.0f;

    Vector3 positionToCheck;
    float currentAlphaAngle = 0.0f; // yaw, in degrees
    float currentBetaAngle = 0.0f;  // pitch
};
static const ComponentClass<ControllableOrbitCameraBehaviour> componentClass{"ControllableOrbitCameraBehaviour"};
