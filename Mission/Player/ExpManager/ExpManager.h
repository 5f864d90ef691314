#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Maths/Curve.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Player/ExpManager/IExpManager.h"

class IGameStatisticsManager;
class IPreferenceManager;

// What an event is worth.
struct ExperienceGainEventInfo
{
    int playerLevelRequirement = 0;
    ExperienceGainEventType eventType{};
    float baseExperience = 0.0f;
    float additionalExperiencePercent = 0.0f; // of the base for each level, 0 to 1

    void Describe(Fields& fields);
};

class ExpManager final : public Component, public EventOwner<IExpManager>, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IStorageManager>;

    void AddExperience(float amount) override;
    void AddExperience(ExperienceGainEventType eventType) override;
    float GetLevelProgress() const override;
    int GetCurrentLevel() const override { return currentLevel; }

    void PostResolved() override;
    void Describe(Fields& fields) override;

private:
    int LevelFor(float experience) const;
    void CheckLevelUp();

    // Set by designers
    Curve expToLevelCurve;
    int skillPointsPerLevel = 5;
    std::vector<ExperienceGainEventInfo> expGainInfos;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IStorageManager> storageManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;

    int currentLevel = 0;
    float currentExp = 0.0f;
};
