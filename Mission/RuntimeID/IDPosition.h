#pragma once

#include "Engine/Maths/Vector.h"

struct IDPosition
{
    int id = 0;
    Vector3 pos;
};
