#include "Mission/Player/ExpManager/ExpManager.h"

#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"

#include <fmt/format.h>

static const ComponentClass<ExpManager> componentClass{"ExpManager", Singleton};

static constexpr const char* ExperienceKey = "PlayerExperience";

void ExperienceGainEventInfo::Describe(Fields& fields)
{
    fields("playerLevelRequirement", playerLevelRequirement)("eventType", eventType);
    fields("baseExperience", baseExperience)("additionalExperiencePercent", additionalExperiencePercent);
}

void ExpManager::Describe(Fields& fields)
{
    fields("expToLevelCurve", expToLevelCurve)("skillPointsPerLevel", skillPointsPerLevel);
    fields("expGainInfos", expGainInfos);
}

void ExpManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    currentLevel = storageManager->Lvl();
    currentExp = preferenceManager->LoadValue(ExperienceKey, 0.0f);
    if (currentLevel != 0 || currentExp != 0.0f)
        return;
    currentLevel = LevelFor(0.0f);
    storageManager->SetLvl(currentLevel);
}

int ExpManager::LevelFor(float experience) const
{
    return TruncateToInt(expToLevelCurve.Evaluate(experience));
}

float ExpManager::GetLevelProgress() const
{
    return expToLevelCurve.Evaluate(currentExp) - static_cast<float>(currentLevel);
}

void ExpManager::AddExperience(ExperienceGainEventType eventType)
{
    const ExperienceGainEventInfo* best = nullptr;
    for (const ExperienceGainEventInfo& info : expGainInfos)
        if (info.eventType == eventType && info.playerLevelRequirement <= currentLevel &&
            (!best || info.playerLevelRequirement > best->playerLevelRequirement))
            best = &info;
    if (!best)
        throw std::runtime_error(fmt::format("Can not find experience gain info: '{}' for player level: '{}'.",
                                             ::ToText(eventType), currentLevel));
    AddExperience(best->baseExperience * (1.0f + best->additionalExperiencePercent * static_cast<float>(currentLevel)));
}

void ExpManager::AddExperience(float amount)
{
    currentExp += amount;
    preferenceManager->SaveValue(ExperienceKey, currentExp);
    CheckLevelUp();
    eventController.RaiseEvent<PlayerAddExpEvent>({.expParametrs = {.levelProgress = GetLevelProgress()}});
}

void ExpManager::CheckLevelUp()
{
    const int newLevel = LevelFor(currentExp);
    const int levels = newLevel - currentLevel;
    if (levels <= 0)
        return;
    storageManager->SetSkillPoints(storageManager->SkillPoints() + levels * skillPointsPerLevel);
    eventController.RaiseEvent<PlayerLevelUpEvent>(
        {.levelParametrs = {.prevLevel = currentLevel, .newLevel = newLevel}});
    currentLevel = newLevel;
    storageManager->SetLvl(newLevel);
    gameStatisticsManager->SendEvent(GameStatisticsType::LevelUp, levels);
}
