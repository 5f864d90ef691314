#pragma once

#include "Common/PanelManager/IView.h"

// Covers all, and pauses sounds while it does.
class IBlackScreenView : public virtual IView
{
};

class IBlackScreenUIController : public virtual IUIController
{
};
