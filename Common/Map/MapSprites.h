#pragma once

#include "Common/Map/MapIconType.h"
#include "Engine/Data/Fields.h"

#include <vector>

class Sprite;

// How a mark is shown: as it is, at the edge of the map because it is farther away, or selected.
NAMED_ENUM(MapSpriteState, None = 0, Icon = 10, Arrow = 20, HighlightedIcon = 30)

// How an icon lies on the map, or stands up.
NAMED_ENUM(MapIconState, Flat = 0, LookOnCamera = 1)

// One look of a mark.
struct MapSprite
{
    MapSpriteState state = MapSpriteState::Icon;
    Sprite* sprite = nullptr;
    Colour color;
    float extraColorChangeDelay = 0.0f; // seconds from one extra colour to the next; 0: it doesn't blink
    std::vector<Colour> extraColors;
    bool canRotate = false;               // turns with what it shows
    bool perspectiveLookOnCamera = false; // stands up on a tilted map
    float additionalSizeFactor = 0.0f;    // part of its size that it is larger
    float downPartAlphaSize = 0.0f;       // metres that a standing icon is lowered

    void Describe(Fields& fields);
    bool operator==(const MapSprite&) const = default;
};

// All looks of the marks of one type.
struct MapSpritePack
{
    MapIconType type = MapIconType::None;
    std::vector<MapSprite> sprites;
    bool arrowWhenOffscreen = false; // sticks to the edge of the map
    bool givesWay = false;           // moves a little aside where it would lie on others of its kind
    float orderValue = 0.0f;         // 0 to 1: marks with more lie above those with less

    void Describe(Fields& fields);

    // Fails when there is none.
    const MapSprite& LookFor(MapSpriteState state) const;
};
