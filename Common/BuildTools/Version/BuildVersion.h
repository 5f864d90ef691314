#pragma once

#include <string>

namespace BuildVersion
{
// Of the game, such as "1.0.0".
const std::string& Version();
}
