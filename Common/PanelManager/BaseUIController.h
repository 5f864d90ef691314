#pragma once

#include "Common/PanelManager/IView.h"
#include "Engine/Objects/Component.h"

// What lies behind a screen. Knows whether it is open; the rest is up to its heirs.
class BaseUIController : public Component, public virtual IUIController
{
public:
    bool IsOpened() const { return isOpened; }

    void OnOpen() override { isOpened = true; }
    void OnClose() override { isOpened = false; }
    void OnFocus() override {}
    void OnFocusLost() override {}

private:
    bool isOpened = false;
};
