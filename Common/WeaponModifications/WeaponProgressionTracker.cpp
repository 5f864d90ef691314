#include "Common/WeaponModifications/WeaponProgressionTracker.h"

#include "Common/Weapon/WeaponInfo.h"
#include "Common/WeaponModifications/WeaponProgressionCurve.h"
#include "Engine/Maths/Scalar.h"

#include <algorithm>
#include <limits>

static const ComponentClass<WeaponProgressionTracker> componentClass{"WeaponProgressionTracker", Singleton};

static constexpr const char* ProgressionInfos = "Weapon_Progression_Info";

void WeaponProgressionTracker::PostResolved()
{
    progressionInfos = preferenceManager->LoadValue(ProgressionInfos, progressionInfos);
}

WeaponProgressionInfo& WeaponProgressionTracker::InfoOf(std::string_view key)
{
    const auto found = progressionInfos.find(key);
    return found == progressionInfos.end() ? progressionInfos[std::string(key)] : found->second;
}

const Curve& WeaponProgressionTracker::ThresholdsOf(std::string_view key) const
{
    static const WeaponProgressionCurve usual; // for when the catalogue has lost the weapon's own
    const auto& weapon = databaseManager->GetInfo<WeaponInfo>(key);
    const auto* curve = databaseManager->FindInfo<WeaponProgressionCurveInfo>(weapon.progressionCurve);
    return curve ? curve->Thresholds() : usual.thresholds;
}

void WeaponProgressionTracker::Save()
{
    preferenceManager->SaveInPlace(ProgressionInfos, progressionInfos);
}

void WeaponProgressionTracker::AddExp(std::string_view key, int value)
{
    const int maxLevel = MaxAchievableLevel(key);
    const Curve& thresholds = ThresholdsOf(key);
    WeaponProgressionInfo& info = InfoOf(key);
    info.totalExp =
        static_cast<int>(std::min<int64_t>(int64_t{info.totalExp} + value, std::numeric_limits<int>::max()));
    info.achievedLevel = 0;
    while (info.achievedLevel < maxLevel &&
           thresholds.Evaluate(static_cast<float>(info.achievedLevel + 1)) <= static_cast<float>(info.totalExp))
        ++info.achievedLevel;
    Save();
}

void WeaponProgressionTracker::AddProgressionPoint(std::string_view key)
{
    ++InfoOf(key).additionalPoints;
    Save();
}

void WeaponProgressionTracker::SpendProgressionPoint(std::string_view key)
{
    ++InfoOf(key).spendPoints;
    Save();
}

void WeaponProgressionTracker::ResetSpendProgressionPoints(std::string_view key)
{
    InfoOf(key).spendPoints = 0;
    Save();
}

int WeaponProgressionTracker::CurrentExp(std::string_view key)
{
    const WeaponProgressionInfo& info = InfoOf(key);
    return info.totalExp - TruncateToInt(ThresholdsOf(key).Evaluate(static_cast<float>(info.achievedLevel)));
}

int WeaponProgressionTracker::ExpForLevelUp(std::string_view key)
{
    const int level = InfoOf(key).achievedLevel;
    if (level >= MaxAchievableLevel(key))
        return 0;
    const Curve& thresholds = ThresholdsOf(key);
    return TruncateToInt(thresholds.Evaluate(static_cast<float>(level + 1)) -
                         thresholds.Evaluate(static_cast<float>(level)));
}

int WeaponProgressionTracker::FreeProgressionPoints(std::string_view key)
{
    const WeaponProgressionInfo& info = InfoOf(key);
    return info.achievedLevel + info.additionalPoints - info.spendPoints;
}

int WeaponProgressionTracker::MaxAchievableLevel(std::string_view key) const
{
    return static_cast<int>(ThresholdsOf(key).Keys().size()) - 1;
}
