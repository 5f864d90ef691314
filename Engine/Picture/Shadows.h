#pragma once

#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/RenderTexture.h"

#include <memory>

class Camera;
class Light;

// The shadows that the sun casts around a camera: fine ones near it, coarse ones up to the end of its near world.
class Shadows
{
public:
    // Side of one of the two maps in pixels and how far shadows reach in metres. A size of 0 draws none.
    void SetQuality(int newSize, float newReach);

    void Collect(const Camera& camera, const Light& light);
    void Draw();
    void SetNone();

private:
    struct Map
    {
        DrawList list;
        Matrix4 matrix; // from the world to the map's clip space
    };

    int size = 2048;
    float reach = 220.0f;
    Map maps[2];
    std::unique_ptr<RenderTexture> texture; // both side by side
};
