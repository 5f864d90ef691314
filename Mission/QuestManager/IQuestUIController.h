#pragma once

#include "Common/PanelManager/IView.h"

// The black screen behind which a quest begins anew.
class IQuestUIController : public virtual IUIController
{
public:
    virtual void BeginQuestRestart() = 0;
    virtual void CompleteQuestRestart() = 0;
};
