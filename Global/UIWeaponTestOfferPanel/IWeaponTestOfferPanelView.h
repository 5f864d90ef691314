#pragma once

#include "Common/Database/ContentNames.h"
#include "Common/PanelManager/IView.h"
#include "Engine/Data/Fields.h"

#include <string>

class Sprite;

// A weapon for less money.
struct WeaponOfferContainer
{
    std::string itemName;
    float discount = 0.0f; // taken off the price, 0 to 1

    void Describe(Fields& fields) { fields("itemName", itemName, ContentNames::Weapon)("discount", discount); }
};

class IWeaponTestOfferPanelView : public virtual IView
{
public:
    using IView::Open; // fails: there is no offer
    virtual void Open(const WeaponOfferContainer& weaponOffer) = 0;
    virtual void SetOfferSprite(Sprite* sprite) = 0;
    virtual void ActivateAddCurrencyButton(bool active) = 0;
};
