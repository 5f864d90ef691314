#pragma once

#include "Common/PanelManager/BaseView.h"
#include "Common/PanelManager/IBlackScreenView.h"

class BlackScreenView final : public BaseView, public IBlackScreenView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

private:
    Inject<IBlackScreenUIController> controller;
};
