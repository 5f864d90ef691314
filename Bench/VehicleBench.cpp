#include "Bench/Benchmark.h"

#include "Engine/Data/Templates.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/World.h"
#include "Mission/Vehicle/Car/CarModelHelper.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"
#include "Mission/VehicleControl/Flight/AircraftVehicleParent.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"
#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

namespace
{
// Cars drive up a street of the city.
void DriveCars(benchmark::State& state, int count)
{
    World world;
    world.LoadScene("MainLocation");
    const LayerMask ground = Layers::Mask({"Default", "Default-IgnoreCameraCollision", "Terrain"});
    VehicleGlobalControlManager::SetMasks(ground, ground);
    std::vector<CarVehicleParent*> cars;
    for (int i = 0; i < count; ++i)
    {
        SceneObject& object = SceneObject::Create("Car");
        object.SetPosition({-148.0f - 4.0f * static_cast<float>(i % 2), 0.1f, -110.0f + 6.0f * static_cast<float>(i)});
        auto& body = object.Add<Rigidbody>();
        auto& model = *SceneObject::Copy(Templates::Get("Vehicles/Models/Sedan"), &object).Get<CarModelHelper>();
        model.simpleBody->SetActive(false);
        model.complexBody->SetActive(true);
        model.vehicle->SetupVehicle(&body);
        cars.push_back(model.vehicle.Get());
    }
    const auto drive = [&]
    {
        for (CarVehicleParent* car : cars)
        {
            car->SetAccel(0.7f, false);
            car->SetSteer(0.3f);
            car->FixedUpdateProcess();
        }
    };
    for (int i = 0; i < 60; ++i)
    {
        drive();
        world.RunFrame(0.02f);
    }
    for (auto _ : state)
        drive();
}

// Flies over the sea. The sticks are never still.
template <class Vehicle>
void Fly(benchmark::State& state, const std::string& kind, void (*steer)(Vehicle&, int step))
{
    World world;
    world.LoadScene("MainLocation");
    SceneObject& object = SceneObject::Copy(Templates::Get("Vehicles/Complex" + kind), {-400.0f, 50.0f, 0.0f}, {});
    auto& model = SceneObject::Copy(Templates::Get("Vehicles/Models/" + kind), &object);
    object.SetActive(true);
    auto& vehicle = *model.Get<Vehicle>();
    vehicle.SetupVehicle(object.Get<Rigidbody>());
    object.Get<Rigidbody>()->SetVelocity({0.0f, 0.0f, 25.0f});
    int step = 0;
    const auto fly = [&]
    {
        steer(vehicle, ++step);
        vehicle.FixedUpdateProcess();
    };
    for (int i = 0; i < 60; ++i)
    {
        fly();
        world.RunFrame(0.02f);
    }
    for (auto _ : state)
        fly();
}

void FlyHelicopter(benchmark::State& state)
{
    Fly<HelicopterVehicleParent>(state, "Helicopter",
                                 [](HelicopterVehicleParent& helicopter, int step)
                                 {
                                     const float stick = step % 100 < 50 ? 0.7f : -0.7f;
                                     helicopter.engineOn = true;
                                     helicopter.engineForce = std::max(helicopter.engineForce, 10.0f);
                                     helicopter.SetInput({stick, stick, 1.0f, {}});
                                 });
}

void FlyAircraft(benchmark::State& state)
{
    Fly<AircraftVehicleParent>(state, "Aircraft",
                               [](AircraftVehicleParent& aircraft, int step)
                               { aircraft.SetInput(step % 100 < 50 ? 0.7f : -0.7f, 1.0f, 0.2f); });
}

const Benchmark helicopter{"A helicopter flies for one physics step", FlyHelicopter, nullptr, Goal::Microseconds(3)};
const Benchmark aircraft{"An aircraft flies for one physics step", FlyAircraft, nullptr, Goal::Microseconds(5)};

const Benchmark oneCar{"A car drives for one physics step", [](benchmark::State& state) { DriveCars(state, 1); },
                       nullptr, Goal::Microseconds(10)};
const Benchmark twentyCars{"20 cars drive for one physics step", [](benchmark::State& state) { DriveCars(state, 20); },
                           nullptr, Goal::Microseconds(200)};
}
