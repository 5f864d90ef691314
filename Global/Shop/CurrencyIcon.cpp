#include "Global/Shop/CurrencyIcon.h"

#include "Engine/Picture/Sprite.h"
static const ComponentClass<CurrencyIcon> componentClass{"CurrencyIcon"};

void CurrencyIcon::Describe(Fields& fields)
{
    fields("moneySprite", moneySprite)("gemSprite", gemSprite)("moneyColour", moneyColour)("gemColour", gemColour);
}

void CurrencyIcon::Show(std::string_view currency)
{
    const bool isGems = currency == "Currency/Gems";
    SpriteImage& image = *Object().Get<SpriteImage>();
    image.SetSprite(isGems ? gemSprite : moneySprite);
    image.SetColour(isGems ? gemColour : moneyColour);
}
