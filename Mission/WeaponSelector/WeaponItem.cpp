/*
 * Swaps the background of one place on the wheel and names its fields for scene data.
 */
#include "Mission/WeaponSelector/WeaponItem.h"

#include "Engine/Interface/Button.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Picture/Sprite.h"

// Does not touch isSelected; WeaponSelectorController::FillItem sets the flag and the background
// together.
void WeaponItem::ToggleSelectedState(bool selected)
{
    background->SetSprite(selected ? selectedBackgroundSprite : unselectedBackgroundSpite);
}

void WeaponItem::Describe(Fields& fields)
{
    fields("slot", slot)("selectedBackgroundSprite", selectedBackgroundSprite);
    fields("unselectedBackgroundSpite", unselectedBackgroundSpite);
    fields("background", background)("icon", icon)("ammoText", ammoText)("button", button);
}
