#pragma once

#include "Bindero/Core/IBean.h"

#include <string_view>

// The player's practice with each weapon, which goes by its catalogue name. Each level gives points for modifications.
class IWeaponProgressionTracker : public virtual IBean
{
public:
    virtual void AddExp(std::string_view key, int value) = 0;
    virtual void ForcedLevelUp(std::string_view key) = 0;
    virtual void AddProgressionPoint(std::string_view key) = 0;
    virtual void SpendProgressionPoint(std::string_view key) = 0;
    virtual void ResetSpendProgressionPoints(std::string_view key) = 0;

    // Since the current level, and from there to the next one (0 at the last).
    virtual int CurrentExp(std::string_view key) = 0;
    virtual int CurrentLevel(std::string_view key) = 0;
    virtual int ExpForLevelUp(std::string_view key) = 0;

    virtual int FreeProgressionPoints(std::string_view key) = 0;

    // Those that were bought.
    virtual int AdditionalProgressionPoints(std::string_view key) = 0;

    virtual int MaxAchievableLevel(std::string_view key) const = 0;
    virtual int PointsPerLevel() const = 0;
};
