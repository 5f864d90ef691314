#include "Common/PrivacyPolicy/PrivacyPolicyView.h"

#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Engine/Device/Device.h"

#include <utility>

static const ComponentClass<PrivacyPolicyView> componentClass{"PrivacyPolicyView"};

using PrivacyPolicyKeysContainer::PrivacyPolicyAcceptedKey;

void PrivacyPolicyView::Describe(Fields& fields)
{
    fields("policyLink", policyLink);
    fields.Operation("AcceptButtonClicked", &PrivacyPolicyView::AcceptButtonClicked);
    fields.Operation("CloseButtonClicked", &PrivacyPolicyView::CloseButtonClicked);
    fields.Operation("ShowPrivatePolicyClicked", &PrivacyPolicyView::ShowPrivatePolicyClicked);
}

void PrivacyPolicyView::Open(std::function<void()> acceptAction)
{
    policyAccepted = preferenceManager->LoadValue(PrivacyPolicyAcceptedKey, false);
    if (policyAccepted)
        return acceptAction();
    onAcceptAction = std::move(acceptAction);
    Open();
}

void PrivacyPolicyView::AcceptButtonClicked()
{
    policyAccepted = true;
    preferenceManager->SaveValue(PrivacyPolicyAcceptedKey, true);
    preferenceManager->EmergencySave();
    Close();
    if (const auto action = std::exchange(onAcceptAction, nullptr))
        action();
    else
        canvasManager->OpenSceneView();
}

void PrivacyPolicyView::ShowPrivatePolicyClicked()
{
    Device::OpenLink(policyLink);
}
