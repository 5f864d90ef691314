#include "Global/CanvasManager/SafeAreaPanel.h"

static const ComponentClass<SafeAreaPanel> componentClass{"SafeAreaPanel"};

void SafeAreaPanel::Describe(Fields& fields)
{
    fields("ignoreXChange", ignoreXChange)("ignoreYChange", ignoreYChange);
}

void SafeAreaPanel::SetAnchors(Vector2 anchorMin, Vector2 anchorMax)
{
    if (ignoreXChange)
        anchorMin.x = 0.0f, anchorMax.x = 1.0f;
    if (ignoreYChange)
        anchorMin.y = 0.0f, anchorMax.y = 1.0f;
    Object().Get<LayoutRect>()->SetAnchors(anchorMin, anchorMax);
}
