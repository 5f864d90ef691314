#pragma once

#include "Bindero/Core/IBean.h"

#include <string_view>

namespace BrawlActionTypes
{
inline constexpr std::string_view CivilCar = "Brawl/CivilCar";
inline constexpr std::string_view PoliceCar = "Brawl/PoliceCar";
inline constexpr std::string_view PoliceHelicopter = "Brawl/PoliceHelicopter";
inline constexpr std::string_view PeacefulNPC = "Brawl/PeacefulNPC";
inline constexpr std::string_view ArmedNPC = "Brawl/ArmedNPC";
inline constexpr std::string_view PoliceNPC = "Brawl/PoliceNPC";
}

// Counts what the player destroys without a pause.
class IBrawlScoreManager : public virtual IBean
{
public:
    // One of BrawlActionTypes. The first one begins a brawl.
    virtual void OnBrawlAction(std::string_view brawlName) = 0;
    virtual void StopBrawl() = 0;
    virtual bool BrawlIsActive() const = 0;

    // Seconds until the brawl ends: after an action, and now.
    virtual int GetTimeToAggressiveAction() const = 0;
    virtual float GetTimeLeft() const = 0;

    virtual int GetRecordScore() const = 0;
};
