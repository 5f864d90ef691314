#pragma once

#include "Common/PanelManager/IView.h"

struct WeaponOfferContainer;

class IWeaponTestOfferPanelUIController : public virtual IUIController
{
public:
    virtual void SetUp(const WeaponOfferContainer& weaponOffer) = 0;
    virtual void BuyButtonClick() = 0;
    virtual void ExitButtonClick() = 0;
    virtual void AddCurrencyButtonClick() = 0;

    // After the discount.
    virtual int GetPrice() const = 0;
};
