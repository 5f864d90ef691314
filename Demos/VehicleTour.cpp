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
#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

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

    void Describe(Fields& fields) override { fields("rides", rides)("eye", eye)("ground", ground); }

    void Created() override
    {
        Scenes::Load("MainLocation", SceneLoadMode::Additive);
        VehicleGlobalControlManager::SetMasks(ground, ground);
    }

    void PhysicsStep() override
    {
        if (Time::PhysicsNow() >= endTime && next < rides.size())
            Begin(rides[next++]);
        if (!vehicle)
            return;
        Drive(rides[next - 1]);
        vehicle->FixedUpdateProcess();
        Watch(rides[next - 1]);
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
        SceneObject& model = SceneObject::Copy(Templates::Get("Vehicles/Models/" + ride.model), &object);
        auto& helper = *model.Get<CarModelHelper>();
        helper.simpleBody->SetActive(false);
        helper.complexBody->SetActive(true);
        helper.ApplyColorToModel({ride.paint, Colour::White});
        vehicle = helper.vehicle.Get();
        vehicle->SetupVehicle(body.Get());
        helper.backLights.SetActivePart(false);
        point = 0;
        troubleTime = 0.0f;
        endTime = Time::PhysicsNow() + ride.seconds;
        shownForward = object.Forward() * -5.5f + Vector3::Up * 2.4f;
    }

    Vector3 PointOf(const Ride& ride, size_t i) const
    {
        const Vector2 place = ride.way[std::min(i, ride.way.size() - 1)];
        return {place.x, vehicle->Object().Position().y, place.y};
    }

    // So fast that it can still slow down for the bends ahead.
    float SpeedFor(const Ride& ride, const Vector3& place) const
    {
        constexpr float braking = 4.0f; // metres a second squared
        float speed = ride.speed;
        float distance = 0.0f;
        Vector3 from = place;
        for (size_t i = point; i < point + 3; ++i)
        {
            const Vector3 at = PointOf(ride, i);
            const float bend = Angle(at - from, PointOf(ride, i + 1) - at);
            const float bendSpeed = Lerp(ride.speed, 5.5f, bend / 50.0f);
            distance += Distance(from, at);
            speed =
                std::min(speed, std::sqrt(bendSpeed * bendSpeed + 2.0f * braking * std::max(distance - 6.0f, 0.0f)));
            from = at;
        }
        return speed;
    }

    void Drive(const Ride& ride)
    {
        const DriveMotion& motion = vehicle->Motion();
        const Vector3 place = vehicle->Object().Position();
        if (point < ride.way.size() && Distance(place, PointOf(ride, point)) < 3.5f + motion.velMag * 0.25f)
        {
            if (++point == 1)
                Log::Info("{} is on its way", ride.model);
            if (point == ride.way.size())
                Log::Info("{} has arrived", ride.model);
        }
        const bool isThere = point >= ride.way.size();
        const Vector3 way = vehicle->Object().ToLocalDirection(PointOf(ride, point) - place);
        const float steer = isThere ? 0.0f : std::clamp(std::atan2(way.x, way.z) * 2.2f, -1.0f, 1.0f);
        const float speed = isThere ? 0.0f : SpeedFor(ride, place);
        const float pull = std::clamp((speed - motion.localVelocity.z) * 0.5f, -1.0f, 1.0f);
        vehicle->SetPedals(std::max(pull, 0.0f));
        vehicle->SetAccel(pull, pull < -0.2f || isThere);
        vehicle->SetSteer(steer);
        vehicle->SetRoll(steer);
        vehicle->Object().Get<CarModelHelper>()->backLights.SetActivePart(vehicle->Inputs().ebrake > 0.0f);
    }

    // Nobody may fall over or get stuck.
    void Watch(const Ride& ride)
    {
        const DriveMotion& motion = vehicle->Motion();
        const bool isFine = motion.upDot > 0.4f && (motion.velMag > 0.7f || point >= ride.way.size());
        troubleTime = isFine ? 0.0f : troubleTime + Time::Delta();
        if (troubleTime < 4.0f)
            return;
        Log::Error("{} is in trouble after {:.0f} s at {:.0f}, {:.0f}: up {:.1f}, speed {:.1f}", ride.model,
                   Time::PhysicsNow(), motion.position.x, motion.position.z, motion.upDot, motion.velMag);
        troubleTime = -INFINITY; // told once
    }

    // Set by designers
    std::vector<Ride> rides;
    Ref<SceneObject> eye;
    LayerMask ground;

    size_t next = 0;
    size_t point = 0;
    double endTime = 0.5;
    Ref<Rigidbody> body;
    Ref<CarVehicleParent> vehicle;
    Vector3 shownForward;
    float troubleTime = 0.0f;
};
const ComponentClass<VehicleTour> componentClass{"VehicleTour"};
}
