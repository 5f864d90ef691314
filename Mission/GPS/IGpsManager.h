#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

NAMED_ENUM(GpsLineType, Free = 0, QuestMark = 1, PlayerMark = 2)

// Lines on the map that lead along the roads.
class IGpsManager : public virtual IBean
{
public:
    virtual void SetNewDestination(const Vector3& position, GpsLineType type) = 0;
    virtual void DeleteDestination(GpsLineType type) = 0;
    virtual void SetActiveGps(bool active) = 0;
};
