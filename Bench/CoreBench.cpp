/*
 * Measures how fast a hit finds the manager that owns its ID, and how fast a pool lends a copy and
 * takes it back. DialHits and HitKnownOwners send the same hits to the same managers; the first
 * asks the UniversalDialer for the owner, the second works it out from the ID. What lies between
 * their times is the cost of dialing.
 */
#include "Bench/Benchmark.h"

#include "Common/Pool/PoolManager.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/Templates.h"
#include "Engine/World.h"
#include "Mission/RuntimeID/EntityMap.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/UniversalDialer.h"

namespace
{
constexpr int CoreManagerCount = 18;
constexpr int EntitiesOfEach = 50;

class Manager final : public Component, public IHitReceiverManager
{
public:
    // All IDs of this benchmark are those of parents, so this alone decides who owns one and the
    // question about children is always denied.
    bool IsContainsParentId(int id) const override { return entities.Contains(id); }
    bool IsContainsChildId(int) const override { return false; }
    void Hit(const HitParams& hit) override { damage += hit.damage; }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return true; }

    EntityMap<int> entities;
    float damage = 0.0f;
};
const ComponentClass<Manager> managerClass{"BenchManager"};

// Entities of all managers come and go in turns, so their IDs are mixed.
std::vector<Manager*> MakeManagers(SceneObject& object)
{
    std::vector<Manager*> managers;
    for (int i = 0; i < CoreManagerCount; ++i)
        managers.push_back(&object.Add<Manager>());
    // IDs run from 1 to 900 and go to the manager of their remainder: 1, 19 and 37 to manager 1,
    // and 18 to manager 0. Each ends up with 50.
    for (int id = 1; id <= CoreManagerCount * EntitiesOfEach; ++id)
        managers[id % CoreManagerCount]->entities[id] = id;
    return managers;
}

void DialHits(benchmark::State& state)
{
    World world;
    SceneObject& object = SceneObject::Create("Managers");
    const std::vector<Manager*> managers = MakeManagers(object);
    UniversalDialer& dialer = object.Add<UniversalDialer>();
    // Built from a range because the elements have to be converted, each from Manager to the
    // interface it implements.
    dialer.managerList = std::vector<IDialableManager*>(managers.begin(), managers.end());

    IUniversalDialer& asOthersSeeIt = dialer;
    int id = 0;
    for (auto _ : state)
    {
        // Goes from 1 to 900 and back to 1, never to 0, which nobody owns. Neighbouring IDs belong
        // to different managers, so the owner changes with each hit.
        id = id % (CoreManagerCount * EntitiesOfEach) + 1;
        asOthersSeeIt.Dial<IHitReceiverManager>(id).Hit({.ownerId = id, .damage = 1.0f});
    }
}

void HitKnownOwners(benchmark::State& state)
{
    World world;
    const std::vector<Manager*> managers = MakeManagers(SceneObject::Create("Managers"));
    int id = 0;
    for (auto _ : state)
    {
        id = id % (CoreManagerCount * EntitiesOfEach) + 1;
        // Must follow the same rule as MakeManagers. The pointer is to the interface, as what the
        // dialer returns is; with the final class itself the compiler could call Hit directly.
        IHitReceiverManager* owner = managers[id % CoreManagerCount];
        owner->Hit({.ownerId = id, .damage = 1.0f});
    }
}

void BorrowCopies(benchmark::State& state)
{
    World world;
    ContentFiles::Define("Templates/Shell", R"({"name": "Shell", "children": [{"name": "Case"}, {"name": "Smoke"}]})");
    const SceneObject& shell = Templates::Get("Templates/Shell");
    PoolManager& pool = SceneObject::Create("Pool").Add<PoolManager>();
    // 50 copies are asked for before the loop. Each is given back before the next is taken, so one
    // is enough at any time.
    pool.InitPoolingTemplate(shell, 50);
    for (auto _ : state)
        pool.ReturnToPool(&pool.GetFromPool(shell, Vector3::One, Quaternion::Identity));
}

// Goal has no function for nanoseconds, so the field is set directly.
const Benchmark dialHits{"A hit dialed among 18 managers", DialHits, HitKnownOwners, {.nanoseconds = 50.0}};
const Benchmark borrowCopies{"A pooled copy taken and given back", BorrowCopies, nullptr, Goal::Microseconds(2.0)};
}
