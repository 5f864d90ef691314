#include "Common/Input/BaseInputStick.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

// A stick for two axes.
class InputJoyStick final : public BaseInputStick
{
public:
    void ResetToDefaultState() override
    {
        BaseInputStick::ResetToDefaultState();
        RaiseInput(verticle, 0.0f);
    }

    void Describe(Fields& fields) override
    {
        BaseInputStick::Describe(fields);
        fields("verticle", verticle)("invertY", invertY);
    }

private:
    void Follow(const Pointer& pointer) override
    {
        const auto* place = thumb->Object().Parent()->Get<LayoutRect>();
        const Vector2 position =
            ClampLength(place->ScreenToLocalPoint(pointer.position, pointer.pressCamera), movementRange);
        MoveThumb(position);
        RaiseAxis(horizontal, position.x, invertX);
        RaiseAxis(verticle, position.y, invertY);
    }

    // Set by designers
    InputType verticle = InputType::VerticalMove;
    bool invertY = false;
};
static const ComponentClass<InputJoyStick> componentClass{"InputJoyStick"};
