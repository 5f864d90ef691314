#include "Mission/GPS/GpsMap.h"

#include <fmt/format.h>

static const AssetClass<GpsMap> assetClass{"GpsMap"};

void GpsMap::Loaded()
{
    for (int i = 0; i < Count(); ++i)
        for (int link : gpsPoints[i].linkedPointIndexes)
            if (link < 0 || link >= Count())
                throw DataError(fmt::format("Point {} leads to point {}, which doesn't exist", i, link));
}
