#include "Mission/CommonGameUI/CommonGameView.h"

#include "Common/Texts/Texts.h"
#include "Engine/Picture/Sprite.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <utility>

static const ComponentClass<CommonGameView> componentClass{"CommonGameView"};

void CommonGameView::Describe(Fields& fields)
{
    fields("weaponStrip", weaponStrip)("onWheelOpened", onWheelOpened);
    fields("messageFeed", messageFeed)("rewardFlights", rewardFlights);
    fields("defaultMark", defaultMark)("targetMarkPlace", targetMarkPlace)("tips", tipObjects);
    fields("abilityButtons", abilityButtons)("itemButtons", itemButtons)("levelUpButton", levelUpButton);
    fields("freeGemsButton", freeGemsButton)("bribeButton", bribeButton);
    fields("shopButtonAnimator", shopButtonAnimator)("shopDiscount", shopDiscount);
    fields("bloodEmitter", bloodEmitter)("uiAirEffect", uiAirEffect);
    fields("questTimer", questTimer)("questTask", questTask)("questZone", questZone);
    fields("brawlUiPanel", brawlUiPanel)("bossHealthSlider", bossHealthSlider);
    fields("notices", notices)("offerPanel", offerPanel)("phonePanel", phonePanel);
    fields("defaultCallerIcon", defaultCallerIcon);

    fields.Operation("OnPause", &CommonGameView::OnPause);
    fields.Operation("OnLevelUp", &CommonGameView::OnLevelUp);
    fields.Operation("FreeGemsClick", &CommonGameView::FreeGemsClick);
    fields.Operation("BribeClick", &CommonGameView::BribeClick);
    fields.Operation("MapClick", &CommonGameView::MapClick);
    fields.Operation("GoToShop", &CommonGameView::GoToShop);
    fields.Operation("AcceptOfferButton", &CommonGameView::AcceptOfferButton);
    fields.Operation("PickupPhone", &CommonGameView::PickupPhone);
    fields.Operation("CancelPhone", &CommonGameView::CancelPhone);
    fields.Operation("WeaponSelectorPointerDown", &CommonGameView::WeaponSelectorPointerDown);
    fields.Operation("WeaponSelectorPointerUp", &CommonGameView::WeaponSelectorPointerUp);
    fields.Operation("SetHealCount", &CommonGameView::SetHealCount);
    fields.Operation("SetRepairVisible", &CommonGameView::SetRepairVisible);
    fields.Operation("SetArmorVisible", &CommonGameView::SetArmorVisible);
    fields.Operation("SetHealVisible", &CommonGameView::SetHealVisible);
}

void CommonGameView::DefaultMark::Describe(Fields& fields)
{
    fields("markObject", markObject)("markDistanceText", markDistanceText);
}

void CommonGameView::AbilityButton::Describe(Fields& fields)
{
    fields("button", button)("inputButton", inputButton)("buttonImage", buttonImage);
}

void CommonGameView::ItemButtons::Describe(Fields& fields)
{
    fields("healCountText", healCountText)("repairButton", repairButton);
    fields("armorButton", armorButton)("healButton", healButton);
}

void CommonGameView::BrawlUIPanel::Describe(Fields& fields)
{
    fields("panel", panel)("scoreSlider", scoreSlider)("scoreText", scoreText);
    fields("titleText", titleText)("recordText", recordText);
}

void CommonGameView::PostResolved()
{
    BaseView::PostResolved();
    for (const Ref<BaseTip>& tip : tipObjects)
        tips.push_back(tip.Get());
    weaponStrip.Start();
    questZone.warning->SetActive(false);
}

void CommonGameView::Close()
{
    BaseView::Close();
    notices->SetActive(false); // else they would be there for a frame when it opens again
    weaponStrip.Reset();
    bloodEmitter->Stop();
}

void CommonGameView::Hide(Tracked& hider)
{
    hiders.Add(hider);
    if (IsActive())
        Close();
}

void CommonGameView::Unhide(Tracked& hider)
{
    hiders.Remove(hider);
    if (hiders.AreNone() && !IsActive())
        Open();
}

void CommonGameView::Frame()
{
    notices->SetActive(IsAnswerMeant()); // else a press too many in a dialog would answer one
    weaponStrip.Frame(*controller);
    messageFeed.Frame(*poolManager);
    rewardFlights.Frame(*poolManager, *soundManager);
    controller->SetShootButtonState(!weaponStrip.WasDrag());
}

void CommonGameView::BackButtonClicked(bool)
{
    if (gameModeManager->CurrentGameMode() != GameModeType::Tutorial)
        OnPause();
}

void CommonGameView::OnLevelUp()
{
    canvasManager->OpenGlobalView(GlobalView::Menu);
    skillShopView->Open();
}

void CommonGameView::FreeGemsClick()
{
    canvasManager->OpenGlobalView(GlobalView::Menu);
    canvasManager->OpenView(GlobalView::IAPCredits);
}

void CommonGameView::WeaponSelectorPointerUp(Pointer& pointer)
{
    if (!weaponStrip.Release(pointer))
        return;
    weaponSelectorView->Open();
    onWheelOpened.Raise();
}

void CommonGameView::SetHealCount(const std::string& count)
{
    if (itemButtons.healCountText)
        itemButtons.healCountText->SetText(count);
}

