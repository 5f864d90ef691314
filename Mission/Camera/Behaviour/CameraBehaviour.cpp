#include "Mission/Camera/Behaviour/CameraBehaviour.h"

#include "Common/Input/IInputManager.h"
#include "Mission/Camera/ICameraDummy.h"

#include <algorithm>

namespace
{
constexpr float PictureAtOneMetre = 0.6f; // half its height
constexpr float StickHeld = 0.1f;         // less is mostly noise
constexpr float TowardsCamera = 0.7f;     // cosine of the angle to straight back
}

const std::string& CameraBehaviour::GetCurrentConfig() const
{
    static const std::string none;
    return none;
}

void CameraBehaviour::OnActivate(const CameraBehaviourReferences& newReferences, SceneObject*)
{
    references = newReferences;
    references.inputManager->SubscribeToInputEvent(InputType::HorizontalMove, this, &CameraBehaviour::OnStickAside,
                                                   true);
    references.inputManager->SubscribeToInputEvent(InputType::VerticalMove, this, &CameraBehaviour::OnStickAhead, true);
}

void CameraBehaviour::OnDeactivate()
{
    references.inputManager->UnsubscribeFromInputEvent(InputType::HorizontalMove, this, &CameraBehaviour::OnStickAside);
    references.inputManager->UnsubscribeFromInputEvent(InputType::VerticalMove, this, &CameraBehaviour::OnStickAhead);
    references = {};
}

float CameraBehaviour::SwingShare() const
{
    return Clamp01(1.0f + stick.y / std::max(stick.Length(), StickHeld) / TowardsCamera);
}

bool CameraBehaviour::HasRoom(const CameraPosture& posture, const Vector3& pivot, float& obstacleOffset) const
{
    references.cameraDummy->SetPosture(posture);
    return references.cameraDummy->PostureIsClear(pivot, obstacleOffset);
}

float CameraBehaviour::PictureEdge() const
{
    float halfWidth, halfHeight;
    references.cameraManager->GetNearClipPlaneSize(halfWidth, halfHeight);
    return PictureAtOneMetre * halfWidth / halfHeight;
}
