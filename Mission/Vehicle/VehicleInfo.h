#pragma once

#include "Common/Database/ShopItemInfo.h"
#include "Mission/Fraction/IFractionManager.h"
#include "Mission/Vehicle/VehicleEnums.h"

class AnimatorController;
class VehicleDamageEffectParametrs;

// The animator of a character whose body doesn't suit the usual one.
struct CustomInVehicleNPCAnimator
{
    std::string npcName;
    AnimatorController* customAnimatorController = nullptr;

    void Describe(Fields& fields);
};

// A kind of vehicle.
class VehicleInfo : public ShopItemInfo
{
public:
    const std::string& GetName() const override { return vehicleName; }
    ShopItemType GetShopItemType() const override { return ShopItemType::Vehicle; }

    // Too large to climb in step by step: whoever gets in is inside at once.
    bool TeleportInVehicle() const
    {
        return prototype == VehiclePrototype::Tank || prototype == VehiclePrototype::Heli;
    }

    // Waits for the player at a place of its own; all others fill the streets.
    bool IsSpecial() const
    {
        return prototype == VehiclePrototype::Tank || prototype == VehiclePrototype::Heli ||
               prototype == VehiclePrototype::Aircraft;
    }

    bool HasTwoWheels() const { return prototype == VehiclePrototype::Moto || prototype == VehiclePrototype::Bicycle; }

    // For a seated character, by its name; none when there is no suitable one.
    AnimatorController* GetInCarNPCAnimator(std::string_view npcName) const;

    // Whether effects such as "Flame" do nothing to this vehicle.
    bool IgnoreStatusEffect(std::string_view effectType) const;

    void Describe(Fields& fields) override;

    // The price of having one brought.
    std::string orderCurrencyName = "Currency/Money";
    int orderCurrencyPrice = 0;

    VehiclePrototype prototype = VehiclePrototype::Car;
    std::string vehicleName = "DefaultVehicle";
    Kindred kindred = Kindred::None;
    bool isCanParking = true; // may stand about in the streets

    // For the player. The skill in driving decides where between the two the top speed lies, in km/h.
    float minSpeedLimit = 0.0f;
    float maxSpeedLimit = 0.0f;
    bool damagePlayerByProbability = false; // some hits on the vehicle spare the driver
    float explosionForceMultiplier = 1.0f;  // 0..1; less where the rider would fly too far; not for parked cars
    bool hidePlayerHat = true;
    bool hidePlayerBackpack = true;
    bool hidePlayerModelInVehicle = false; // and its crew's
    bool hidePlayerSkateboard = true;
    bool isAbleToJump = false;
    float jumpForce = 0.0f;                       // 0..100
    RangedFloat interactDotRange{-1.0f, 1.0f};    // how upright it must stand to get in: 1 upright, -1 upside down
    float ragdollDelayAfterDeathInVehicle = 1.3f; // seconds until a dead driver falls out; -1 never

    bool invulnerable = false;
    int defaultHealth = 0;
    float mass = 0.0f; // kilograms
    Ref<SceneObject> model;
    Ref<SceneObject> destroyedModel;
    VehicleDamageEffectParametrs* damageEffectParametrs = nullptr; // how it smokes; none never
    Vector3 vehicleDimensions = Vector3::One;                      // metres

    // The crew falls out at impulses above these, in newton seconds; 0 never. The second is for the parts of the model
    // that are marked for it.
    float dropRagdollImpulseThreshold = 0.0f;
    float dropRagdollWithTagImpulseThreshold = 0.0f;
    bool dropRagdollNPCIfDie = false;

    std::vector<std::string> vehicleColors; // names of paints, one of which is chosen

    AnimatorController* gotoVehiclePlayerAnimator = nullptr; // the player's while getting in
    AnimatorController* inVehiclePlayerAnimator = nullptr;   // the player's in the seat
    AnimatorController* defaultInVehicleNPCAnimator = nullptr;
    std::vector<CustomInVehicleNPCAnimator> customInVehicleNPCAnimators;

    bool mainGunAvailable = false;
    bool secondGunAvailable = false;
    std::string mainGunWeaponName = "Weapon/Vehicle/AbramsMiniGun";
    std::string secondGunWeaponName = "Weapon/Vehicle/AbramsMiniGun";

    bool invulnerableNPC = false; // hits on the vehicle don't hurt its crew
    bool playerCantUseVehicle = false;
    bool ignoreAerostat = false; // balloons can't lift it
    std::vector<std::string> ignoreStatusEffectTypes;
};
