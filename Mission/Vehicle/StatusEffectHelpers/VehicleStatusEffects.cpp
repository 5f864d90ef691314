#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"

#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleStatus.h"

static void Burn(const BurningStatusEffectStuff& stuff, IVehiclePresenter& vehicle, IVFXManager& vfxManager)
{
    SceneObject& root = vehicle.GetRootGameObject();
    auto fire = std::dynamic_pointer_cast<ParentedVFXParameters>(stuff.stateEffectParameters);
    if (!fire)
        stuff.stateEffectParameters = fire =
            std::make_shared<ParentedVFXParameters>(stuff.burningVXF, &root, root.ToLocalPoint(stuff.effectPos));
    else if (fire->parent != &root) // the vehicle has got another body
    {
        vfxManager.StopEffect(*fire);
        fire->Set(stuff.burningVXF, &root, fire->offset);
    }
    // Each time: the same body may have been in its pool meanwhile, which puts the fire out.
    vfxManager.PlayEffect(*fire);
}

static void SetFrozen(IVehiclePresenter& vehicle, VehicleStatus& status, float amount)
{
    status.SetFreezeAmount(amount);
    vehicle.SetFrozen(amount);
}

void VehicleStatusEffects::Update(const StatusEffectStuff& stuff, IVehiclePresenter& vehicle, VehicleStatus& status,
                                  IVFXManager& vfxManager)
{
    if (const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff))
        Burn(*burning, vehicle, vfxManager);
    else if (const auto* freeze = dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
        SetFrozen(vehicle, status, freeze->freezeAmount);
    else if (const auto* dance = dynamic_cast<const DanceStatusEffectStuff*>(&stuff))
        if (const auto* physical = dynamic_cast<const IPhysicsVehiclePresenter*>(&vehicle))
            physical->GetRigidBody().AddForce(Vector3::Up * dance->forceForVehicle, ForceMode::Acceleration);
}

void VehicleStatusEffects::Remove(const StatusEffectStuff& stuff, IVehiclePresenter& vehicle, VehicleStatus& status,
                                  IVFXManager& vfxManager)
{
    if (const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff))
    {
        if (burning->stateEffectParameters)
            vfxManager.StopEffect(*burning->stateEffectParameters);
    }
    else if (dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
        SetFrozen(vehicle, status, 0.0f);
}

static void SetFrozen(INPCPresenter& npc, NPCStatus& status, float amount)
{
    status.SetFreezeAmount(amount);
    npc.SetFrozen(amount);
}

void VehicleStatusEffects::UpdateNpc(const StatusEffectStuff& stuff, INPCPresenter& npc, NPCStatus& status)
{
    if (const auto* freeze = dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
        SetFrozen(npc, status, freeze->freezeAmount);
}

void VehicleStatusEffects::RemoveNpc(const StatusEffectStuff& stuff, INPCPresenter& npc, NPCStatus& status)
{
    if (dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
        SetFrozen(npc, status, 0.0f);
}
