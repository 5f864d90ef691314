#pragma once

#include "Common/PanelManager/IView.h"

// The wheel of weapons.
class IWeaponSelectorView : public virtual IView
{
};
