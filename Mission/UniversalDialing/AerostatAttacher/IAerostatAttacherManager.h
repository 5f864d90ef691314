#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/UniversalDialing/IDialableManager.h"

class IAerostatAttacherManager : public virtual IDialableManager
{
public:
    // Ties a balloon to an entity that has none yet.
    virtual void AttachAerostat(int targetID, const Vector3& worldAttachPoint) = 0;
};
