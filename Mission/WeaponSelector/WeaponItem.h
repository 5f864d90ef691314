#pragma once

#include "Common/Weapon/WeaponSlot.h"
#include "Engine/Data/Fields.h"
#include "Engine/Objects/Ref.h"

class Button;
class Sprite;
class SpriteImage;
class Text;

// One place on the wheel of weapons.
struct WeaponItem
{
    void ToggleSelectedState(bool selected);

    void Describe(Fields& fields);

    bool isSelected = false; // shows the weapon in hand

    // Set by designers
    WeaponSlot slot = WeaponSlot::Fist;
    Sprite* selectedBackgroundSprite = nullptr;
    Sprite* unselectedBackgroundSpite = nullptr;
    Ref<SpriteImage> background;
    Ref<SpriteImage> icon;
    Ref<Text> ammoText;
    Ref<Button> button;
};
