#include "Common/PrivacyPolicy/PrivacyPolicyManager.h"

#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Engine/Device/Device.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/Scene.h"

static const ComponentClass<PrivacyPolicyManager> componentClass{"PrivacyPolicyManager"};

using PrivacyPolicyKeysContainer::PrivacyPolicyAcceptedKey;

namespace
{
constexpr const char* Message = "Before playing our game first confirm you have read and accepted our privacy policy";
}

void PrivacyPolicyManager::Describe(Fields& fields)
{
    fields("acceptButton", acceptButton)("showPrivacyPolicy", showPrivacyPolicy);
    fields("closeButton", closeButton)("text", text);
    fields("mainSceneName", mainSceneName)("policyLink", policyLink);
    fields.Operation("AcceptButtonClicked", &PrivacyPolicyManager::AcceptButtonClicked);
    fields.Operation("ShowPrivatePolicyClicked", &PrivacyPolicyManager::ShowPrivatePolicyClicked);
    fields.Operation("CloseButtonClicked", &PrivacyPolicyManager::CloseButtonClicked);
}

void PrivacyPolicyManager::Init()
{
    if (PrivacyPolicyPrefs::GetBool(PrivacyPolicyAcceptedKey))
        return LoadMainScene();
    acceptButton->SetActive(true);
    showPrivacyPolicy->SetActive(true);
    closeButton->SetActive(true);
    text->SetText(Message);
    text->Object().SetActive(true); // translates it
}

void PrivacyPolicyManager::AcceptButtonClicked()
{
    PrivacyPolicyPrefs::SetBool(PrivacyPolicyAcceptedKey, true);
    LoadMainScene();
}

void PrivacyPolicyManager::ShowPrivatePolicyClicked()
{
    Device::OpenLink(policyLink);
}

void PrivacyPolicyManager::LoadMainScene()
{
    Scenes::Load(mainSceneName);
}
