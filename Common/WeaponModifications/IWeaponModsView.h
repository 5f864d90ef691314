#pragma once

#include "Common/PanelManager/IView.h"

#include <string_view>

// Where the player improves a weapon.
class IWeaponModsView : public virtual IView
{
public:
    using IView::Open;
    virtual void Open(std::string_view weaponName) = 0;
};
