#pragma once

#include "Bindero/Core/IBean.h"

class IBaseMapInfo;

// Takes the player from one station to another.
class IMetroManager : public virtual IBean
{
public:
    // Travels to the station.
    virtual void OnChangeStation(int stationId) = 0;

    // What the map says about a station, until it is asked about another one.
    virtual const IBaseMapInfo& GetStationMapInfo(int stationId) = 0;
};
