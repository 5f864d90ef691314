#pragma once

#include "Bindero/Core/IBean.h"

class IBaseMapInfo;

class IMetroManager : public virtual IBean
{
public:
    // Travels to the station.
    virtual void OnChangeStation(int stationId) = 0;

    // What the map says about any station.
    virtual const IBaseMapInfo& GetStationMapInfo() const = 0;
};
