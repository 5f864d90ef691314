#include "Mission/Inventory/UsableItems.h"

#include "Engine/Objects/ComponentClass.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Player/IPlayerManager.h"

static const ComponentClass<UsableArmor> armorClass{"UsableArmor"};
static const ComponentClass<UsableMedKit> medKitClass{"UsableMedKit"};
static const ComponentClass<UsableRepairKit> repairKitClass{"UsableRepairKit"};

// Armour

void UsableArmor::Describe(Fields& fields)
{
    BaseUsableItem::Describe(fields);
    fields("addArmorProcent", addArmorProcent);
}

bool UsableArmor::WouldHelp() const
{
    const IPlayerManager& player = Services().player;
    return player.IsAlive() && player.GetPlayerArmor() != player.GetPlayerMaxArmor();
}

bool UsableArmor::IsNeeded()
{
    const IPlayerManager& player = Services().player;
    if (!minArmorToAutoUse)
        minArmorToAutoUse = player.GetPlayerMaxArmor() * valueProcentForAuto;
    return player.GetPlayerArmor() <= *minArmorToAutoUse;
}

void UsableArmor::Apply()
{
    Services().player.AddArmor(Services().player.GetPlayerMaxArmor() * addArmorProcent);
    Services().statistics.SendEvent(GameStatisticsType::UseArmorKit, 1);
}

// Health

void UsableMedKit::Describe(Fields& fields)
{
    BaseUsableItem::Describe(fields);
    fields("restoreHPProcent", restoreHPProcent);
}

bool UsableMedKit::WouldHelp() const
{
    const IPlayerManager& player = Services().player;
    return player.IsAlive() && !player.IsHpFrozen() && player.GetPlayerHP() < player.GetPlayerMaxHP();
}

bool UsableMedKit::IsNeeded()
{
    const IPlayerManager& player = Services().player;
    return player.GetPlayerHP() <= player.GetPlayerMaxHP() * valueProcentForAuto;
}

void UsableMedKit::Apply()
{
    Services().player.HealPlayer(Services().player.GetPlayerMaxHP() * restoreHPProcent);
    Services().statistics.SendEvent(GameStatisticsType::UseMedKit, 1);
}

// Vehicles

void UsableRepairKit::Describe(Fields& fields)
{
    BaseUsableItem::Describe(fields);
    fields("repairProcent", repairProcent)("minimalForUseProcent", minimalForUseProcent);
}

void UsableRepairKit::InitItem(const UsableItemServices& newServices, ICurrentActorProcessor& newActorProcessor)
{
    BaseUsableItem::InitItem(newServices);
    actorProcessor = &newActorProcessor;
    actorProcessor->AddListener<PlayerActorChangeEvent>(this, &UsableRepairKit::OnActorChanged);
    OnActorChanged({});
}

void UsableRepairKit::OnActorChanged(const PlayerActorEventParametrs&)
{
    playerActorWithVehicle = actorProcessor->GetCurrentActorWithVehicle();
    autoRepairHP.reset();
}

bool UsableRepairKit::WouldHelp() const
{
    const IPlayerActorWithVehicle* vehicle = playerActorWithVehicle;
    return vehicle && vehicle->IsVehicleInited() && vehicle->IsVehicleAlive() &&
           vehicle->GetVehicleHP() < vehicle->GetVehicleMaxHP() * minimalForUseProcent;
}

bool UsableRepairKit::IsNeeded()
{
    if (!autoRepairHP)
        autoRepairHP = playerActorWithVehicle->GetVehicleMaxHP() * valueProcentForAuto;
    return playerActorWithVehicle->GetVehicleHP() <= *autoRepairHP;
}

void UsableRepairKit::Apply()
{
    playerActorWithVehicle->RepairVehicle(playerActorWithVehicle->GetVehicleMaxHP() * repairProcent);
    Services().statistics.SendEvent(GameStatisticsType::UseRepairKit, 1);
}
