#include "Common/Pool/PoolManager.h"

#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <utility>

static const ComponentClass<PoolManager> componentClass{"PoolManager", Singleton};
static const AssetClass<PreinitConfig> configClass{"PreinitConfig"};

static constexpr const char* WrapperEnding = "_Pool";

static void ForEachInitable(const SceneObject& obj, void (IInitable::*operation)())
{
    for (size_t i = 0; i < obj.Components().size(); ++i)
    {
        Component& component = *obj.Components()[i];
        if (void* initable = component.Class().Cast(component, KeyOf<IInitable>()))
            (static_cast<IInitable*>(initable)->*operation)();
    }
}

void PoolManager::Describe(Fields& fields)
{
    fields("createPoint", createPoint)("preinitConfig", preinitConfig);
}

void PoolManager::PostResolved()
{
    if (preinitConfig)
        for (const PreinitInfo& info : preinitConfig->preinitList)
            InitPoolingTemplate(*info.prototype, info.count);
}

void PoolManager::InitPoolingTemplate(const SceneObject& prototype, int initialCount)
{
    if (initialCount > 0 && !FindPool(prototype))
        MakePool(prototype, initialCount);
}

PoolManager::Pool& PoolManager::MakePool(const SceneObject& prototype, int initialCount)
{
    const std::string& name = prototype.Name();
    if (name.find("(Clone)") != std::string::npos)
        throw std::runtime_error("Only objects based on a template can have a pool, not " + name);

    Pool& pool = pools[prototype.InstanceId()];
    pool.prototype = &prototype;
    pool.wrapper = &SceneObject::Create(name + WrapperEnding, &Object());
    pool.wrapper->SetPosition(createPoint);
    for (int i = 0; i < initialCount; ++i)
        MakeCopy(pool);
    return pool;
}

// A template that went with its scene leaves its pool to the next one of its name.
PoolManager::Pool* PoolManager::FindPool(const SceneObject& prototype)
{
    if (const auto known = pools.find(prototype.InstanceId()); known != pools.end())
        return &known->second;
    const auto left = std::ranges::find_if(
        pools, [&](const auto& entry)
        { return !entry.second.prototype && entry.second.wrapper->Name() == prototype.Name() + WrapperEnding; });
    if (left == pools.end())
        return nullptr;
    auto entry = pools.extract(left);
    entry.key() = prototype.InstanceId();
    entry.mapped().prototype = &prototype;
    return &pools.insert(std::move(entry)).position->second;
}

// Taking

SceneObject& PoolManager::GetFromPool(const SceneObject& prototype)
{
    return GetFromPool(prototype, createPoint, Quaternion::Identity);
}

SceneObject& PoolManager::GetFromPool(const SceneObject& prototype, const Vector3& position, const Quaternion& rotation)
{
    Pool* known = FindPool(prototype);
    Pool& pool = known ? *known : MakePool(prototype, 2);

    SceneObject* obj = TakeVacant(pool);
    if (!obj && AddCopy(pool))
        obj = TakeVacant(pool);
    if (!obj)
        throw std::runtime_error("No such pool named " + prototype.Name());

    if (pool.vacantObjects.empty() && pool.toFillCount == 0)
    {
        pool.toFillCount = 3;
        fillRequests.push_back(&pool);
    }

    Copy& copy = copies[obj->InstanceId()];
    copy.isInUse = true;
    ++copy.useCount;
    ++pool.itemsInUse;

    obj->SetParent(nullptr, false);
    obj->SetPose(position, rotation);
    obj->SetActive(true);
    ForEachInitable(*obj, &IInitable::Init);
    return *obj;
}

SceneObject* PoolManager::TakeVacant(Pool& pool)
{
    while (!pool.vacantObjects.empty())
    {
        SceneObject* obj = pool.vacantObjects.back().Get();
        pool.vacantObjects.pop_back();
        if (!obj || obj->IsDestroyed())
            continue;
        if (copies[obj->InstanceId()].prototype == pool.prototype)
            return obj;
        obj->Destroy();
    }
    return nullptr;
}

