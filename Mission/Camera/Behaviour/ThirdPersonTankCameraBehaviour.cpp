#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/Behaviour/ThirdPersonCarCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraDummy.h"

// For vehicles with a gun: it looks only where the player turns it.
class ThirdPersonTankCameraBehaviour final : public ThirdPersonCarCameraBehaviour
{
public:
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override
    {
        ThirdPersonCarCameraBehaviour::OnActivate(newReferences, target);
        if (target) // from where it is it draws back
            lastBackOffset = Distance(references.cameraDummy->GetPosture().position, target->Position());
    }

    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2& input,
                                       bool) override
    {
        Follow(target);
        const Quaternion rotation = TurnByInput(input, currentPosture.rotation);
        const Vector3 pivot = target.Position() + Vector3::Up * Offset().y;
        const Vector3 back = -rotation.Forward();
        const float backOffset = BackOffset();
        Vector3 position = pivot + back * backOffset;

        float obstacleOffset;
        if (HasRoom({position, rotation}, pivot, obstacleOffset))
            position = pivot + back * Lerp(lastBackOffset, backOffset, Time::Delta());
        else
        {
            position -= back * obstacleOffset;
            const float distance = Distance(position, pivot);
            if (backOffset >= distance)
                position += references.cameraDummy->GetLastCollisionNormal() *
                            (HalfWidth() * (backOffset - distance) / backOffset);
        }
        lastBackOffset = Distance(position, pivot);
        return {position, rotation};
    }

    std::string_view GetName() const override { return CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName; }

private:
    float lastBackOffset = 0.0f; // from the pivot
};
static const ComponentClass<ThirdPersonTankCameraBehaviour> componentClass{"ThirdPersonTankCameraBehaviour"};
