#include "Common/Map/MapPlacesHelper.h"

#include <fmt/format.h>

static const ComponentClass<MapPlacesHelper> componentClass{"MapPlacesHelper"};

void MapPlacesHelper::Describe(Fields& fields)
{
    fields("places", places);
}

SceneObject& MapPlacesHelper::GetMapPlacePoint(PlaceType type) const
{
    for (const MapPlace& place : places)
        if (place.placeType == type && place.placePoint)
            return *place.placePoint;
    throw std::runtime_error(fmt::format("Not found map place for type '{}'.", ::ToText(type)));
}
