#include "Mission/TrafficManager/TrafficCar.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/QueryShape.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

TrafficCar::TrafficCar(std::shared_ptr<VehicleStatus> newStatus)
    : status(std::move(newStatus)), velocity(0.0f), info(&dynamic_cast<const CarInfo&>(*status->info))
{
    heardSpeed = velocity = velocityMax = info->velocityTrafficMax;
}

void TrafficCar::ChangePresenter(ICarPresenter& newPresenter)
{
    presenter = &newPresenter;
    vehicleParent = presenter->GetCarVehicle();
    body = presenter->GetRootGameObject().Get<Rigidbody>();
    if (vehicleParent) // the wheels of a new body hang, and nothing moves those of one that waits
        vehicleParent->UpdateProcessFake(0.0f, 0.0f, info->compression, 0.0f);
}

void TrafficCar::MoveTo(const Vector3& position, const Quaternion& rotation)
{
    body->MoveTo(position, rotation);
    lastPosition = position;
    lastRotation = rotation;
}

QueryShape TrafficCar::BoxOf(const TrafficSensor& sensor) const
{
    const Quaternion rotation = presenter->GetRotation();
    const Vector3 more = Vector3::Forward * (roomToPass / 2.0f);
    return QueryShape::Box(presenter->GetPosition() + rotation * (sensor.offset + more), sensor.halfExtends + more,
                           rotation);
}

bool TrafficCar::CanMoveContinue(float maxDistance, float maxDegrees) const
{
    return Distance(presenter->GetPosition(), lastPosition) <= maxDistance &&
           Angle(presenter->GetRotation(), lastRotation) <= maxDegrees;
}
