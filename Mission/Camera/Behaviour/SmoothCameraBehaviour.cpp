#include "Mission/Camera/Behaviour/SmoothCameraBehaviour.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/ICameraDummy.h"

void SmoothCameraBehaviour::Describe(Fields& fields)
{
    fields("targetOffset", targetOffset);
    fields("positionLerpSpeed", positionLerpSpeed)("rotationLerpSpeed", rotationLerpSpeed);
}

void SmoothCameraBehaviour::OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target)
{
    CameraBehaviour::OnActivate(newReferences, target);
    lastValidPosture = references.cameraDummy->GetPosture();
}

Quaternion SmoothCameraBehaviour::LookAt(const Vector3& pivot, const Vector3& eye, const SceneObject& target)
{
    const Vector3 direction = pivot - eye;
    return direction.IsZero() ? target.Rotation() : Quaternion::LookRotation(direction);
}

CameraPosture SmoothCameraBehaviour::Approach(const CameraPosture& currentPosture) const
{
    return {Lerp(currentPosture.position, lastValidPosture.position, Time::Delta() * positionLerpSpeed),
            Lerp(currentPosture.rotation, lastValidPosture.rotation, Time::Delta() * rotationLerpSpeed)};
}
