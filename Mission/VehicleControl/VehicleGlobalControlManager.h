#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/VehicleControl/IVehicleGlobalControlManager.h"

// Keeps how the player steers, and tells all vehicles what is ground to them.
class VehicleGlobalControlManager final : public Component, public EventOwner<IVehicleGlobalControlManager>
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IPreferenceManager>;

    // What wheels roll on, and what a vehicle may lie on. Set by the first mission.
    static LayerMask WheelCastMask() { return usedWheelCastMask; }
    static LayerMask GroundMask() { return usedGroundMask; }
    static void SetMasks(LayerMask wheelCastMask, LayerMask groundMask)
    {
        usedWheelCastMask = wheelCastMask;
        usedGroundMask = groundMask;
    }

    void PostResolved() override;

    void SetVehicleControlType(UIVehicleControlType controlType) override;
    UIVehicleControlType GetCurrentControlType() const override { return currentControlType; }

    void Describe(Fields& fields) override;

private:
    static inline LayerMask usedWheelCastMask;
    static inline LayerMask usedGroundMask;

    // Set by designers
    LayerMask wheelCastMask;
    LayerMask groundMask;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPreferenceManager> preferenceManager;

    UIVehicleControlType currentControlType = UIVehicleControlType::Buttons;
};
