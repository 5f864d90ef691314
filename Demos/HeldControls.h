#pragma once

#include "Common/Input/InputManager.h"
#include "Demos/Bean.h"

#include <algorithm>
#include <initializer_list>

// Whether whoever plays in a demo holds one of these.
inline bool IsAnyHeld(std::initializer_list<InputType> controls)
{
    const auto& input = Bean<InputManager>();
    return std::ranges::any_of(controls, [&](InputType type) { return input.GetLastValue(type) != 0.0f; });
}
