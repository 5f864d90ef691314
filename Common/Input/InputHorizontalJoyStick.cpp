#include "Common/Input/BaseInputStick.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

#include <algorithm>

// A stick for one axis.
class InputHorizontalJoyStick final : public BaseInputStick
{
private:
    void Follow(const Pointer& pointer) override
    {
        const auto* place = Object().Get<LayoutRect>();
        const float position = std::clamp(place->ScreenToLocalPoint(pointer.position, pointer.pressCamera).x,
                                          -movementRange, movementRange);
        MoveThumb({position, 0.0f});
        RaiseAxis(horizontal, position, invertX);
    }
};
static const ComponentClass<InputHorizontalJoyStick> componentClass{"InputHorizontalJoyStick"};
