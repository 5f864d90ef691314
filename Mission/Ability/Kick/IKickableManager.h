#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"
#include "Mission/UniversalDialing/IDialableManager.h"
#include "Mission/UniversalDialing/IEntityProcessor.h"

class IKickableManager : public virtual IDialableManager, public virtual IEntityProcessor
{
public:
    virtual void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) = 0;
};

// What a kick does to whoever takes it like a hit.
inline HitParams KickHit(int targetID, int kickerID, float damage, const Vector3& position, const Vector3& direction)
{
    return {.ownerId = targetID,
            .otherId = kickerID,
            .damage = damage,
            .damageType = DamageType::Blunt,
            .hitPos = position,
            .hitDir = direction};
}
