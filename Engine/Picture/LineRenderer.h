#pragma once

#include "Engine/Picture/Renderer.h"

#include <span>
#include <vector>

// A ribbon through points that always faces the camera.
class LineRenderer : public Renderer
{
public:
    // In the world, or relative to the object; see isLocal.
    const std::vector<Vector3>& Points() const { return points; }
    void SetPoints(std::span<const Vector3> newPoints) { points.assign(newPoints.begin(), newPoints.end()); }

    float StartWidth() const { return startWidth; }
    void SetWidth(float start, float end);

    Bounds WorldBounds() const override;
    void Collect(DrawList& list) const override;

    void Describe(Fields& fields) override;

protected:
    std::vector<Vector3> points;
    bool isLocal = false;

private:
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Colour startColour;
    Colour endColour;
};
