#pragma once

#include "Common/PanelManager/IView.h"

#include <functional>
#include <string_view>

class IRaceResultsUIController : public virtual IUIController
{
public:
    // The game stands still until the player goes on.
    virtual void ShowResults(std::string_view text, std::function<void()> continueAction) = 0;
    virtual void SetText(std::string_view text) = 0;
    virtual void OnContinueClick() = 0;
};

class IRaceResultsView : public virtual IView
{
public:
    virtual void ShowResults(std::string_view text) = 0;
};
