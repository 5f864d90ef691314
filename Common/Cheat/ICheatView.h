#pragma once

#include "Common/PanelManager/IView.h"

class ICheatView : public virtual IView
{
};
