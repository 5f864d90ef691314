#pragma once

#include "Engine/Data/NamedEnum.h"

// How elaborate shaders may be; see Shader.
NAMED_ENUM(ShaderLOD, LOW = 600, MID = 700, HIGH = 800, ULTRA = 900)
