#include "Common/PrivacyPolicy/ConsentManager.h"
#include "Common/PrivacyPolicy/PrivacyPolicyManager.h"
#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Engine/Device/Device.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Engine/Services/ConsentForm.h"
#include "Engine/Services/SimulatedConsentService.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/SharedPreferences/SharedPreferencesManager.h"

#include <chrono>
#include <optional>
#include <thread>

namespace
{
using namespace PrivacyPolicyKeysContainer;
using Settings = SimulatedConsentService::Settings;

class ConsentTest : public WorldTest
{
protected:
    ~ConsentTest() override { ConsentService::Set(nullptr); }

    // Runs the first scene for a while.
    void StartGame(const Settings& settings, float seconds = 0.5f)
    {
        service.emplace(settings);
        ConsentService::Set(&*service);
        ContentFiles::Define("Scenes/Menu", R"({"objects": []})");
        LoadScene(R"({"objects": [
            {"name": "Consent", "ConsentManager": {"privacyPolicyManager": "Gate"}},
            {"name": "Gate",
             "PrivacyPolicyManager": {"acceptButton": "Gate/Accept", "showPrivacyPolicy": "Gate/Policy", "closeButton": "Gate/Close", "text": "Gate/Text"},
             "children": [{"name": "Accept", "active": false}, {"name": "Policy", "active": false}, {"name": "Close", "active": false},
                          {"name": "Text", "Text": "Loading"}]}]})",
                  "Start");
        Scenes::FindComponent<ConsentManager>()->Init();
        world.Run(seconds);
    }

    bool IsInMenu() { return Scenes::Find("Menu"); }
    bool IsAtGate()
    {
        const SceneObject* button = Scenes::FindObject("Gate/Accept");
        return button && button->IsActive();
    }
    void Accept()
    {
        Scenes::FindComponent<PrivacyPolicyManager>()->AcceptButtonClicked();
        world.Run(0.1f);
    }

    std::optional<SimulatedConsentService> service;
};
}

TEST_F(ConsentTest, PlayersWithoutAFormAcceptThePolicyOnce)
{
    StartGame({});
    EXPECT_TRUE(IsAtGate());
    EXPECT_FALSE(IsInMenu());
    Accept();
    EXPECT_TRUE(IsInMenu());
    StartGame({});
    EXPECT_TRUE(IsInMenu());
}

TEST_F(ConsentTest, TheFormTakesThePlaceOfTheGate)
{
    StartGame({.isFormAvailable = true});
    EXPECT_TRUE(IsInMenu());
    EXPECT_TRUE(PrivacyPolicyPrefs::GetBool(EuropeanUserKey));
    StartGame({.updateError = "no network"});
    EXPECT_TRUE(IsInMenu()) << "known from the earlier start";
}

TEST_F(ConsentTest, WhoRefusesIsAskedOnce)
{
    const Settings settings{.isFormAvailable = true, .asksPlayer = true, .answers = {}};
    StartGame(settings, 30.0f);
    EXPECT_FALSE(IsInMenu());
    Scenes::FindComponent<ConsentForm>()->Object().Find("Safe/Refuse")->Get<Button>()->Click();
    world.Run(0.1f);
    EXPECT_TRUE(IsInMenu());

    Device::SetSystemPreference("IABTCF_PurposeConsents", "1111111111"); // what a new start doesn't know
    StartGame(settings);
    EXPECT_TRUE(IsInMenu());
    const SharedPreferencesManager preferences;
    EXPECT_FALSE(preferences.GetPurposeConsent(10));
    EXPECT_FALSE(preferences.GetVendorConsent(1549));
    EXPECT_TRUE(preferences.GetNonIabVendorConsents().empty());
}

TEST_F(ConsentTest, TheFormSpeaksTheLanguageOfTheDevice)
{
    Device::SetFacts({.language = "de-AT"});
    StartGame({.isFormAvailable = true, .asksPlayer = true, .answers = {}});
    Device::SetFacts({});
    const SceneObject& button = *Scenes::FindComponent<ConsentForm>()->Object().Find("Safe/Refuse/Label");
    EXPECT_EQ(button.Get<Text>()->GetText(), "Ablehnen");
}

TEST_F(ConsentTest, FailuresNeverKeepOneFromPlaying)
{
    StartGame({.updateError = "no network"});
    EXPECT_TRUE(IsAtGate());
    StartGame({.isFormAvailable = true, .formError = "no form"});
    EXPECT_TRUE(IsInMenu());
}

TEST_F(ConsentTest, ASilentServiceIsGivenUp)
{
    StartGame({.answers = {.times = 0}}, 9.0f);
    EXPECT_FALSE(IsAtGate());
    world.Run(2.0f);
    EXPECT_TRUE(IsAtGate());
}

TEST_F(ConsentTest, ServicesMayAnswerTwiceLateAndOnTheirOwnThread)
{
    struct Count : Tracked
    {
        int menus = 0;
        void OnLoaded(Scene& scene, SceneLoadMode) { menus += scene.Name() == "Menu"; }
    } count;
    Scenes::OnLoaded.Add({&count, &Count::OnLoaded});
    StartGame({.isFormAvailable = true, .answers = {.seconds = 0.01f, .times = 2}});
    for (int i = 0; i < 500 && !IsInMenu(); ++i)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        world.RunFrame(0.001f);
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    world.Run(0.2f);
    EXPECT_EQ(count.menus, 1);
}

TEST(SharedPreferencesTest, MissingAndShortTextsAreNoConsent)
{
    const SharedPreferencesManager preferences;
    Device::SetSystemPreference("IABTCF_PurposeConsents", "101111111");
    Device::SetSystemPreference("IABTCF_VendorConsents", "");
    EXPECT_TRUE(preferences.GetPurposeConsent(1));
    EXPECT_FALSE(preferences.GetPurposeConsent(2));
    EXPECT_TRUE(preferences.GetPurposeConsent(9));
    EXPECT_FALSE(preferences.GetPurposeConsent(10));
    EXPECT_FALSE(preferences.GetVendorConsent(1));

    using Ids = std::vector<std::string>;
    const std::pair<const char*, Ids> cases[] = {{"", {}}, {"2", {}}, {"2~1033.1301~dv.7", {"1033", "1301"}}};
    for (const auto& [text, ids] : cases)
    {
        Device::SetSystemPreference("IABTCF_AddtlConsent", text);
        EXPECT_EQ(preferences.GetNonIabVendorConsents(), ids) << text;
    }
}
