#include "Mission/Camera/Behaviour/CameraBehaviour.h"

#include "Mission/Camera/ICameraDummy.h"

const std::string& CameraBehaviour::GetCurrentConfig() const
{
    static const std::string none;
    return none;
}

void CameraBehaviour::OnActivate(const CameraBehaviourReferences& newReferences, SceneObject*)
{
    references = newReferences;
}

void CameraBehaviour::OnDeactivate()
{
    references = {};
}

bool CameraBehaviour::HasRoom(const CameraPosture& posture, const Vector3& pivot, float& obstacleOffset) const
{
    references.cameraDummy->SetPosture(posture);
    return references.cameraDummy->PostureIsClear(pivot, obstacleOffset);
}
