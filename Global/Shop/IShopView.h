#pragma once

#include "Common/PanelManager/IView.h"

class IShopView : public virtual IView
{
};
