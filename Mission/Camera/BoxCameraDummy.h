#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Mission/Camera/CameraDummy.h"

class Rigidbody;

// A thin box where the camera's near plane would be. It also looks for what lies between its pivot and itself.
class BoxCameraDummy final : public CameraDummy
{
public:
    using RequiredComponents = Types<Rigidbody, BoxCollider>;
    using CameraDummy::PostureIsClear;

    bool PostureIsClear(SceneObject* followTransform, const Vector3& targetPosition, float& maxOffset) override;
    void SetPosture(const CameraPosture& posture) override;
    void ChangeSize(float halfWidth, float halfHeight) override;
    float GetSize() const override { return Box().Centre().z + dummyLength; }
    void ChangeNearPlaneOffset(float offset) override { Box().SetCentre({0.0f, 0.0f, offset}); }
    Vector3 GetLastCollisionNormal() const override { return resultVector.Normalised(); }

    void Describe(Fields& fields) override;

private:
    BoxCollider& Box() const { return *Object().Get<BoxCollider>(); }

    // How far a point lies beyond the first obstacle on the way to it; else barely more than 0.
    float OffsetOf(const Vector3& point, const Vector3& targetPosition, const SceneObject* followTransform);

    // Set by designers
    float dummyLength = 0.1f;
    float sizeMultiplier = 1.0f;
    LayerMask layerMask; // of what blocks the view

    Vector3 resultVector; // sum of the normals that the last check has hit
};
