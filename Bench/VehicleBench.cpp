#include "Bench/Benchmark.h"

#include "Engine/Data/Templates.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/World.h"
#include "Mission/Vehicle/Car/CarModelHelper.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"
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

const Benchmark oneCar{"A car drives for one physics step", [](benchmark::State& state) { DriveCars(state, 1); },
                       nullptr, Goal::Microseconds(10)};
const Benchmark twentyCars{"20 cars drive for one physics step", [](benchmark::State& state) { DriveCars(state, 20); },
                           nullptr, Goal::Microseconds(200)};
}
