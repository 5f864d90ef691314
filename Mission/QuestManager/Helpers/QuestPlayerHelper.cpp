#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"

#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"

void QuestPlayerHelper::EquipQuestWeapon(std::string_view weaponName)
{
    questReferences->inventoryManagerInstance->EquipQuestWeapon(weaponName);
}

void QuestPlayerHelper::UnequipQuestWeapon()
{
    questReferences->inventoryManagerInstance->UnequipQuestWeapon();
}

void QuestPlayerHelper::SetInfinityAmmo(bool infinity)
{
    questReferences->inventoryManagerInstance->SetInfinityAmmo(infinity);
}

void QuestPlayerHelper::ChangeFreezeHpPoints(bool freeze)
{
    isFreezeHpPoints = freeze;
    questReferences->playerManagerInstance->FreezeHp(freeze);
}

void QuestPlayerHelper::ChangeFreezeStaminaPoints(bool freeze)
{
    isFreezeStaminaPoints = freeze;
    questReferences->playerManagerInstance->FreezeStamina(freeze);
}

bool QuestPlayerHelper::TeleportPlayer(const Vector3& position, const Quaternion& rotation, bool isForceTeleport)
{
    questReferences->spawnCleaner->Clear(position, CleaningRadiusForPlayerTeleportation);
    return questReferences->playerManagerInstance->TeleportPlayer(position, rotation, isForceTeleport);
}

void QuestPlayerHelper::ResetHelper()
{
    UnequipQuestWeapon();
    SetInfinityAmmo(false);
    isCarAccelerationAllowed = true;
    if (isFreezeHpPoints)
        ChangeFreezeHpPoints(false);
    if (isFreezeStaminaPoints)
        ChangeFreezeStaminaPoints(false);
}