// Whoever has no round left is led to some.
void CommonGameView::GoToShop()
{
    canvasManager->OpenGlobalView(GlobalView::Shop);
    if (inventoryManager->GetEmptyGun())
        controller->OpenShopOnEquippedWeapon();
}

void CommonGameView::OpenShopOnEquippedWeapon()
{
    GoToShop();
    controller->OpenShopOnEquippedWeapon();
}

void CommonGameView::OpenShopOnCurrentItem(std::string_view itemName)
{
    GoToShop();
    controller->OpenShopOnBuyItem(itemName);
}

void CommonGameView::SetDefaultMarkDistanceText(std::string_view text)
{
    if (defaultMark.markDistanceText)
        defaultMark.markDistanceText->SetText(std::string(text));
}

void CommonGameView::SetDefaultMarkPosition(const Vector3& target)
{
    defaultMark.markObject->Object().SetActive(true);
    defaultMark.markObject->target = target;
}

void CommonGameView::SetTargetMark(TargetMarkObject& mark)
{
    mark.Object().SetParent(targetMarkPlace.Get(), false);
    mark.Object().SetLocalScale(Vector3::One);
}

void CommonGameView::CreateInGameMessage(std::string_view message, MessageType type, Sprite* icon)
{
    messageFeed.Add(*poolManager, message, type, icon);
}

void CommonGameView::RewardVisualize(Sprite* sprite, LayoutRect& from, bool isWeaponReward)
{
    rewardFlights.Add(*poolManager, Object(), sprite, from, isWeaponReward);
}

void CommonGameView::SetShopButtonAnimationState(bool state)
{
    if (shopButtonAnimator->Object().IsActiveInHierarchy())
        shopButtonAnimator->SetBool(needsAttentionHash, state);
}

void CommonGameView::ActivateTip(std::string_view type)
{
    const auto tip = std::ranges::find(tips, type, &BaseTip::GetTipName);
    if (tip != tips.end())
        (*tip)->ActivateAnimationElement();
}

// Hours are not shown.
void CommonGameView::SetQuestTimer(float seconds)
{
    const int whole = static_cast<int>(std::max(seconds, 0.0f)) % 3600;
    if (std::exchange(questTimer.lastSeconds, whole) != whole)
        questTimer.label->SetText(fmt::format("{:02}:{:02}", whole / 60, whole % 60));
}

void CommonGameView::ShowQuestTask(std::string_view text)
{
    questTask->SetText(std::string(text));
    questTask->Object().Parent()->SetActive(!text.empty());
}

void CommonGameView::SetQuestZoneTimer(float time)
{
    const int seconds = static_cast<int>(time) % 60;
    if (std::exchange(questZone.lastSeconds, seconds) != seconds)
        questZone.timer->SetText(fmt::format("{:02}", seconds));
}

int CommonGameView::GetAbilityButtonIndex(InputType input) const
{
    for (size_t i = 0; i < abilityButtons.size(); ++i)
        if (abilityButtons[i].inputButton->Type() == input)
            return static_cast<int>(i);
    throw std::runtime_error(fmt::format("Not find ability button for input '{}'.", ::ToText(input)));
}

void CommonGameView::ChangeAbilityButtonSprite(int index, Sprite* sprite)
{
    abilityButtons.at(index).buttonImage->SetSprite(sprite);
}

void CommonGameView::ToggleAbilityButton(int index, bool show)
{
    abilityButtons.at(index).button->SetActive(show);
}

void CommonGameView::OpenBrawlScorePanel(bool open, int timeToAggressive)
{
    brawlUiPanel.titleText->SetText(""); // that of the brawl before
    brawlUiPanel.panel->SetActive(open);
    brawlUiPanel.scoreSlider->SetMax(static_cast<float>(timeToAggressive));
}

void CommonGameView::ChangeBrawlScore(int score, int timeToAggressive, int currentRecord)
{
    brawlUiPanel.scoreText->SetText(std::to_string(score));
    brawlUiPanel.scoreSlider->SetValue(static_cast<float>(timeToAggressive));
    const std::string record = localizationManager->Translate("Record: {0}");
    brawlUiPanel.recordText->SetText(FillPlaces(record, std::vector{std::to_string(currentRecord)}));
}

// Its appearance begins anew.
void CommonGameView::ShowBrawlMessage(std::string_view message)
{
    brawlUiPanel.panel->SetActive(false);
    brawlUiPanel.titleText->SetText(std::string(message));
    brawlUiPanel.panel->SetActive(true);
}

void CommonGameView::SetBossHealthSlider(bool show, float value, float maxValue)
{
    bossHealthSlider->Object().SetActive(show);
    bossHealthSlider->SetMax(maxValue);
    bossHealthSlider->SetValue(value);
}

void CommonGameView::OpenOffer(const OfferToPlayer& offer)
{
    if (offerPanel.panel->IsActive())
        return;
    if (offer.icon)
        offerPanel.icon->SetSprite(offer.icon);
    offerPanel.text->SetText(localizationManager->Translate(offer.descriptionKey));
    offerPanel.panel->SetActive(true);
}

void CommonGameView::OpenPhonePanel(Sprite* icon, std::string_view name)
{
    phonePanel.panel->SetActive(true);
    phonePanel.icon->SetSprite(icon ? icon : defaultCallerIcon);
    phonePanel.text->SetText(name.empty() ? localizationManager->Translate("UnknownNameKey") : std::string(name));
}
