#pragma once

class IVFXManager;
class IVehiclePresenter;
class VehicleStatus;
struct StatusEffectStuff;

// What burning, freezing and dancing do to a vehicle. Its owner passes on what it is told.
namespace VehicleStatusEffects
{
void Update(const StatusEffectStuff& stuff, IVehiclePresenter& vehicle, VehicleStatus& status, IVFXManager& vfxManager);
void Remove(const StatusEffectStuff& stuff, IVehiclePresenter& vehicle, VehicleStatus& status, IVFXManager& vfxManager);
}
