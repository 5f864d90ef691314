#include "Common/Input/BaseInputStick.h"

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Objects/SceneObject.h"

#include <algorithm>

void BaseInputStick::Describe(Fields& fields)
{
    InputCaller::Describe(fields);
    fields("base", base)("thumb", thumb)("horizontal", horizontal)("invertX", invertX)("movementRange", movementRange);
}

void BaseInputStick::PostResolved()
{
    thumbStartPosition = thumb->Object().LocalPosition();
}

void BaseInputStick::MoveThumb(Vector2 position)
{
    thumb->Object().SetLocalPosition({position.x, position.y, 0.0f});
}

void BaseInputStick::RaiseAxis(InputType axis, float position, bool invert)
{
    const float value = std::clamp(position / movementRange, -1.0f, 1.0f);
    RaiseInput(axis, invert ? -value : value);
}

void BaseInputStick::ResetToDefaultState()
{
    if (thumb)
        thumb->Object().SetLocalPosition(thumbStartPosition);
    RaiseInput(horizontal, 0.0f);
}
