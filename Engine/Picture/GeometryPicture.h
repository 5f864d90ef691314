#pragma once

#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/PoseHistory.h"
#include "Engine/Picture/RenderTexture.h"

#include <optional>

class Camera;

// What a camera sees of opaque things, drawn once more to tell their normals or their movement. A render feature that
// needs them keeps one for each camera. Pixels that show nothing opaque are 0.
class GeometryPicture
{
public:
    // While features collect, for each picture of the camera.
    void Collect(const Camera& camera);

    // In a pass, and valid until the next call. Directions in the world.
    RenderTexture& Normals() { return Draw(false); }

    // How far each pixel has come since the last picture, in uv, by the camera's movement and by its own.
    RenderTexture& MotionVectors() { return Draw(true); }

private:
    RenderTexture& Draw(bool showsMotion);

    DrawList list;
    PoseHistory history;
    std::optional<Matrix4> viewProjection;
    Matrix4 viewProjectionBefore;
    std::unique_ptr<RenderTexture> depth;
    std::unique_ptr<RenderTexture> numbers;
};
