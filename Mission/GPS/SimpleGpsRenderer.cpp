#include "Mission/GPS/SimpleGpsRenderer.h"

static const ComponentClass<SimpleGpsRenderer> componentClass{"SimpleGpsRenderer"};

void SimpleGpsRenderer::SetPositions(const std::vector<Vector3>& positions)
{
    points = positions;
    for (Vector3& point : points)
        point.y = yOffset;
    Line().SetPoints(points);
}

void SimpleGpsRenderer::SetActive(bool active)
{
    if (active)
    {
        isWidthChanged = false;
        SetWidth(width);
    }
    Line().SetEnabled(active);
}

void SimpleGpsRenderer::SetWidth(float newWidth)
{
    if (!isWidthChanged)
        Line().SetWidth(newWidth, newWidth);
    if (newWidth != width)
        isWidthChanged = true;
}
