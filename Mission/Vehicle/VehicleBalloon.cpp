#include "Mission/Vehicle/VehicleBalloon.h"

#include "Engine/Physics/Rigidbody.h"
#include "Mission/Aerostat/AerostatController.h"
#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"

#include <utility>

bool VehicleBalloon::CanLift(const VehicleStatus& status)
{
    return !status.aerostatController && !status.info->ignoreAerostat;
}

void VehicleBalloon::Attach(VehicleStatus& status, const IPhysicsVehiclePresenter& body, const Vector3& worldPoint,
                            IAerostatManager& aerostatManager, IAerostatMover& owner)
{
    auto controller = std::make_shared<AerostatController>();
    controller->Init(aerostatManager.RegisterAerostat(status.vehicleID, owner));
    controller->Attach(body.GetRigidBody(), body.GetRootGameObject().ToLocalPoint(worldPoint));
    controller->SetHeight(worldPoint.y + AerostatHeights::CarHeight);
    status.aerostatController = std::move(controller);
}

void VehicleBalloon::AttachAgain(VehicleStatus& status, const IPhysicsVehiclePresenter& body,
                                 IAerostatManager& aerostatManager, IAerostatMover& owner)
{
    AerostatController& controller = *status.aerostatController;
    controller.Attach(body.GetRigidBody(), controller.GetAttachPoint());
    aerostatManager.RegisterAerostat(status.vehicleID, owner); // ties the player's rope to the new body
}

void VehicleBalloon::Burst(VehicleStatus& status, IAerostatManager& aerostatManager)
{
    const std::shared_ptr<AerostatController> controller = std::exchange(status.aerostatController, nullptr);
    if (controller && controller->GetBallon())
        aerostatManager.RemoveBallon(*controller->GetBallon());
}
