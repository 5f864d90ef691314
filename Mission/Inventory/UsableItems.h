#pragma once

#include "Mission/Inventory/BaseUsableItem.h"

#include <optional>

class ICurrentActorProcessor;
class IPlayerActorWithVehicle;
struct PlayerActorEventParametrs;

class UsableArmor final : public BaseUsableItem
{
public:
    void Describe(Fields& fields) override;

private:
    bool WouldHelp() const override;
    bool IsNeeded() override;
    void Apply() override;

    float addArmorProcent = 0.0f;           // of the maximum; set by designers
    std::optional<float> minArmorToAutoUse; // reckoned once
};

class UsableMedKit final : public BaseUsableItem
{
public:
    void Describe(Fields& fields) override;

private:
    bool WouldHelp() const override;
    bool IsNeeded() override;
    void Apply() override;

    float restoreHPProcent = 0.0f; // of the maximum; set by designers
};

// For the vehicle that the player drives.
class UsableRepairKit final : public BaseUsableItem
{
public:
    void InitItem(const UsableItemServices& newServices, ICurrentActorProcessor& newActorProcessor);

    void Describe(Fields& fields) override;

private:
    bool WouldHelp() const override;
    bool IsNeeded() override;
    void Apply() override;
    void OnActorChanged(const PlayerActorEventParametrs&);

    // Set by designers, as shares of the vehicle's full health
    float repairProcent = 0.0f;
    float minimalForUseProcent = 0.69f; // not used above

    ICurrentActorProcessor* actorProcessor = nullptr;
    IPlayerActorWithVehicle* playerActorWithVehicle = nullptr; // none while the player has no vehicle
    std::optional<float> autoRepairHP;                         // reckoned once for each vehicle
};
