#pragma once

#include "Engine/Device/Application.h"
#include "Engine/Objects/Component.h"

#include <string>

class SceneObject;
class Text;

// The gate before the menu: players without a consent form accept the privacy policy once.
class PrivacyPolicyManager final : public Component
{
public:
    void Init();

    void AcceptButtonClicked();
    void ShowPrivatePolicyClicked();
    void CloseButtonClicked() { Application::Quit(); }
    void LoadMainScene();

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SceneObject> acceptButton;
    Ref<SceneObject> showPrivacyPolicy;
    Ref<SceneObject> closeButton;
    Ref<Text> text;
    std::string mainSceneName = "Menu";
    std::string policyLink = Application::Get().PrivacyPolicyLink();
};
