/*
 * Binds the fields of a kind of vehicle to their names in the data, answers lookups by character
 * and by effect, and has the models checked. Describe marks the fields that a vehicle can't do
 * without, and CheckVehicleInfo builds on that: it looks into both models without asking whether
 * they are there.
 */
#include "Mission/Vehicle/VehicleInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Vehicle/VehicleDamageEffectParametrs.h"
#include "Mission/Vehicle/VehicleModelHelper.h"

static const AssetClass<Database<VehicleInfo>> databaseClass{"VehicleDatabase"};

void CustomInVehicleNPCAnimator::Describe(Fields& fields)
{
    fields("npcName", npcName, ContentNames::Person)("customAnimatorController", customAnimatorController);
}

void VehicleInfo::Describe(Fields& fields)
{
    // The shop's share of the fields belongs to the base class and would be left out without this
    // call.
    ShopItemInfo::Describe(fields);
    fields("orderCurrencyName", orderCurrencyName)("orderCurrencyPrice", orderCurrencyPrice)("prototype", prototype);
    fields("vehicleName", vehicleName)("kindred", kindred)("isCanParking", isCanParking);
    fields("minSpeedLimit", minSpeedLimit)("maxSpeedLimit", maxSpeedLimit);
    fields("damagePlayerByProbability", damagePlayerByProbability);
    fields("explosionForceMultiplier", explosionForceMultiplier)("hidePlayerHat", hidePlayerHat);
    fields("hidePlayerBackpack", hidePlayerBackpack)("hidePlayerModelInVehicle", hidePlayerModelInVehicle);
    fields("hidePlayerSkateboard", hidePlayerSkateboard)("isAbleToJump", isAbleToJump)("jumpForce", jumpForce);
    fields("interactDotRange", interactDotRange);
    fields("ragdollDelayAfterDeathInVehicle", ragdollDelayAfterDeathInVehicle);
    fields("invulnerable", invulnerable)("defaultHealth", defaultHealth)("mass", mass);
    // Both models must stay required, because CheckVehicleInfo dereferences them untested.
    Required(fields)("model", model);
    Required(fields)("destroyedModel", destroyedModel)("damageEffectParametrs", damageEffectParametrs);
    fields("vehicleDimensions", vehicleDimensions)("dropRagdollImpulseThreshold", dropRagdollImpulseThreshold);
    fields("dropRagdollWithTagImpulseThreshold", dropRagdollWithTagImpulseThreshold);
    fields("dropRagdollNPCIfDie", dropRagdollNPCIfDie)("vehicleColors", vehicleColors, ContentNames::VehicleColours);
    Required(fields)("gotoVehiclePlayerAnimator", gotoVehiclePlayerAnimator);
    Required(fields)("inVehiclePlayerAnimator", inVehiclePlayerAnimator);
    // May be missing: GetInCarNPCAnimator then gives none to everybody without an entry of his
    // own.
    fields("defaultInVehicleNPCAnimator", defaultInVehicleNPCAnimator);
    fields("customInVehicleNPCAnimators", customInVehicleNPCAnimators);
    fields("mainGunAvailable", mainGunAvailable)("secondGunAvailable", secondGunAvailable);
    fields("mainGunWeaponName", mainGunWeaponName, ContentNames::Weapon)("secondGunWeaponName", secondGunWeaponName,
                                                                         ContentNames::Weapon);
    fields("invulnerableNPC", invulnerableNPC)("playerCantUseVehicle", playerCantUseVehicle);
    fields("ignoreAerostat", ignoreAerostat)("ignoreStatusEffectTypes", ignoreStatusEffectTypes);
}

AnimatorController* VehicleInfo::GetInCarNPCAnimator(std::string_view npcName) const
{
    // The first entry with the name wins, so a second one for the same character has no effect. An
    // entry that matches but names no controller gives none, not the default.
    for (const CustomInVehicleNPCAnimator& custom : customInVehicleNPCAnimators)
        if (custom.npcName == npcName)
            return custom.customAnimatorController;
    return defaultInVehicleNPCAnimator;
}

bool VehicleInfo::IgnoreStatusEffect(std::string_view effectType) const
{
    // Names must match exactly, capitals included: "flame" in the list doesn't stop "Flame". An
    // empty list ignores nothing.
    return std::ranges::find(ignoreStatusEffectTypes, effectType) != ignoreStatusEffectTypes.end();
}

static void CheckVehicleInfo(const VehicleInfo& vehicle, AssetFaults& faults)
{
    // VehiclePresenter::Setup throws for a model without this helper; here the fault is reported
    // with the name of the field. The helper is tested before its seats, as it may be none.
    auto* helper = vehicle.model->Get<VehicleModelHelper>();
    faults.Require(helper && !helper->Seats().empty(), "model", "needs a VehicleModelHelper with seats");
    // A wreck needs the helper too, but no seats.
    faults.Require(vehicle.destroyedModel->Get<VehicleModelHelper>(), "destroyedModel", "needs a VehicleModelHelper");
}
// Nothing calls on this object by name; it is there to register the function for this type.
static const AssetCheck<VehicleInfo> vehicleInfoCheck{CheckVehicleInfo};
