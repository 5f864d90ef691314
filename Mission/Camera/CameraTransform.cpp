#include "Mission/Camera/CameraTransform.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Time/Time.h"

CameraTransform::CameraTransform(const Camera& camera)
    : pos(camera.Object().Position()), rot(camera.Object().Rotation()), fov(camera.FieldOfView())
{
}

bool CameraTransform::Interpolate(Camera& camera, float speed, float timeMax)
{
    const float delta = Time::Delta();
    const float smoothTime = speedRatio * speed;
    pos = SmoothDamp(pos, camera.Object().Position(), posVel, smoothTime, delta);

    Vector3 angles = rot.EulerAngles();
    const Vector3 goal = camera.Object().EulerAngles();
    for (int axis = 0; axis < 3; ++axis)
        angles[axis] = SmoothDampAngle(angles[axis], goal[axis], rotVel[axis], smoothTime, delta);
    if (angles.IsFinite())
        rot = Quaternion::Euler(angles);
    rot = Quaternion::LookRotation(rot.Forward()); // never rolls

    fov = SmoothDamp(fov, camera.FieldOfView(), fovVel, 0.05f, delta);

    const bool hasArrived = HasArrived(camera);
    timeout += delta;
    speedRatio = 1.0f - Clamp01(timeout / timeMax);
    camera.Object().SetPose(pos, rot);
    camera.SetFieldOfView(fov);
    return !hasArrived || timeout < timeMax;
}

bool CameraTransform::HasArrived(const Camera& camera) const
{
    constexpr float Epsylon = 0.1f; // square metres, degrees
    return SquaredDistance(camera.Object().Position(), pos) < Epsylon &&
           Angle(camera.Object().Rotation(), rot) < Epsylon && std::abs(fov - camera.FieldOfView()) < Epsylon;
}
