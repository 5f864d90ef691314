#include "Mission/CommonGameUI/CommonGameUIController.h"

#include "Common/Texts/Texts.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<CommonGameUIController> componentClass{"CommonGameUIController", Singleton};

namespace
{
constexpr double LvlUpTimeShowing = 30.0; // seconds

constexpr std::string_view FirstLevelUpTip = "GameTips/FirstLevelUP";
constexpr std::string_view HealTip = "GameTips/Heal";
constexpr std::string_view ZeroAmmoTip = "GameTips/ZeroAmmo";
}

void CommonGameUIController::Describe(Fields& fields)
{
    fields("type", settings.type)("amount", settings.amount)("animationTime", settings.animationTime);
    fields("hpPercentForShowHealTip", settings.hpPercentForShowHealTip);
    airEffect.settings.Describe(fields);
}

void CommonGameUIController::PostResolved()
{
    view->ClearDefaultMark();
    selectorSprites.resize(view->GetSelectorItemsCount());
    expManager->AddListener<PlayerLevelUpEvent>(this, &CommonGameUIController::OnLevelUp);
    inventoryManager->AddListener<ChangeCurrentWeaponEvent>(this, &CommonGameUIController::OnWeaponChange);
    storageManager->AddListener<StorageChangeCountEvent>(this, &CommonGameUIController::OnStorageChange);
    achievementManager->AddListener<AchievementUpgradeEvent>(this, &CommonGameUIController::OnAchievement);

    isEnoughCurrency = storageManager->GetItemCount(settings.type) >= settings.amount;
    view->SetShopButtonAnimationState(isEnoughCurrency);
    for (InputType input : abilityManager->GetAbilityInputs())
        ToggleAbilityButtons(input, false);
    tips.Prepare();
    isFirstCriticalPercent = tips.IsWaiting(HealTip);
    if (tips.IsWaiting(ZeroAmmoTip))
        inventoryManager->AddListener<ChangeAmmoCountEvent>(this, &CommonGameUIController::OnAmmoChange);
    marks.maximum = questManager->GetMaximumAmountOfMarks();
}

void CommonGameUIController::OnOpen()
{
    BaseUIController::OnOpen();
    if (storageManager->SkillPoints() > 0 && lastLvlUpShownTime < 0.0)
        lastLvlUpShownTime = Time::Now();
    helpForAds.ShowGemsButton();
    view->SetDiscountItems(static_cast<int>(shopUIController->GetDiscountedItems(true).size()));
    view->SetAirEffectAlpha(0.0f);
}

void CommonGameUIController::Frame()
{
    ShowQuestTimer();
    helpForAds.ShowButtons();
    ShowShopButton();
    ShowHealTip();
    if (brawlScoreManager->BrawlIsActive())
        view->SetBrawlSliderValue(brawlScoreManager->GetTimeLeft());
    ProcessOffer();
    marks.Show();
    airEffect.Show(IsOpened());
    ShowLevelUpButton();
}

// Weapons

void CommonGameUIController::RepaintScrollableSelector()
{
    const std::vector<const WeaponInfo*> weapons = inventoryManager->GetEquippedWeapons();
    if (weapons.empty())
        return;
    const auto count = static_cast<int>(weapons.size());
    const auto equipped =
        static_cast<int>(std::ranges::find(weapons, inventoryManager->GetEquippedWeapon()) - weapons.begin());
    const auto imageCount = static_cast<int>(selectorSprites.size());
    for (int i = 0; i < imageCount; ++i)
    {
        const int index = (equipped + i - imageCount / 2) % count;
        selectorSprites[i] = weapons[index < 0 ? index + count : index]->weaponIcon;
    }
    view->SetSelectorSprites(selectorSprites);
}

// The strip moved to the right brings the weapon on the left.
void CommonGameUIController::ScrollableSelectorSwitch(bool toRight)
{
    inventoryManager->SwitchWeapon(!toRight);
    RepaintScrollableSelector();
}

bool CommonGameUIController::CanOpenWeaponSelectors() const
{
    return inventoryManager->CanChangeWeapon() && !inventoryManager->WeaponIsReloading() &&
           !playerManager->IsAttacking();
}

bool CommonGameUIController::NeedsAmmo() const
{
    const IWeapon* weapon = inventoryManager->GetCurrentWeapon();
    return weapon && weapon->weaponType != WeaponType::Melee;
}

void CommonGameUIController::OnWeaponChange(const InventoryEventParametrs& parametrs)
{
    if (NeedsAmmo())
        OnAmmoChange(parametrs);
}

void CommonGameUIController::OnAmmoChange(const InventoryEventParametrs& parametrs)
{
    const AmmoEventParametrs& ammo = parametrs.ammoParametrs;
    if (ammo.currentAmmoCount != 0 || ammo.totalAmmoCount != 0 || tutorialManager->IsTutorialActive())
        return;
    tips.Show(ZeroAmmoTip);
    inventoryManager->RemoveListener<ChangeAmmoCountEvent>(this, &CommonGameUIController::OnAmmoChange);
}

// Tips, messages and buttons

void CommonGameUIController::CreateInGameMessage(std::string_view message, MessageType type, Sprite* icon)
{
    view->CreateInGameMessage(message, type, icon);
}

void CommonGameUIController::OnAchievement(const AchievementEventParametrs& parametrs)
{
    CreateInGameMessage(" +1 LVL", MessageType::Ammo, const_cast<Sprite*>(parametrs.icon));
}

