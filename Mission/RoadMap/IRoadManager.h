#pragma once

#include "Bindero/Core/IBean.h"
#include "Mission/RoadMap/RoadPoint.h"

NAMED_ENUM(RoadMapType, Pedestrian = 0, CAR = 1)

// The points along which cars drive and people walk. They tell which ones come next.
class IRoadManager : public virtual IPostResolved
{
public:
    virtual const RoadPoint& GetRoadPoint(int index, RoadMapType type) const = 0;
    virtual int GetCountRoadPoints(RoadMapType type) const = 0;
};
