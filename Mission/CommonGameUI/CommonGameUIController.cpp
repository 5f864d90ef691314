#include "Mission/CommonGameUI/CommonGameUIController.h"

#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Time/Time.h"
#include "Mission/CommonGameUI/BaseTip.h"
#include "Mission/TargetMark/TargetMarkContainer.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

static const ComponentClass<CommonGameUIController> componentClass{"CommonGameUIController", Singleton};

namespace
{
constexpr double LvlUpTimeShowing = 30.0;      // seconds
constexpr double StopAirEffectTimeDelta = 0.2; // seconds

// Also the keys under which it is kept whether they are still to be shown.
constexpr std::string_view FirstLevelUpTip = "GameTips/FirstLevelUP";
constexpr std::string_view HealTip = "GameTips/Heal";
constexpr std::string_view ZeroAmmoTip = "GameTips/ZeroAmmo";
}

void CommonGameUIController::Describe(Fields& fields)
{
    fields("type", settings.type)("amount", settings.amount)("animationTime", settings.animationTime);
    fields("hpPercentForShowHealTip", settings.hpPercentForShowHealTip);
    fields("alphaBySpeed", settings.alphaBySpeed)("animationDelayBySpeed", settings.animationDelayBySpeed);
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
    for (BaseTip* tip : view->GetTips())
        tip->Init(preferenceManager->LoadValue(tip->GetTipName(), true));
    isFirstCriticalPercent = preferenceManager->LoadValue(HealTip, true);
    if (preferenceManager->LoadValue(ZeroAmmoTip, true))
        inventoryManager->AddListener<ChangeAmmoCountEvent>(this, &CommonGameUIController::OnAmmoChange);
    maximumNumberOfMarks = questManager->GetMaximumAmountOfMarks();
}

void CommonGameUIController::OnOpen()
{
    BaseUIController::OnOpen();
    if (storageManager->SkillPoints() > 0 && lastLvlUpShownTime < 0.0)
        lastLvlUpShownTime = Time::Now();
    isFreeGemBtnActive = IsAdReady();
    view->ToggleFreeGemsButton(isFreeGemBtnActive);
    view->SetDiscountItems(static_cast<int>(shopUIController->GetDiscountedItems(true).size()));
    view->SetAirEffectAlpha(0.0f);
}

void CommonGameUIController::Frame()
{
    ShowQuestTimer();
    ShowAdButtons();
    ShowShopButton();
    ShowHealTip();
    if (brawlScoreManager->BrawlIsActive())
        view->SetBrawlSliderValue(brawlScoreManager->GetTimeLeft());
    ProcessOffer();
    ShowTargetMarks();
    ShowAirEffect();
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

void CommonGameUIController::OnWeaponChange(const InventoryEventParametrs& parametrs)
{
    const IWeapon* weapon = inventoryManager->GetCurrentWeapon();
    isRangeWeapon = weapon && weapon->weaponType != WeaponType::Melee;
    if (isRangeWeapon)
        OnAmmoChange(parametrs);
}

void CommonGameUIController::OnAmmoChange(const InventoryEventParametrs& parametrs)
{
    const AmmoEventParametrs& ammo = parametrs.ammoParametrs;
    if (ammo.currentAmmoCount != 0 || ammo.totalAmmoCount != 0 || tutorialManager->IsTutorialActive())
        return;
    ShowTip(ZeroAmmoTip);
    inventoryManager->RemoveListener<ChangeAmmoCountEvent>(this, &CommonGameUIController::OnAmmoChange);
}

// Tips, messages and buttons

// Once in the life of the game.
void CommonGameUIController::ShowTip(std::string_view tip)
{
    if (!preferenceManager->LoadValue(tip, true))
        return;
    view->ActivateTip(tip);
    preferenceManager->SaveValue(tip, false);
}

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
    ShowTip(FirstLevelUpTip);
}

void CommonGameUIController::ShowLevelUpButton()
{
    view->ShowLevelUpButton(storageManager->SkillPoints() > 0 && Time::Now() - lastLvlUpShownTime < LvlUpTimeShowing);
}

void CommonGameUIController::ShowHealTip()
{
    if (!isFirstCriticalPercent ||
        settings.hpPercentForShowHealTip * playerManager->GetPlayerMaxHP() < 100.0f * playerManager->GetPlayerHP())
        return;
    isFirstCriticalPercent = false;
    ShowTip(HealTip);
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
        (isRangeWeapon && inventoryManager->GetTotalAmmo() == 0 && inventoryManager->GetLoadedAmmo() == 0));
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
    const WeaponInfo* weapon = inventoryManager->GetCurrentWeaponInfo();
    const bool isLocked = questManager->HasQuest() && questManager->GetQuestInfo().lockChangeWeapon;
    if (!weapon || isLocked || weapon->weaponType == WeaponType::Melee)
        return;
    shopUIController->OnCategorySelect(weapon->shopCategory);
    shopUIController->OnItemSelect(weapon->GetName());
}

void CommonGameUIController::OpenShopOnBuyItem(std::string_view itemName)
{
    const auto& item = databaseManager->GetInfo<ShopItemInfo>(itemName);
    if (storageManager->IsItemBought(itemName))
        return;
    shopUIController->OnCategorySelect(item.shopCategory);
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

// Rushing air

void CommonGameUIController::RefreshAirEffect(float playerVelocity)
{
    airVelocity = playerVelocity;
    lastAirEffectUpdateTime = Time::Now();
}

void CommonGameUIController::ShowAirEffect()
{
    const bool isFlying = IsOpened() && Time::Now() - lastAirEffectUpdateTime < StopAirEffectTimeDelta;
    view->SetAirEffectAlpha(isFlying ? settings.alphaBySpeed.Evaluate(airVelocity) : 0.0f);
    view->SetAirEffectAnimationDelay(isFlying ? settings.animationDelayBySpeed.Evaluate(airVelocity) : 0.0f);
}

// Markers

void CommonGameUIController::SetMarkPosition(const Vector3& screenPoint, int distance)
{
    view->SetDefaultMarkPosition(screenPoint);
    view->SetDefaultMarkDistanceText(fmt::format("{} M", distance));
}

void CommonGameUIController::AddTargetMark(TargetMarkContainer& container)
{
    TargetMarkObject& object = poolManager->GetFromPool(*container.Info().targetMarkObjectPrefab);
    marks.push_back({&container, &object});
    view->SetTargetMark(object);
}

void CommonGameUIController::RemoveTargetMark(TargetMarkContainer& container)
{
    const auto mark = std::ranges::find(marks, &container, &Mark::container);
    if (mark == marks.end())
        return;
    poolManager->ReturnToPool(mark->object);
    marks.erase(mark);
}

// The nearest ones, when there are too many.
void CommonGameUIController::ShowTargetMarks()
{
    const int shown = std::clamp(maximumNumberOfMarks, 0, static_cast<int>(marks.size()));
    if (shown < static_cast<int>(marks.size()))
        std::ranges::sort(marks, {}, [](const Mark& mark) { return mark.container->distanceToPlayer; });
    for (int i = 0; i < static_cast<int>(marks.size()); ++i)
    {
        const auto& [container, object] = marks[i];
        object->Object().SetActive(i < shown);
        if (i >= shown)
            continue;
        object->Object().SetPosition({container->screenPosition.x, container->screenPosition.y, 0.0f});
        object->SetDistanceText(container->distanceToPlayer);
    }
}
