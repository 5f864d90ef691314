#pragma once

#include "Common/PanelManager/BaseView.h"

// Takes the place of the player's controls for a while and gives it back when it closes.
class InterludeView : public BaseView
{
public:
    ViewType GetViewType() const final { return ViewType::Content; }
    void Open() override;
    void Close() override;
    void OnFocus() override;
    void OnFocusLost() override;

private:
    Ref<IView> lastOpenedContent;
    bool hasFocus = false;
};
