#pragma once

#include "Common/Pool/IInitable.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Pool/PreinitConfig.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/ComponentClass.h"

#include <map>
#include <unordered_map>
#include <vector>

// Copies lie switched off below the pool's object until they are lent. A pool that runs empty gets new ones, one at a
// time, and never more than MaximumCount.
class PoolManager final : public Component, public IPoolManager, public IPostResolved
{
public:
    static constexpr int MaximumCount = 1500;

    void PostResolved() override;

    void InitPoolingTemplate(const SceneObject& prototype, int initialCount) override;

    using IPoolManager::GetFromPool;
    using IPoolManager::ReturnToPool;
    using IPoolManager::ReturnToPoolWithDelay;
    SceneObject& GetFromPool(const SceneObject& prototype) override;
    SceneObject& GetFromPool(const SceneObject& prototype, const Vector3& position,
                             const Quaternion& rotation) override;
    bool ReturnToPool(SceneObject* obj) override;
    bool ReturnToPoolWithDelay(SceneObject* obj, float timeDelay) override;
    bool AddBeforeReturnEvent(SceneObject* obj, const PoolEvent& poolEvent) override;
    const SceneObject* TemplateOf(const SceneObject* obj) const override;

    void Frame() override;
    void PhysicsStep() override { autoFillUpdateProc.ProceedOnFixedUpdate(); }
    void Describe(Fields& fields) override;

private:
    struct Pool
    {
        Ref<const SceneObject> prototype;
        SceneObject* wrapper = nullptr;              // its copies lie below it
        std::vector<Ref<SceneObject>> vacantObjects; // the last one goes first
        int itemsInUse = 0;
        int toFillCount = 0; // copies still to make
    };

    struct Copy
    {
        Pool* pool = nullptr;
        Ref<const SceneObject> prototype; // the pool's may be a later one
        Ref<SceneObject> obj;
        bool isInUse = false;
        int useCount = 0;
        std::vector<PoolEvent> beforeReturnEvents;
    };

    struct DelayedReturn
    {
        Ref<SceneObject> obj;
        int useCount; // a later use of the copy goes on
        double time;
    };

    Pool* FindPool(const SceneObject& prototype);
    Pool& MakePool(const SceneObject& prototype, int initialCount);
    Copy* FindInUse(const SceneObject* obj);
    void MakeCopy(Pool& pool);
    bool AddCopy(Pool& pool);
    SceneObject* TakeVacant(Pool& pool);
    void ForgetDestroyed(Pool& pool);
    void CompleteRequest();

    // Set by designers
    Vector3 createPoint; // where the copies lie
    PreinitConfig* preinitConfig = nullptr;

    std::map<int, Pool> pools;            // by the instance IDs of their templates
    std::unordered_map<int, Copy> copies; // by their own
    std::vector<Pool*> fillRequests;      // in the order in which they ran empty
    std::vector<DelayedReturn> delayedReturns;
    SlowUpdateProc autoFillUpdateProc{{this, &PoolManager::CompleteRequest}, 0.6f, true};
};
