#pragma once

#include "Common/PanelManager/BaseView.h"
#include "Engine/Device/Application.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Preference/IPreferenceManager.h"

#include <functional>

class IPrivacyPolicyView : public virtual IView
{
public:
    using IView::Open;

    // Calls the action once the player has accepted, at once when that was before.
    virtual void Open(std::function<void()> acceptAction) = 0;
};

// Asks for the privacy policy within the menu.
class PrivacyPolicyView final : public BaseView, public IPrivacyPolicyView
{
public:
    using BaseView::Open;
    void Open(std::function<void()> acceptAction) override;
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void AcceptButtonClicked();
    void CloseButtonClicked() { Application::Quit(); }
    void ShowPrivatePolicyClicked();

    void Describe(Fields& fields) override;

private:
    std::string policyLink = Application::Get().PrivacyPolicyLink(); // set by designers

    Inject<IPreferenceManager> preferenceManager;
    Inject<ICanvasManager> canvasManager;

    std::function<void()> onAcceptAction;
    bool policyAccepted = false;
};
