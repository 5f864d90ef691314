#pragma once

#include "Engine/Maths/Shapes.h"

namespace AndroidSafeArea
{
// The part of the screen that no cut-out and no bar of the system covers, in pixels from the lower left corner.
Rect GetSafeArea();
}
