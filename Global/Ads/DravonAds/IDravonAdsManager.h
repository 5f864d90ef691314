#pragma once

#include "Bindero/Core/IBean.h"

#include <functional>
#include <string>

// Advertisements for our own games, which need no network.
class IDravonAdsManager : public virtual IBean
{
public:
    virtual void GoToStore(const std::string& packageName) = 0;
    virtual void ToggleBanner(bool show) = 0;

    // The action is called when the player has closed it, or at once when there is nothing to show.
    virtual void ShowInterstitial(std::function<void()> closeAction) = 0;
};
