#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/WeaponStuff.h"

namespace
{
// A mission on a wide ground with 300 bodies around a place.
struct CrowdedStreet : OpenMission
{
    explicit CrowdedStreet(const Vector3& centre, float spacing)
    {
        for (int i = 0; i < 300; ++i)
        {
            SceneObject& object = SceneObject::Create("Crate");
            object.SetPosition(
                centre + Vector3(static_cast<float>(i % 20) - 9.5f, 0.3f / spacing, static_cast<float>(i / 20) - 7.5f) *
                             spacing);
            object.Add<BoxCollider>().SetSize(Vector3::One * (spacing * 0.6f));
            object.Add<Rigidbody>().SetKinematic(true);
        }
        world.Run(0.1f);
    }

    template <class T>
    T& Bean()
    {
        return SceneContext::Instance().GetBean<T>();
    }
};

void ShootEightPellets(benchmark::State& state)
{
    CrowdedStreet street({0.0f, 0.0f, 20.0f}, 1.8f);
    const auto& shotgun =
        GlobalContext::Instance().GetBean<IDatabaseManager>().GetInfo<RangeWeaponInfo>("Weapon/Shotgun/T4");
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    muzzle.SetPosition({0.0f, 1.4f, 0.5f});
    WeaponStuff stuff;
    stuff.FillFields(shotgun, {&muzzle});
    auto& shooting = street.Bean<IPlayerShootManager>();
    constexpr int burst = 4; // shots; to stop the clock after each takes as long as a shot
    while (state.KeepRunningBatch(burst))
    {
        for (int i = 0; i < burst; ++i)
            shooting.Shoot(stuff);
        state.PauseTiming();
        street.world.RunFrame(0.02f); // the effects of so many shots would pile up
        state.ResumeTiming();
    }
}

void ExplodeAmongBodies(benchmark::State& state)
{
    CrowdedStreet street({100.0f, 0.0f, 0.0f}, 0.6f);
    auto& explosions = street.Bean<IExplosionManager>();
    for (auto _ : state)
    {
        explosions.InitExplosion(-1, ExplosionType::Car, {100.0f, 0.5f, 0.0f});
        state.PauseTiming();
        street.world.RunFrame(0.02f);
        state.ResumeTiming();
    }
}

const Benchmark shot{"A shot with 8 pellets into a crowded street", ShootEightPellets, nullptr, Goal::Microseconds(12)};
const Benchmark blast{"A blast among 300 colliders", ExplodeAmongBodies, nullptr, Goal::Microseconds(200)};
}
