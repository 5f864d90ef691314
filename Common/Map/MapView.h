#pragma once

#include "Common/Map/MapCanvas.h"
#include "Common/Map/MapSprites.h"
#include "Common/Map/MapSurface.h"

class Camera;

// What the player wants of the map, -1 to 1.
struct MapInput
{
    float horizontalScroll = 0.0f;
    float verticalScroll = 0.0f;
    float zoom = 0.0f;
};

// The part of the map that is seen: it moves the map's camera and says where marks lie on it.
class MapView
{
public:
    struct Pose
    {
        Vector3 position;
        Quaternion rotation;
    };

    // Takes the display's settings over; zoom and scrolling begin anew.
    void Show(const MapCanvas::Settings& newSettings, MapSurface::Kind surface);

    // For each frame.
    void MoveCamera(Camera& camera, const Vector3& centre, const MapInput& input, const MapSurface& surface);

    bool DrawsArrows() const { return settings.drawArrowsWhenOffscreen; }
    bool IsPerspective() const { return state == MapCameraState::Perspective; }
    void SetRotation(float yaw) { mapYRotation = yaw; }

    // Of what lies at this position in the world.
    bool IsOutOfView(const Camera& camera, const Vector3& position, const Vector3& centre) const;
    Pose ArrowPose(const Camera& camera, const Vector3& position, const Vector3& centre, bool canRotate) const;
    Pose IconPose(const Camera& camera, const Vector3& position, const Quaternion& rotation, const MapSprite& look,
                  float order, const Vector3& nowAt) const;

    // nowAt: where the icon is.
    float MarkScale(const Camera& camera, const MapSprite& look, const Vector3& nowAt) const;

private:
    float Range() const { return settings.mapRange + currentZoom; }
    void Zoom(float input);
    void Scroll(Camera& camera, const MapInput& input, const MapSurface& surface);

    MapCanvas::Settings settings;
    MapCameraState state = MapCameraState::Ortho;
    float mapYRotation = 0.0f; // degrees
    float currentZoom = 0.0f;  // metres added to the display's range
    Vector3 currentScroll;
};
