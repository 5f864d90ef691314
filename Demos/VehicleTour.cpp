// The drivers of the demo "Vehicles".

#include "Common/VehicleColors/VehiclePalette.h"
#include "Engine/Data/Templates.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/Vehicle/Car/CarModelHelper.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

namespace
{
// Sends one kind of vehicle after the other through the streets, from point to point, and looks after it.
class VehicleTour final : public Component
{
public:
    struct Ride
    {
        std::string model;
        float mass = 1300.0f;
        float speed = 14.0f; // metres a second
        Colour paint;
        Vector3 start;
        float yaw = 0.0f;
        std::vector<Vector2> way; // x and z
        float seconds = 12.0f;

        void Describe(Fields& fields)
        {
            fields("model", model)("mass", mass)("speed", speed)("paint", paint)("start", start)("yaw", yaw);
            fields("way", way)("seconds", seconds);
        }
    };

    void Describe(Fields& fields) override { fields("rides", rides)("eye", eye); }

    void Created() override { Scenes::Load("MainLocation", SceneLoadMode::Additive); }

    void PhysicsStep() override
    {
        if (Time::PhysicsNow() >= endTime && next < rides.size())
            Begin(rides[next++]);
        if (!vehicle)
            return;
        Drive(rides[next - 1]);
        vehicle->FixedUpdateProcess();
    }

    void LateFrame() override
    {
        if (!vehicle)
            return;
        // From behind, and now and then from the side.
        const float left = static_cast<float>(endTime - Time::Now());
        const bool isAside = left < 4.0f;
        const SceneObject& object = vehicle->Object();
        const Vector3 forward = object.Forward().Flat().Normalised();
        const Vector3 aside = Cross(Vector3::Up, forward);
        const float size = rides[next - 1].mass > 5000.0f ? 2.0f : 1.0f;
        const Vector3 place =
            isAside ? forward * 4.5f + aside * 4.0f + Vector3::Up * 1.3f : forward * -5.5f + Vector3::Up * 2.4f;
        shownForward = Lerp(shownForward, place, Time::Delta() * 6.0f);
        const Vector3 target = object.Position() + Vector3::Up * 0.9f * size;
        eye->SetPosition(object.Position() + shownForward * size);
        eye->SetForward(target - eye->Position());
    }

private:
    void Begin(const Ride& ride)
    {
        if (body)
            body->Object().Destroy();
        SceneObject& object = SceneObject::Create(ride.model);
        object.SetPose(ride.start, Quaternion::Euler(0.0f, ride.yaw, 0.0f));
        body = &object.Add<Rigidbody>();
        body->SetMass(ride.mass);
        body->SetSmooth(true);
        SceneObject& model = SceneObject::Copy(Templates::Get("Vehicles/Models/" + ride.model), &object);
        auto& helper = *model.Get<CarModelHelper>();
        helper.simpleBody->SetActive(false);
        helper.complexBody->SetActive(true);
        helper.ApplyColorToModel({ride.paint, Colour::White});
        vehicle = helper.vehicle.Get();
        vehicle->SetupVehicle(body.Get());
        helper.backLights.SetActivePart(false);
        point = 0;
        endTime = Time::PhysicsNow() + ride.seconds;
        shownForward = object.Forward() * -5.5f + Vector3::Up * 2.4f;
    }

    // Towards the next point; slowly where the way bends.
    void Drive(const Ride& ride)
    {
        const DriveMotion& motion = vehicle->Motion();
        const auto pointAt = [&](size_t i)
        {
            const Vector2 place = ride.way[std::min(i, ride.way.size() - 1)];
            return Vector3{place.x, vehicle->Object().Position().y, place.y};
        };
        const Vector3 place = vehicle->Object().Position();
        if (Distance(place, pointAt(point)) < 5.0f + motion.velMag * 0.25f && point < ride.way.size())
        {
            ++point;
            if (point == ride.way.size())
                Log::Info("{} has arrived", ride.model);
        }
        const bool isThere = point >= ride.way.size();

        const Vector3 way = vehicle->Object().ToLocalDirection(pointAt(point) - place);
        const float angle = std::atan2(way.x, way.z);
        const float bend = Angle(pointAt(point) - place, pointAt(point + 1) - pointAt(point));
        const float distance = Distance(place, pointAt(point));
        const float cornerSpeed = Lerp(ride.speed, 6.5f, bend / 80.0f);
        const float speed = isThere ? 0.0f : std::min(ride.speed, cornerSpeed + distance * 0.35f);

        const float steer = isThere ? 0.0f : std::clamp(angle * 2.2f, -1.0f, 1.0f);
        const float pull = std::clamp((speed - motion.localVelocity.z) * 0.5f, -1.0f, 1.0f);
        vehicle->SetPedals(std::max(pull, 0.0f));
        vehicle->SetAccel(pull, pull < -0.2f || isThere);
        vehicle->SetSteer(steer);
        vehicle->SetRoll(steer);
        vehicle->Object().Get<CarModelHelper>()->backLights.SetActivePart(vehicle->Inputs().ebrake > 0.0f);
    }

    // Set by designers
    std::vector<Ride> rides;
    Ref<SceneObject> eye;

    size_t next = 0;
    size_t point = 0;
    double endTime = 0.5;
    Ref<Rigidbody> body;
    Ref<CarVehicleParent> vehicle;
    Vector3 shownForward;
};
const ComponentClass<VehicleTour> componentClass{"VehicleTour"};
}
