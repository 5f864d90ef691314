#pragma once

#include "Engine/Data/FieldTypes.h"

#include <string_view>

// The 32 layers that objects can be on, named in Content/Layers.json.
namespace Layers
{
// -1 when there is no layer of that name.
int Find(std::string_view name);

// Unknown names are left out.
LayerMask Mask(std::initializer_list<std::string_view> names);

constexpr LayerMask All{~0u};
}
