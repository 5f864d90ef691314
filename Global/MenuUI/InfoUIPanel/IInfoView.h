#pragma once

#include "Common/PanelManager/IView.h"

class IInfoView : public virtual IView
{
};
