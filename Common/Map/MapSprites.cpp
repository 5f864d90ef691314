#include "Common/Map/MapSprites.h"

#include "Engine/Picture/Sprite.h"

#include <algorithm>
#include <fmt/format.h>

void MapSprite::Describe(Fields& fields)
{
    fields("state", state)("sprite", sprite)("color", color);
    fields("extraColorChangeDelay", extraColorChangeDelay)("extraColors", extraColors);
    fields("canRotate", canRotate)("perspectiveLookOnCamera", perspectiveLookOnCamera);
    fields("additionalSizeFactor", additionalSizeFactor)("downPartAlphaSize", downPartAlphaSize);
}

void MapSpritePack::Describe(Fields& fields)
{
    fields("type", type)("sprites", sprites)("arrowWhenOffscreen", arrowWhenOffscreen)("givesWay", givesWay);
    fields("orderValue", orderValue);
}

const MapSprite& MapSpritePack::LookFor(MapSpriteState state) const
{
    const auto look = std::ranges::find(sprites, state, &MapSprite::state);
    if (look == sprites.end())
        throw std::runtime_error(
            fmt::format("Can not found map sprite type '{}' for state '{}'", ::ToText(type), ::ToText(state)));
    return *look;
}
