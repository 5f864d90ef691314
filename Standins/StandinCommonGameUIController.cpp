/*
 * Takes the calls meant for the common mission interface and drops them. The bodies are empty and
 * the two queries answer false. No state is held, so calls may come in any order and be repeated
 * without effect.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"

// Shows nothing and offers nothing.
class StandinCommonGameUIController final : public Component, public ICommonGameUIController
{
public:
    void OnOpen() override {}
    void OnClose() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    void RepaintScrollableSelector() override {}
    void ScrollableSelectorSwitch(bool) override {}
    void SetMarkPosition(const Vector3&, int) override {}
    void ClearMark() override {}
    // When this is the bound controller, the messages that StandinGameRewardView sends for rewards
    // end here and reach no view.
    void CreateInGameMessage(std::string_view, MessageType, Sprite*) override {}
    void EmitUIBlood() override {}
    bool CanOpenWeaponSelectors() const override { return false; }
    void AddTargetMark(TargetMarkContainer&) override {}
    void RemoveTargetMark(TargetMarkContainer&) override {}
    void SetQuestZoneTimer(float) override {}
    void ToggleAbilityButtons(InputType, bool) override {}
    void ChangeAbilityButtonSprite(InputType, Sprite*) override {}
    void OpenBribeDialog() override {}
    // Neither callback is kept or called, so a caller must not rely on one of them to carry on.
    void OpenAidKitDialog(std::function<void()>, std::function<void()>) override {}
    void OpenStaminaDialog(std::function<void()>) override {}
    void OpenShopOnEquippedWeapon() override {}
    void ChangeBrawlScore(int) override {}
    void EnableBrawlPanel(bool) override {}
    void ShowBrawlMessage(std::string_view) override {}
    void SetShootButtonState(bool) override {}
    void SetBossHealthSlider(bool, float, float) override {}
    void OpenView() override {}
    void CloseView() override {}
    // False for any offer. Nothing is remembered either, so a later AcceptOffer has nothing to act
    // on.
    bool DoOfferToPlayer(const OfferToPlayer&) override { return false; }
    void AcceptOffer() override {}
    void OpenShopOnBuyItem(std::string_view) override {}
    void RefreshAirEffect(float) override {}
};
static const ComponentClass<StandinCommonGameUIController> componentClass{"CommonGameUIController", Singleton};
