#pragma once

#include "Common/PanelManager/IView.h"

class IQuestManager;

// The quest that the player prepares for in the shop.
class IMenuToolbarController : public virtual IUIController
{
public:
    virtual void SetQuestManager(IQuestManager& questManager) = 0;
    virtual void OnReadyButtonClicked() = 0;
    virtual void OnCancelButtonClicked() = 0;
};
