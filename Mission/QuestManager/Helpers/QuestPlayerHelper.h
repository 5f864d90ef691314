#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Mission/QuestManager/Helpers/Helper.h"

#include <string_view>

// What a quest changes about the player.
class QuestPlayerHelper final : public Helper
{
public:
    static constexpr float CleaningRadiusForPlayerTeleportation = 2.0f; // metres

    // In place of all other weapons, with infinite ammunition.
    void EquipQuestWeapon(std::string_view weaponName);
    void UnequipQuestWeapon();
    void SetInfinityAmmo(bool infinity);

    void ChangeFreezeHpPoints(bool freeze);
    void ChangeFreezeStaminaPoints(bool freeze);

    // Makes room there first. False when the player's present mode refuses.
    bool TeleportPlayer(const Vector3& position, const Quaternion& rotation, bool isForceTeleport);

    void ResetHelper() override;

    bool isCarAccelerationAllowed = true; // not before the start of a race

private:
    bool isFreezeHpPoints = false;
    bool isFreezeStaminaPoints = false;
};