void CommonGameUIController::OnLevelUp(const PlayerEventParametrs&)
{
    lastLvlUpShownTime = Time::Now();
    tips.Show(FirstLevelUpTip);
}

void CommonGameUIController::ShowLevelUpButton()
{
    view->ShowLevelUpButton(storageManager->SkillPoints() > 0 && Time::Now() - lastLvlUpShownTime < LvlUpTimeShowing);
}

void CommonGameUIController::ShowHealTip()
{
    const bool isHurt =
        playerManager->IsAlive() &&
        settings.hpPercentForShowHealTip * playerManager->GetPlayerMaxHP() >= 100.0f * playerManager->GetPlayerHP();
    if (!isHurt && std::exchange(showsHealTip, false))
        tips.Close(HealTip);
    if (!isHurt || !std::exchange(isFirstCriticalPercent, false))
        return;
    showsHealTip = true;
    tips.Show(HealTip);
}

void CommonGameUIController::OnStorageChange(const StorageEventParametrs& parametrs)
{
    if (parametrs.itemId != settings.type)
        return;
    const bool isEnough = parametrs.newValue >= settings.amount;
    if (isEnough && !isEnoughCurrency)
        timeFromStartAnimation = 0.0f;
    isEnoughCurrency = isEnough;
}

void CommonGameUIController::ShowShopButton()
{
    timeFromStartAnimation += Time::Delta();
    view->SetShopButtonAnimationState(
        (isEnoughCurrency && timeFromStartAnimation < settings.animationTime) ||
        (NeedsAmmo() && inventoryManager->GetTotalAmmo() == 0 && inventoryManager->GetLoadedAmmo() == 0));
}

void CommonGameUIController::ToggleAbilityButtons(InputType input, bool state)
{
    view->ToggleAbilityButton(view->GetAbilityButtonIndex(input), state);
}

void CommonGameUIController::ChangeAbilityButtonSprite(InputType input, Sprite* sprite)
{
    view->ChangeAbilityButtonSprite(view->GetAbilityButtonIndex(input), sprite);
}

void CommonGameUIController::OpenShopOnEquippedWeapon()
{
    const WeaponInfo* emptyGun = inventoryManager->GetEmptyGun();
    const WeaponInfo* weapon = emptyGun ? emptyGun : inventoryManager->GetCurrentWeaponInfo();
    const bool isLocked = questManager->HasQuest() && questManager->GetQuestInfo().lockChangeWeapon;
    if (!weapon || isLocked || weapon->weaponType == WeaponType::Melee)
        return;
    shopUIController->OnCategorySelect(weapon->shopCategory);
    shopUIController->OnItemSelect(weapon->GetName());
}

void CommonGameUIController::OpenShopOnBuyItem(std::string_view itemName)
{
    const auto* item = databaseManager->FindInfo<ShopItemInfo>(itemName);
    if (!item || storageManager->IsItemBought(itemName))
        return;
    shopUIController->OnCategorySelect(item->shopCategory);
    shopUIController->OnItemSelect(itemName);
}

// Quests, brawls and bosses

void CommonGameUIController::ShowQuestTimer()
{
    float timeLeft = 0.0f;
    const bool isRunning = questManager->GetQuestTimer(timeLeft);
    if (isRunning)
        view->SetQuestTimer(timeLeft);
    view->ShowQuestTimer(isRunning);
}

void CommonGameUIController::SetQuestZoneTimer(float time)
{
    const bool isShown = std::abs(time + 1.0f) > 1e-5f;
    view->ToggleQuestZoneWarning(isShown);
    if (isShown)
        view->SetQuestZoneTimer(time);
}

void CommonGameUIController::ChangeBrawlScore(int score)
{
    view->ChangeBrawlScore(score, brawlScoreManager->GetTimeToAggressiveAction(), brawlScoreManager->GetRecordScore());
}

void CommonGameUIController::EnableBrawlPanel(bool enable)
{
    view->OpenBrawlScorePanel(enable, brawlScoreManager->GetTimeToAggressiveAction());
}

void CommonGameUIController::SetBossHealthSlider(bool state, float value, float maxValue)
{
    view->SetBossHealthSlider(state, value, maxValue);
}

void CommonGameUIController::SetMarkPosition(const Vector3& target, int distance)
{
    view->SetDefaultMarkPosition(target);
    view->SetDefaultMarkDistanceText(FormatMetres(distance));
}

// What others offer to the player for some seconds

bool CommonGameUIController::DoOfferToPlayer(const OfferToPlayer& newOffer)
{
    if (offer.isOpened)
    {
        // One that is made again stays: it would be gone for a frame, and a tap in that frame would be lost.
        if (offer.descriptionKey == newOffer.descriptionKey)
            offer.secondsLeft = newOffer.offerTime;
        return false;
    }
    offer = {newOffer.action, newOffer.offerTime, true, newOffer.descriptionKey};
    view->OpenOffer(newOffer);
    return true;
}

void CommonGameUIController::ProcessOffer()
{
    if (offer.secondsLeft <= 0.0f)
        return;
    offer.secondsLeft -= Time::Delta();
    if (offer.secondsLeft <= 0.0f)
        CloseOffer();
}

// What it leads to may offer something else.
void CommonGameUIController::AcceptOffer()
{
    const std::function<void()> action = std::move(offer.acceptAction);
    CloseOffer();
    if (action)
        action();
}

void CommonGameUIController::CloseOffer()
{
    offer = {};
    view->CloseOffer();
}
