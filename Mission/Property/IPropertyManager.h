#pragma once

#include "Bindero/Core/IBean.h"

class IBaseMapInfo;

// Houses that earn money. They go by the IDs of their icons on the map.
class IPropertyManager : public virtual IBean
{
public:
    // None for an unknown ID.
    virtual const IBaseMapInfo* GetPropertyInfoForMap(int propertyId) = 0;

    // False without the money.
    virtual bool BuyProperty(int propertyId) = 0;
    virtual void GetIncome(int propertyId) = 0;

    // Income at once, for an ad.
    virtual void RushPropertyIncomeTimer(int propertyId) = 0;
    virtual bool TeleportPlayerToProperty(int propertyId) = 0;
    virtual bool AbleToWatchAds() const = 0;
};
