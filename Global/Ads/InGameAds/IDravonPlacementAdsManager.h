#pragma once

#include "Bindero/Core/IBean.h"

// Holds the place of a second service for advertisements within scenes.
class IDravonPlacementAdsManager : public virtual IBean
{
};
