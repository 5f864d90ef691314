#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

static const ComponentClass<VehicleGlobalControlManager> componentClass{"VehicleGlobalControlManager", Singleton};

static constexpr std::string_view ControlTypeKey = "VehicleControlType";

void VehicleGlobalControlManager::Describe(Fields& fields)
{
    fields("wheelCastMask", wheelCastMask)("groundMask", groundMask);
}

void VehicleGlobalControlManager::PostResolved()
{
    SetMasks(wheelCastMask, groundMask);
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    currentControlType = preferenceManager->LoadValue(ControlTypeKey, UIVehicleControlType::Buttons);
}

void VehicleGlobalControlManager::SetVehicleControlType(UIVehicleControlType controlType)
{
    currentControlType = controlType;
    preferenceManager->SaveValue(ControlTypeKey, controlType);
    eventController.RaiseEvent<VehicleControllChangeEvent>({controlType});
}
