#include "Common/Map/MapView.h"

#include "Engine/Picture/Camera.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float FlatCameraHeight = 10.0f; // above the map
constexpr float MeshCameraXRotation = 45.0f;
constexpr float MeshCameraAdditionalCenterOffset = 5.0f;
constexpr float MinRangeWithZoom = 250.0f;
constexpr float MaxRangeWithZoom = 2500.0f;
constexpr float ZoomSpeed = 1500.0f; // metres a second
constexpr float ScrollSpeed = 2.2f;  // times the range, a frame
constexpr float ScrollDistance = 800.0f;

constexpr float MapViewIconHeight = MapSurface::YPosition + 1.0f;
constexpr float ViewportRadius = 0.5f; // the map is seen as a circle
constexpr float FlatArrowBorder = 2.0f;
constexpr float MeshArrowBorder = 0.05f;
constexpr float ArrowHeightOffsetOnMeshMap = 5.0f;
constexpr float AdditionalSizeFactorForHighlitedIcon = 0.8f;
constexpr float PerspectiveCameraRangeToDistanceDivider = 6.0f;
constexpr Vector2 ViewportCenter{0.5f, 0.5f};

float YawOf(const Quaternion& rotation)
{
    return rotation.EulerAngles().y;
}
}

void MapView::Show(const MapCanvas::Settings& newSettings, MapSurface::Kind surface)
{
    settings = newSettings;
    state = surface == MapSurface::Kind::Mesh ? settings.preferedCameraState : MapCameraState::Ortho;
    currentZoom = 0.0f;
    currentScroll = {};
}

void MapView::MoveCamera(Camera& camera, const Vector3& centre, const MapInput& input, const MapSurface& surface)
{
    if (settings.canZoom)
        Zoom(input.zoom);
    camera.SetOrthographic(!IsPerspective());
    if (IsPerspective())
    {
        const float yaw = settings.rotateMap ? mapYRotation : 0.0f;
        const float distance = settings.rotateMap ? Range() * 0.5f + MeshCameraAdditionalCenterOffset : 1.0f;
        const Vector3 back = Quaternion::Euler(0.0f, yaw, 0.0f) * -Vector3::Forward * distance;
        camera.Object().SetPose({centre.x + back.x, MapSurface::YPosition + Range(), centre.z + back.z},
                                Quaternion::Euler(MeshCameraXRotation, yaw, 0.0f));
    }
    else
    {
        mapYRotation = 0.0f;
        camera.SetOrthographicSize(Range());
        camera.Object().SetPose({centre.x, MapSurface::YPosition + FlatCameraHeight, centre.z},
                                Quaternion::Euler(90.0f, 0.0f, 0.0f));
    }
    if (settings.canScroll)
        Scroll(camera, input, surface);
}

void MapView::Zoom(float input)
{
    currentZoom = std::clamp(currentZoom + input * ZoomSpeed * Time::UnscaledDelta(),
                             MinRangeWithZoom - settings.mapRange, MaxRangeWithZoom - settings.mapRange);
}

// Never so far that the camera would leave the map. Where the player is beyond its rim, only towards it.
void MapView::Scroll(Camera& camera, const MapInput& input, const MapSurface& surface)
{
    const float beyond = Range() - MinRangeWithZoom;
    const float factor = beyond == 0.0f ? 2.0f : std::clamp((MaxRangeWithZoom - MinRangeWithZoom) / beyond, 1.0f, 2.0f);
    const float limit = ScrollDistance * factor;
    const float step = Range() * ScrollSpeed;
    const Vector3 wanted{std::clamp(currentScroll.x + input.horizontalScroll * step, -limit, limit), 0.0f,
                         std::clamp(currentScroll.z + input.verticalScroll * step, -limit, limit)};
    const Vector3 position = camera.Object().Position();
    const auto fromCentre = [&](const Vector3& scroll)
    { return (position + scroll - surface.Centre()).Flat().Length(); };
    if (fromCentre(wanted) < std::max(surface.Size() * 0.5f, fromCentre(currentScroll)))
        currentScroll = wanted;
    camera.Object().SetPosition(position + currentScroll);
}

bool MapView::IsOutOfView(const Camera& camera, const Vector3& position, const Vector3& centre) const
{
    if (!IsPerspective())
        return Distance(position, centre) > Range();
    const Vector3 seen = camera.WorldToViewport({position.x, MapViewIconHeight, position.z});
    return seen.z <= 0.0f || Distance(Vector2{seen.x, seen.y}, ViewportCenter) >= ViewportRadius;
}

MapView::Pose MapView::ArrowPose(const Camera& camera, const Vector3& position, const Vector3& centre,
                                 bool canRotate) const
{
    if (!IsPerspective())
    {
        const Vector3 direction = (position - centre).Normalised();
        const Vector3 offset = direction * (Range() - FlatArrowBorder);
        const float yaw = canRotate ? YawOf(Quaternion::LookRotation(direction)) : 0.0f;
        return {{centre.x + offset.x, MapViewIconHeight, centre.z + offset.z}, Quaternion::Euler(0.0f, yaw, 0.0f)};
    }

    const Vector3 seen = camera.WorldToViewport({position.x, MapViewIconHeight, position.z});
    Vector2 point{std::clamp(seen.x, MeshArrowBorder, 1.0f - MeshArrowBorder),
                  std::clamp(seen.y, MeshArrowBorder, 1.0f - MeshArrowBorder)};
    if (seen.z <= 0.0f)
        point = Vector2::One - point;
    const Vector2 fromCentre = point - ViewportCenter;
    if (const float radius = ViewportRadius - MeshArrowBorder; fromCentre.Length() > radius)
        point = ViewportCenter + fromCentre.Normalised() * radius;

    // It faces the camera, and points away from the middle.
    const Vector3 place = camera.ViewportToWorld({point.x, point.y, Range() - ArrowHeightOffsetOnMeshMap});
    const SceneObject& eye = camera.Object();
    const Vector3 local = eye.ToLocalPoint(place);
    const Vector3 outwards = eye.ToWorldPoint({local.x, local.y, 0.0f}) - eye.Position();
    return {place, Quaternion::LookRotation(outwards, eye.Forward())};
}

MapView::Pose MapView::IconPose(const Camera& camera, const Vector3& position, const Quaternion& rotation,
                                const MapSprite& look, float order, const Vector3& nowAt) const
{
    const Vector3 place{position.x, MapViewIconHeight + order, position.z};
    if (IsPerspective() && look.perspectiveLookOnCamera)
        return {place, Quaternion::LookRotation(nowAt - camera.Object().Position())};
    return {place, Quaternion::Euler(0.0f, look.canRotate ? YawOf(rotation) : mapYRotation, 0.0f)};
}

float MapView::MarkScale(const Camera& camera, const MapSprite& look, const Vector3& nowAt) const
{
    const float base = Range() / settings.rangeToMarkSizeDivider;
    float scale = base * (1.0f + look.additionalSizeFactor);
    if (look.state == MapSpriteState::HighlightedIcon)
        scale += base * AdditionalSizeFactorForHighlitedIcon;
    if (!IsPerspective() || look.state == MapSpriteState::Arrow)
        return scale;

    // What is farther away would become too small.
    const float height = camera.WorldToViewport(nowAt).y;
    return height > 0.0f && height <= 1.0f ? scale + height * Range() / PerspectiveCameraRangeToDistanceDivider : scale;
}
