#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/VehicleControl/IVehicleGlobalControlManager.h"

// Keeps how the player steers, and tells all vehicles what is ground to them.
class VehicleGlobalControlManager final : public Component, public IVehicleGlobalControlManager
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

    using IVehicleGlobalControlManager::AddListener;
    using IVehicleGlobalControlManager::RemoveListener;
    void AddListener(int event, const Listener& action, EventContextType context) override
    {
        eventController.AddListener(event, action, context);
    }
    void RemoveListener(int event, const Listener& action, EventContextType context) override
    {
        eventController.RemoveListener(event, action, context);
    }

    void Describe(Fields& fields) override;

private:
    static inline LayerMask usedWheelCastMask;
    static inline LayerMask usedGroundMask;

    // Set by designers
    LayerMask wheelCastMask;
    LayerMask groundMask;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPreferenceManager> preferenceManager;

    EventController<VehicleControllChangeEvent, VehicleControllChangeEventParametrs> eventController;
    UIVehicleControlType currentControlType = UIVehicleControlType::Buttons;
};
