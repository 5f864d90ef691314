#include "Mission/NPC/NPCWeaponConfig.h"

#include "Common/Weapon/IWeapon.h"

#include <algorithm>
#include <limits>

namespace
{
constexpr int ReserveRounds = 100000; // clips
}

void NPCWeaponConfig::Load(const IWeapon& newWeapon)
{
    weapon = &newWeapon;
    const auto* gun = dynamic_cast<const IRangeWeapon*>(&newWeapon);
    if (!gun)
        return;
    constexpr int64_t most = std::numeric_limits<int>::max();
    existingAmmo = static_cast<int>(std::min(most, int64_t{gun->cartridgeClipSize} * ReserveRounds));
    cartridgeAmmo = gun->cartridgeClipSize;
    shootSpeed = gun->fireRate;
    reloadSpeed = gun->reloadSpeed;
}
