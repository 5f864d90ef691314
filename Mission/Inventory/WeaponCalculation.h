#pragma once

#include "Mission/Inventory/ResultingWeapon.h"

#include <functional>
#include <memory>

class IStatsManager;
class IWeaponModsManager;

// The weapon of a catalogue entry, with all that the player's stats and the modifications installed in it improve.
std::unique_ptr<ResultingWeapon> CalculateWeapon(const WeaponInfo& info, const IStatsManager& stats,
                                                 IWeaponModsManager& mods);

// The same without modifications, and with any values of the stats.
using StatValues = std::function<float(const std::string& stat)>;
std::unique_ptr<ResultingWeapon> CalculateWeapon(const WeaponInfo& info, const StatValues& stats);