const SceneObject* PoolManager::TemplateOf(const SceneObject* obj) const
{
    const Copy* copy = const_cast<PoolManager*>(this)->FindInUse(obj);
    return copy ? copy->pool->prototype.Get() : nullptr;
}

PoolManager::Copy* PoolManager::FindInUse(const SceneObject* obj)
{
    const auto found = obj ? copies.find(obj->InstanceId()) : copies.end();
    return found != copies.end() && found->second.isInUse ? &found->second : nullptr;
}

// Giving back

bool PoolManager::ReturnToPool(SceneObject* obj)
{
    Copy* copy = FindInUse(obj);
    if (!copy)
        return obj && obj->IsBelow(Object());

    // An event that gives the copy back itself finds no events left.
    const std::vector<PoolEvent> events = std::exchange(copy->beforeReturnEvents, {});
    for (size_t i = events.size(); i-- > 0;)
        Guarded("a pool's event before a return", [&] { events[i](*obj); });
    copy->beforeReturnEvents.clear();
    if (!copy->isInUse)
        return true;

    copy->isInUse = false;
    Pool& pool = *copy->pool;
    --pool.itemsInUse;
    obj->SetActive(false);
    ForEachInitable(*obj, &IInitable::DeInit);

    obj->SetParent(pool.wrapper, false);
    obj->SetPosition(createPoint);
    pool.vacantObjects.push_back(obj);
    return true;
}

bool PoolManager::ReturnToPoolWithDelay(SceneObject* obj, float timeDelay)
{
    const Copy* copy = FindInUse(obj);
    if (copy)
        delayedReturns.push_back({obj, copy->useCount, Time::Now() + timeDelay});
    return copy != nullptr;
}

void PoolManager::Frame()
{
    for (size_t i = 0; i < delayedReturns.size();)
    {
        const DelayedReturn due = delayedReturns[i];
        if (due.time > Time::Now())
        {
            ++i;
            continue;
        }
        delayedReturns.erase(delayedReturns.begin() + i);
        const Copy* copy = FindInUse(due.obj.Get());
        if (copy && copy->useCount == due.useCount)
            ReturnToPool(due.obj.Get());
    }
}

bool PoolManager::AddBeforeReturnEvent(SceneObject* obj, const PoolEvent& poolEvent)
{
    Copy* copy = FindInUse(obj);
    if (!copy)
        return false;
    if (std::ranges::find(copy->beforeReturnEvents, poolEvent) == copy->beforeReturnEvents.end())
        copy->beforeReturnEvents.push_back(poolEvent);
    return true;
}

// Making copies

void PoolManager::MakeCopy(Pool& pool)
{
    SceneObject& obj = SceneObject::Copy(*pool.prototype, pool.wrapper);
    obj.SetPosition(createPoint);
    obj.SetActive(false);
    Copy& copy = copies[obj.InstanceId()];
    copy.pool = &pool;
    copy.prototype = pool.prototype;
    copy.obj = &obj;
    pool.vacantObjects.push_back(&obj);
}

// False when the pool has all that it may have.
bool PoolManager::AddCopy(Pool& pool)
{
    const auto isFull = [&] { return pool.itemsInUse + static_cast<int>(pool.vacantObjects.size()) >= MaximumCount; };
    if (isFull())
        ForgetDestroyed(pool);
    if (isFull() || !pool.prototype)
        return false;
    MakeCopy(pool);
    return true;
}

// Copies that somebody destroyed while they were in use.
void PoolManager::ForgetDestroyed(Pool& pool)
{
    std::erase_if(copies,
                  [&](const auto& entry)
                  {
                      const Copy& copy = entry.second;
                      const bool isLost = copy.pool == &pool && !copy.obj;
                      if (isLost && copy.isInUse)
                          --pool.itemsInUse;
                      return isLost;
                  });
}

void PoolManager::CompleteRequest()
{
    if (fillRequests.empty())
        return;
    Pool& pool = *fillRequests.front();
    pool.toFillCount = AddCopy(pool) ? pool.toFillCount - 1 : 0;
    if (pool.toFillCount == 0)
        fillRequests.erase(fillRequests.begin());
}
