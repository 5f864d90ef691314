#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Picture/Sprite.h"
#include "Mission/DefaultUI/IDefaultUIController.h"

#include <vector>

// What the interact button shows for one kind of thing.
struct InteractSprite
{
    InteractButtonType interactButtonType = InteractButtonType::None;
    Sprite* sprite = nullptr;

    void Describe(Fields& fields) { fields("interactButtonType", interactButtonType)("sprite", sprite); }
};

// Fails when there is none.
Sprite* FindInteractSprite(const std::vector<InteractSprite>& sprites, InteractButtonType type);
