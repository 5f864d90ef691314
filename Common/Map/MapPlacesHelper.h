#pragma once

#include "Common/Map/MapIconType.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

#include <vector>

NAMED_ENUM(PlaceType, None = 0, Home = 1, Hospital = 2, Police = 3, TutorialStart = 4, Port = 5)

struct MapPlace
{
    PlaceType placeType = PlaceType::None;
    MapIconType iconType = MapIconType::None; // None: not on the map
    Ref<SceneObject> placePoint;

    void Describe(Fields& fields) { fields("placeType", placeType)("iconType", iconType)("placePoint", placePoint); }
};

// The places of a location that have a name. One in each location scene.
class MapPlacesHelper final : public Component
{
public:
    // Fails when there is no such place.
    SceneObject& GetMapPlacePoint(PlaceType type) const;

    void Describe(Fields& fields) override;

    std::vector<MapPlace> places;
};
