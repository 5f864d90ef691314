#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"

#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"

void QuestPlayerHelper::EquipQuestWeapon(std::string_view weaponName)
{
    questReferences->Get<IInventoryManager>().EquipQuestWeapon(weaponName);
}

void QuestPlayerHelper::UnequipQuestWeapon()
{
    questReferences->Get<IInventoryManager>().UnequipQuestWeapon();
}

void QuestPlayerHelper::SetInfinityAmmo(bool infinity)
{
    questReferences->Get<IInventoryManager>().SetInfinityAmmo(infinity);
}

void QuestPlayerHelper::ChangeFreezeHpPoints(bool freeze)
{
    isFreezeHpPoints = freeze;
    questReferences->Get<IPlayerManager>().FreezeHp(freeze);
}

void QuestPlayerHelper::ChangeFreezeStaminaPoints(bool freeze)
{
    isFreezeStaminaPoints = freeze;
    questReferences->Get<IPlayerManager>().FreezeStamina(freeze);
}

bool QuestPlayerHelper::TeleportPlayer(const Vector3& position, const Quaternion& rotation, bool isForceTeleport)
{
    questReferences->spawnCleaner->Clear(position, CleaningRadiusForPlayerTeleportation);
    return questReferences->Get<IPlayerManager>().TeleportPlayer(position, rotation, isForceTeleport);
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
