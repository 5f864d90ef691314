// Health, armour and stamina of PlayerManager.
#include "Common/Stats/StatTypes.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/PlayerManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>
#include <utility>

namespace
{
constexpr float LowHealthTresholdPersent = 0.2f;
constexpr double IdleTimeForRestoreStamina = 2.0; // seconds, as the next
constexpr double IdleTimeForRestoreHP = 2.0;
constexpr float StaminaForExhausted = 0.2f;              // points
constexpr float MinStaminaProcentForEndExhausted = 0.2f; // a share
constexpr float DefaultMaxHP = 100.0f;
constexpr float DefaultMaxStamina = 100.0f;
constexpr float DefaultArmorDamageAbsorb = 0.3f;
constexpr double TimeBetweenAsking = 90.0; // seconds

// A new maximum keeps the share that is left.
void ChangeMax(float newMax, float& max, float& current)
{
    current = max == 0.0f ? 0.0f : current / max * newMax;
    max = newMax;
}

template <class Row>
void RefreshStatValues(std::vector<Row>& rows, const IStatsManager& stats)
{
    for (Row& row : rows)
        if (!row.stat.empty() && row.stat != StatTypes::None)
            row.statValue = stats.GetStatValue(row.stat);
}
}

void PlayerManager::RefreshStats()
{
    ChangeMax(DefaultMaxHP + statsManager->GetStatValue(StatTypes::MaxHP), maxHP, currentHP);
    RaiseHPEvent();
    ChangeMax(DefaultMaxStamina + statsManager->GetStatValue(StatTypes::MaxStamina), maxStamina, currentStamina);
    RaiseStaminaEvent(false);
    staminaRegen = statsManager->GetStatValue(StatTypes::StaminaRegen);
    hpRegen = statsManager->GetStatValue(StatTypes::HPRegen);
    armorProcentDamageAbsorb = DefaultArmorDamageAbsorb + statsManager->GetStatValue(StatTypes::ArmorPower);
    RefreshStatValues(damageReducers, *statsManager);
    RefreshStatValues(staminaConfigs, *statsManager);
}

void PlayerManager::Regenerate()
{
    const double now = Time::Now();
    if (currentStamina != maxStamina && now - lastStaminaActionTime > IdleTimeForRestoreStamina &&
        currentActorProcessor->CurrentActorCanRegenStamina())
        ChangeStamina(staminaRegen * Time::Delta());
    if (currentHP != maxHP && now - lastHitTime > IdleTimeForRestoreHP)
        ChangeHP(hpRegen * Time::Delta());
}

void PlayerManager::ChangeHP(float amount)
{
    currentHP = std::clamp(currentHP + (freezeHp ? 0.0f : amount), 0.0f, maxHP);

    const bool isLow = currentHP <= LowHealthTresholdPersent * maxHP;
    if (isLow && lowHealthSoundID <= 0)
        lowHealthSoundID = soundManager->Play("Player/HealthLow", 1.0f);
    else if (!isLow && lowHealthSoundID > 0)
        soundManager->Stop(std::exchange(lowHealthSoundID, -1));

    RaiseHPEvent();
    if (currentHP <= 0.0f && !isDead)
        Die();
}

void PlayerManager::ChangeArmor(float amount)
{
    if (std::abs(amount) < 8.0f * std::numeric_limits<float>::denorm_min())
        return;
    currentArmor = std::clamp(currentArmor + amount, 0.0f, maxArmor);
    preferenceManager->SaveValue("CurrentArmor", currentArmor);

    PlayerEventParametrs parametrs;
    parametrs.armorParametrs.currentArmor = currentArmor;
    eventController.RaiseEvent<PlayerArmorChangeEvent>(parametrs);
}

void PlayerManager::RaiseHPEvent()
{
    PlayerEventParametrs parametrs;
    parametrs.hpParametrs = {currentHP, maxHP};
    eventController.RaiseEvent<PlayerHPChangeEvent>(parametrs);
}

// Stamina

float PlayerManager::CostOf(StaminaActionType actionType) const
{
    const auto found = std::ranges::find(staminaConfigs, actionType, &StaminaCost::actionType);
    if (found == staminaConfigs.end())
        throw std::runtime_error(fmt::format("Not found stamina config for action '{}'", ::ToText(actionType)));
    return std::max(0.0f, found->cost + found->statValue);
}

bool PlayerManager::IsEnoughStaminaForAction(StaminaActionType actionType) const
{
    return currentStamina >= CostOf(actionType);
}

void PlayerManager::ConfirmStaminaAction(StaminaActionType actionType)
{
    ChangeStamina(-CostOf(actionType));
    lastStaminaActionTime = Time::Now();
    if (actionType == StaminaActionType::Jump)
        gameStatisticsManager->SendEvent(GameStatisticsType::Jumping, 1);
}

void PlayerManager::ChangeStamina(float amount)
{
    currentStamina = std::clamp(currentStamina + (freezeStamina ? 0.0f : amount), 0.0f, maxStamina);
    UpdateExhaustion();
    RaiseStaminaEvent(isExhausted);
    if (isExhausted && adsManager->IsRewardReady(false) && !timeScaleManager->IsPause())
        OfferStamina();
}

// Between the two limits it stays as it was.
void PlayerManager::UpdateExhaustion()
{
    if (currentStamina < StaminaForExhausted)
    {
        isExhausted = true;
        if (lowStaminaSoundID <= 0)
            lowStaminaSoundID = soundManager->Play("Player/StaminaLow", 1.0f);
    }
    else if (isExhausted && currentStamina > MinStaminaProcentForEndExhausted * maxStamina)
    {
        isExhausted = false;
        soundManager->Stop(std::exchange(lowStaminaSoundID, -1));
    }
}

void PlayerManager::RaiseStaminaEvent(bool exhausted)
{
    PlayerEventParametrs parametrs;
    parametrs.staminaParametrs = {currentStamina, maxStamina, exhausted};
    eventController.RaiseEvent<PlayerStaminaChangeEvent>(parametrs);
}

void PlayerManager::OfferStamina()
{
    if (Time::Now() - lastTimeAsked < TimeBetweenAsking)
        return;
    lastTimeAsked = Time::Now();
    commonGameUIController->OpenStaminaDialog(
        [player = Ref<PlayerManager>(this)]
        {
            if (player)
                player->ChangeStamina(player->maxStamina);
        });
}
