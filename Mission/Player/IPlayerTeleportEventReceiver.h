#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

class IPlayerTeleportEventReceiver : public virtual IBean
{
public:
    virtual void OnPlayerTeleport(const Vector3& pos) = 0;
};
