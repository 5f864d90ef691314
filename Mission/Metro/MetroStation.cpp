#include "Mission/Metro/MetroStation.h"

#include "Engine/Data/Fields.h"

static const ComponentClass<EnterMetroStationBounds> boundsClass{"EnterMetroStationBounds"};
static const ComponentClass<MetroStation> stationClass{"MetroStation"};
static const ComponentClass<MetroStationsHelper> helperClass{"MetroStationsHelper"};

void MetroStation::Describe(Fields& fields)
{
    fields("stationName", stationName)("exitPoint", exitPoint)("enterToStationBounds", enterToStationBounds);
}

void MetroStationsHelper::Describe(Fields& fields)
{
    fields("metroStations", metroStations);
}
