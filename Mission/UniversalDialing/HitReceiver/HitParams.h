#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

NAMED_ENUM(DamageType, Simple = 0, Blunt = 100, Slice = 200, Fire = 300, Water = 400, Collision = 500, Energy = 600,
           Bullet = 700, Fall = 800, EyeLaser = 601, Acid = 900, Dance = 1000, Ice = 1100)

struct HitParams
{
    int ownerId = 0; // who takes the hit
    int otherId = 0; // who deals it, -1 for nobody
    float damage = 0.0f;
    float equilibriumDamage = 0.0f; // to balance: a character without any left falls
    DamageType damageType = DamageType::Simple;
    Vector3 hitPos;
    Vector3 hitDir;
};
