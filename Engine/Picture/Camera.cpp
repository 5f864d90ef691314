/*
 * Keeps the list of active cameras in their order of drawing and converts points between world,
 * viewport and screen. Switching a camera on or off puts it into the list or takes it out. The
 * matrices and the point conversions both build on HalfSizeAt and the frame, so a change to either
 * has to be made in both, or clicks and pictures no longer agree.
 */
#include "Engine/Picture/Camera.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/RenderTexture.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

#include <algorithm>

static const ComponentClass<Camera> componentClass{"Camera"};

namespace
{
std::vector<Camera*> activeCameras;
}

void Camera::Describe(Fields& fields)
{
    fields("fieldOfView", fieldOfView)("isOrthographic", isOrthographic)("orthographicSize", orthographicSize);
    fields("nearDistance", nearDistance)("farDistance", farDistance)("order", order)("layers", layers);
    fields("background", background)("backgroundColour", backgroundColour)("target", target)("hasFeatures",
                                                                                             hasFeatures);
}

const std::vector<Camera*>& Camera::Active()
{
    return activeCameras;
}

Camera* Camera::Main()
{
    // Searched from the back, so that of several the one drawn last is found.
    const auto main = std::find_if(activeCameras.rbegin(), activeCameras.rend(),
                                   [](const Camera* camera) { return camera->Object().Tag() == "MainCamera"; });
    return main == activeCameras.rend() ? nullptr : *main;
}

void Camera::SwitchedOn()
{
    const auto later = [](int order, const Camera* other) { return order < other->order; };
    // Behind those of equal order, so these draw in the order in which they were switched on. The
    // place is looked up only here: the list stays sorted as long as the order of an active camera
    // doesn't change.
    activeCameras.insert(std::upper_bound(activeCameras.begin(), activeCameras.end(), order, later), this);
}

void Camera::DrawNow()
{
    if (Window::IsOpen())
        Picture::DrawCameras({this});
}

void Camera::SwitchedOff()
{
    std::erase(activeCameras, this);
}

int Camera::PixelWidth() const
{
    return target ? target->Width() : Screen::Width();
}

int Camera::PixelHeight() const
{
    return target ? target->Height() : Screen::Height();
}

Matrix4 Camera::ViewMatrix() const
{
    // The scale of the object doesn't count.
    const Quaternion turnedBack = Object().Rotation().Inverse();
    // The inverse of the camera's pose: the position is turned back as well, since the matrix
    // turns first and moves afterwards.
    return Matrix4::FromPose(turnedBack * -Object().Position(), turnedBack);
}

Matrix4 Camera::ProjectionMatrix() const
{
    const Vector2 half = HalfSizeAt(0.0f);
    Matrix4 result = isOrthographic ? Matrix4::Orthographic(-half.x, half.x, -half.y, half.y, nearDistance, farDistance)
                                    : Matrix4::Perspective(fieldOfView, FrameAspect(), nearDistance, farDistance);
    // How far the middle of the frame lies from the middle of the picture, which runs from -1 to
    // 1. A frame with x 0.5 and width 0.5 gives 0.5: the field of view then covers 0 to 1, the
    // right half. The whole picture gives 0 and leaves the matrix as it is.
    const Vector2 shift{2.0f * frame.x + frame.width - 1.0f, 2.0f * frame.y + frame.height - 1.0f};
    for (auto& column : result.m)
    {
        // The shift is multiplied by the fourth row, which is w, so that it survives the division
        // by w.
        column[0] = column[0] * frame.width + column[3] * shift.x;
        column[1] = column[1] * frame.height + column[3] * shift.y;
    }
    return result;
}

Vector2 Camera::HalfSizeAt(float distance) const
{
    // At 90 degrees and 10 metres this is 10. A negative distance gives negative sizes, which is
    // what mirrors points behind a perspective camera.
    const float height = isOrthographic ? orthographicSize : distance * std::tan(fieldOfView * DegreesToRadians * 0.5f);
    return {height * FrameAspect(), height};
}

Vector3 Camera::WorldToViewport(const Vector3& point) const
{
    const Vector3 seen = Object().Rotation().Inverse() * (point - Object().Position());
    // A point level with the camera would divide by zero in perspective. The tiny depth is only
    // for the division; the z returned stays 0.
    const Vector2 half = HalfSizeAt(seen.z == 0.0f ? 1e-6f : seen.z);
    return {frame.x + frame.width * (0.5f + 0.5f * seen.x / half.x),
            frame.y + frame.height * (0.5f + 0.5f * seen.y / half.y), seen.z};
}

Vector3 Camera::ViewportToWorld(const Vector3& point) const
{
    const Vector2 half = HalfSizeAt(point.z);
    // Undoes WorldToViewport step by step, and needs a frame whose width and height aren't 0. In
    // perspective all points with z 0 end up at the camera itself.
    const Vector3 seen{((point.x - frame.x) / frame.width * 2.0f - 1.0f) * half.x,
                       ((point.y - frame.y) / frame.height * 2.0f - 1.0f) * half.y, point.z};
    return Object().Position() + Object().Rotation() * seen;
}

Vector3 Camera::ViewportToScreen(const Vector3& point) const
{
    return {point.x * static_cast<float>(PixelWidth()), point.y * static_cast<float>(PixelHeight()), point.z};
}

Vector3 Camera::ScreenToViewport(const Vector3& point) const
{
    return {point.x / static_cast<float>(PixelWidth()), point.y / static_cast<float>(PixelHeight()), point.z};
}

Ray Camera::ViewportRay(const Vector3& point) const
{
    // The z of the given point doesn't count. Two points one metre apart in depth give the
    // direction for both kinds of camera: parallel to the view in an orthographic one, spreading
    // out in perspective.
    const Vector3 start = ViewportToWorld({point.x, point.y, nearDistance});
    const Vector3 further = ViewportToWorld({point.x, point.y, nearDistance + 1.0f});
    return {start, (further - start).Normalised()};
}
