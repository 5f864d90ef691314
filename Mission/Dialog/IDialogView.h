#pragma once

#include "Common/PanelManager/IView.h"

#include <functional>
#include <string_view>

class CompleteDialog;

class IDialogUIController : public virtual IUIController
{
public:
    virtual void ShowDialog(const CompleteDialog& dialog, std::function<void()> actionAfterFinish) = 0;
    virtual void OnContinueClick() = 0;
    virtual void OnExitClick() = 0;
};

class IDialogView : public virtual IView
{
public:
    // The game stands still until the last line.
    virtual void OpenWithDialog(const CompleteDialog& dialog, std::function<void()> actionAfterDialog) = 0;

    virtual void ShowReplica(std::string_view actorName, std::string_view replicaText) = 0;
    virtual void TogglePhoneIcon(bool status) = 0;

    // Whether an advertisement may follow the dialog.
    virtual void ToggleAdSign(bool status) = 0;
};
