#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/WeaponModifications/IWeaponProgressionTracker.h"
#include "Common/WeaponModifications/WeaponProgressionInfo.h"
#include "Engine/Objects/Component.h"
#include "Global/Preference/IPreferenceManager.h"

#include <map>

class Curve;

class WeaponProgressionTracker final : public Component, public IWeaponProgressionTracker, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPreferenceManager, IDatabaseManager>;

    static constexpr int PointsPerLevelGain = 1;

    void AddExp(std::string_view key, int value) override;
    void ForcedLevelUp(std::string_view key) override { AddExp(key, ExpForLevelUp(key)); }
    void AddProgressionPoint(std::string_view key) override;
    void SpendProgressionPoint(std::string_view key) override;
    void ResetSpendProgressionPoints(std::string_view key) override;

    int CurrentExp(std::string_view key) override;
    int CurrentLevel(std::string_view key) override { return InfoOf(key).achievedLevel; }
    int ExpForLevelUp(std::string_view key) override;
    int FreeProgressionPoints(std::string_view key) override;
    int AdditionalProgressionPoints(std::string_view key) override { return InfoOf(key).additionalPoints; }
    int MaxAchievableLevel(std::string_view key) const override;
    int PointsPerLevel() const override { return PointsPerLevelGain; }

    void PostResolved() override;

private:
    WeaponProgressionInfo& InfoOf(std::string_view key);
    const Curve& ThresholdsOf(std::string_view key) const;
    void Save();

    Inject<IPreferenceManager> preferenceManager;
    Inject<IDatabaseManager> databaseManager;

    std::map<std::string, WeaponProgressionInfo, std::less<>> progressionInfos; // by weapon
};
