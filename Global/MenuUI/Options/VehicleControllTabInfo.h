#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Sprite.h"

NAMED_ENUM(ControllTabType, Tank = 0, Car = 100)

// The page with the ways to steer one kind of vehicle, and the look of the button that opens it.
struct VehicleControllTabInfo
{
    ControllTabType controllTabType = ControllTabType::Tank;
    Ref<SceneObject> tab;
    Ref<SpriteImage> tabImage;
    Sprite* enabledSprite = nullptr;
    Sprite* disabledSprite = nullptr;

    void SetTabEnabled(bool isEnabled) const
    {
        tab->SetActive(isEnabled);
        tabImage->SetSprite(isEnabled ? enabledSprite : disabledSprite);
    }

    void Describe(Fields& fields)
    {
        fields("controllTabType", controllTabType)("tab", tab)("tabImage", tabImage);
        fields("enabledSprite", enabledSprite)("disabledSprite", disabledSprite);
    }
};
