#pragma once

#include "Common/PanelManager/IView.h"

class IOptionsUIView : public virtual IView
{
};
