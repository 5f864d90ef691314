#pragma once

class INPCPresenter;
class IVFXManager;
class IVehiclePresenter;
class NPCStatus;
class VehicleStatus;
struct StatusEffectStuff;

// What burning, freezing and dancing do to a vehicle. Its owner passes on what it is told.
namespace VehicleStatusEffects
{
void Update(const StatusEffectStuff& stuff, IVehiclePresenter& vehicle, VehicleStatus& status, IVFXManager& vfxManager);
void Remove(const StatusEffectStuff& stuff, IVehiclePresenter& vehicle, VehicleStatus& status, IVFXManager& vfxManager);

// The same for one who sits in it, whom only frost can reach.
void UpdateNpc(const StatusEffectStuff& stuff, INPCPresenter& npc, NPCStatus& status);
void RemoveNpc(const StatusEffectStuff& stuff, INPCPresenter& npc, NPCStatus& status);
}
