#include "Mission/DefaultUI/InteractSprite.h"

#include <algorithm>
#include <fmt/format.h>

Sprite* FindInteractSprite(const std::vector<InteractSprite>& sprites, InteractButtonType type)
{
    const auto found = std::ranges::find(sprites, type, &InteractSprite::interactButtonType);
    if (found == sprites.end())
        throw std::runtime_error(
            fmt::format("Sprite for interact button with type '{}' not assigned.", ::ToText(type)));
    return found->sprite;
}
