#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Objects/ComponentClass.h"

#include <string_view>

// Shows what a price is paid in, on the image beside it.
class CurrencyIcon final : public Component
{
public:
    void Show(std::string_view currency);
    void Describe(Fields& fields) override;

private:
    // Set by designers
    Sprite* moneySprite = nullptr;
    Sprite* gemSprite = nullptr;
    Colour moneyColour;
    Colour gemColour;
};
