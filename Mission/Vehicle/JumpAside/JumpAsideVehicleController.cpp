#include "Mission/Vehicle/JumpAside/JumpAsideVehicleController.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Common/ISourceWithID.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/JumpAside/IEvadeCarCollision.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"

constexpr float PredictionTime = 0.7f; // seconds that the vehicle is looked ahead of
constexpr float HarmlessSpeed = 1.0f;  // metres a second

void JumpAsideVehicleController::Setup(IUniversalDialer& dialer, const VehicleStatus& status, Rigidbody& body)
{
    universalDialer = &dialer;
    vehicle = &body;
    vehicleId = status.vehicleID;
    halfDimensions = status.info->vehicleDimensions * 0.5f;
    ClearJumpedIds();
}

void JumpAsideVehicleController::ProcessUpdate()
{
    if (!vehicle)
        return;
    clearJumpedIds.ProceedOnFixedUpdate();
    if (vehicle->Velocity().Length() < HarmlessSpeed)
        return;
    const SceneObject& object = vehicle->Object();
    const Vector3 centre = object.ToWorldPoint({0.0f, halfDimensions.y, 0.0f}) + vehicle->Velocity() * PredictionTime;
    const int count = Physics::Overlap(QueryShape::Box(centre, halfDimensions, object.Rotation()), colliders,
                                       sourceLayer, Triggers::Included);
    warned.clear();
    for (int i = 0; i < count; ++i)
    {
        const auto* source = colliders[i]->Object().Get<ISourceWithID>();
        if (!source || source->GetSourceOwnerType() != SourceOwnerType::NPC || source->GetID() == vehicleId ||
            std::ranges::find(jumpedIds, source->GetID()) != jumpedIds.end())
            continue;
        warned.push_back(source->GetID());
        jumpedIds.push_back(source->GetID());
    }
    for (int id : warned)
        universalDialer->Dial<IEvadeCarCollision>(id).JumpAside(id);
}
