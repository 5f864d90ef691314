#pragma once

#include "Common/PanelManager/IView.h"

class ISkillView : public virtual IView
{
};
