#include "Common/Input/IInputManager.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/Behaviour/FreeFallCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"

// Behind somebody under a parachute: it shifts with the steering and leans half as far as he does.
class ParachuteCameraBehaviour final : public FreeFallCameraBehaviour
{
public:
    std::string_view GetName() const override { return CameraBehaviourNames::ParachuteCameraName; }

    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override
    {
        FreeFallCameraBehaviour::OnActivate(newReferences, target);
        actorMoveInput = {};
        oldOffset = {};
        references.inputManager->SubscribeToInputEvent(InputType::HorizontalMove, this,
                                                       &ParachuteCameraBehaviour::OnHorizontalMove);
        references.inputManager->SubscribeToInputEvent(InputType::Vertical, this,
                                                       &ParachuteCameraBehaviour::OnVertical);
    }

    void OnDeactivate() override
    {
        references.inputManager->UnsubscribeFromInputEvent(InputType::HorizontalMove, this,
                                                           &ParachuteCameraBehaviour::OnHorizontalMove);
        references.inputManager->UnsubscribeFromInputEvent(InputType::Vertical, this,
                                                           &ParachuteCameraBehaviour::OnVertical);
        FreeFallCameraBehaviour::OnDeactivate();
    }

private:
    void OnHorizontalMove(float value) { actorMoveInput.x = value; }
    void OnVertical(float value) { actorMoveInput.y = -value; }

    Vector3 GetOffset(const Quaternion& rotation) override
    {
        const Vector3& most = CurrentConfig().cameraOffsetBounds;
        const Vector3 shift{most.x * actorMoveInput.x, most.y * actorMoveInput.y, 0.0f};
        oldOffset = Slerp(oldOffset, shift, Time::Delta());
        return rotation * oldOffset + FreeFallCameraBehaviour::GetOffset(rotation);
    }

    Quaternion CalculateCameraRotationByTarget(const SceneObject& target, const Quaternion& current) override
    {
        if (!CurrentConfig().enableAutoRotation)
            return current;
        const Quaternion level = CameraUtils::WithoutRoll(SwingBehind(target, current, RotationSpeed()));
        const float halfBank = DeltaAngle(0.0f, target.EulerAngles().z) * 0.5f;
        return Quaternion::AngleAxis(halfBank, level.Forward()) * level;
    }

    Vector2 actorMoveInput;
    Vector3 oldOffset; // of the camera, to its right and up
};
static const ComponentClass<ParachuteCameraBehaviour> componentClass{"ParachuteCameraBehaviour"};
