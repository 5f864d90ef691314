#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/LineRenderer.h"

// Draws a route on the map.
class SimpleGpsRenderer final : public Component
{
public:
    using RequiredComponents = Types<LineRenderer>;

    void SetPositions(const std::vector<Vector3>& positions);

    void SetActive(bool active);
    bool IsActive() const { return Line().IsActiveAndEnabled(); }

    // Only the first width after it was shown counts.
    void SetWidth(float newWidth);
    float GetWidth() const { return Line().StartWidth(); }
    void ResetWidth() { Line().SetWidth(width, width); }

    void Describe(Fields& fields) override { fields("width", width)("yOffset", yOffset); }
    void Created() override { SetWidth(width); }

private:
    LineRenderer& Line() const { return *Object().Get<LineRenderer>(); }

    // Set by designers
    float width = 6.0f;   // metres
    float yOffset = 0.0f; // the height of all points

    bool isWidthChanged = false;
    std::vector<Vector3> points;
};
