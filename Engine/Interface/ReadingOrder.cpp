#include "Engine/Interface/ReadingOrder.h"

#include "Engine/Interface/LayoutRect.h"
#include "Engine/Objects/Scene.h"

#include <utility>

static const ComponentClass<ReadingOrder> componentClass{"ReadingOrder"};

void ReadingOrder::SetRightToLeft(bool isRightToLeft)
{
    if (std::exchange(rightToLeft, isRightToLeft) == isRightToLeft)
        return;
    for (const ReadingOrder* order : Scenes::FindComponents<ReadingOrder>(true))
        if (LayoutRect* rect = order->Object().Get<LayoutRect>())
            rect->PlaceChildren();
}

bool ReadingOrder::IsMirrored(const SceneObject& object)
{
    if (!rightToLeft)
        return false;
    const auto* order = object.GetInParents<ReadingOrder>();
    return order && order->follows;
}
