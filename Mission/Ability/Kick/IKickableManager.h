#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/UniversalDialing/IDialableManager.h"
#include "Mission/UniversalDialing/IEntityProcessor.h"

class IKickableManager : public virtual IDialableManager, public virtual IEntityProcessor
{
public:
    virtual void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) = 0;
};
