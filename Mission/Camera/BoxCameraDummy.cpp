#include "Mission/Camera/BoxCameraDummy.h"

#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"

#include <limits>

static const ComponentClass<BoxCameraDummy> componentClass{"BoxCameraDummy", Singleton};

static constexpr float NoOffset = std::numeric_limits<float>::denorm_min();
static constexpr float IntoProp = 0.01f; // metres; a ray doesn't find what it starts in

void BoxCameraDummy::Describe(Fields& fields)
{
    fields("dummyLength", dummyLength)("sizeMultiplier", sizeMultiplier)("layerMask", layerMask);
}

void BoxCameraDummy::SetPosture(const CameraPosture& posture)
{
    Object().SetPose(posture.position, posture.rotation);
}

void BoxCameraDummy::ChangeSize(float halfWidth, float halfHeight)
{
    Box().SetSize({2.0f * halfWidth * sizeMultiplier, 2.0f * halfHeight * sizeMultiplier, dummyLength});
}

bool BoxCameraDummy::PostureIsClear(SceneObject* followTransform, const Vector3& targetPosition, float& maxOffset)
{
    const BoxCollider& box = Box();
    const Vector3 centre = Object().Position() + Object().Forward() * box.Centre().z;
    resultVector = Vector3::Zero;
    maxOffset = OffsetOf(centre, targetPosition, followTransform);

    if (IsTouched() || maxOffset > NoOffset)
    {
        const Vector3 right = Object().Right() * (box.Size().x * 0.5f);
        const Vector3 up = Object().Up() * (box.Size().y * 0.5f);
        for (const Vector3& corner :
             {centre - right - up, centre - right + up, centre + right + up, centre + right - up})
            maxOffset = std::max(maxOffset, OffsetOf(corner, targetPosition, followTransform));
    }
    return maxOffset <= NoOffset;
}

float BoxCameraDummy::OffsetOf(const Vector3& point, const Vector3& targetPosition, const SceneObject* followTransform)
{
    const Vector3 way = point - targetPosition;
    RaycastHit hit;
    if (!Physics::Raycast(targetPosition, way.Normalised(), way.Length(), hit, layerMask, Triggers::Ignored))
        return NoOffset;
    if (followTransform && hit.collider->Object().IsBelow(*followTransform))
        return NoOffset;
    // Lamps and the like block no view, neither while they stand nor once they are knocked over. What is behind may.
    if (hit.collider->OnRoot<PseudoDynamicObject>())
        return OffsetOf(point, MoveTowards(hit.point, point, IntoProp), followTransform);
    resultVector += hit.normal;
    return Distance(point, hit.point);
}
