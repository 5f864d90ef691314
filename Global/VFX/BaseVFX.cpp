/*
 * Keeps the instances of one effect and takes their controllers from a pool. A request finds or
 * makes an instance, places its object if the variant of Show asks for that, calls Emit or Play on
 * its controller and notes the time; UpdateEffect later stops those whose lifetime is over. Init
 * has to come before the first request, because new instances come from the pool it stores. The
 * methods share the list of existing instances, and a pointer or reference into it holds only
 * until the list changes.
 */
#include "Global/VFX/BaseVFX.h"

#include "Common/Pool/IPoolManager.h"
#include "Engine/Time/Time.h"
#include "Global/VFX/VFXException.h"

#include <algorithm>

void BaseVFX::Describe(Fields& fields)
{
    fields("effectType", effectType)("initPoolCount", initPoolCount)("singleton", singleton)("oneshot", oneshot);
    fields("instantiate", instantiate)("lifeTime", lifeTime);
    fields("rendererControllerTemplate", rendererControllerTemplate);
}

void BaseVFX::Init(IPoolManager& pool)
{
    poolManager = &pool;
    // Fails while effects are being set up, before the template is dereferenced here or in a later
    // request.
    if (!rendererControllerTemplate)
        throw VFXException("The effect " + effectType + " has no template");
    pool.InitPoolingTemplate(rendererControllerTemplate->Object(), initPoolCount);
    existingInstances.clear();
}

void BaseVFX::DeInit()
{
    poolManager = nullptr;
    existingInstances.clear();
}

void BaseVFX::EmitEffect(const VFXParameters& parameters)
{
    Show(parameters, &BaseVFXRendererController::Emit);
}

void BaseVFX::PlayEffect(const VFXParameters& parameters)
{
    Show(parameters, &BaseVFXRendererController::Play);
}

void BaseVFX::Show(VFXInstanceInfo& info, const VFXParameters& parameters, Request request)
{
    ((*info.rendererController).*request)(parameters);
    // Each request starts the lifetime anew. With a lifeTime of 2, requests at 10 and 11 for the
    // same instance keep it until 13, not 12.
    info.startTime = Time::Now();
}

void BaseVFX::Show(const VFXParameters& parameters, Request request)
{
    Show(GetInstanceInfo(parameters), parameters, request);
}

void BaseVFX::ShowAt(const Vector3& position, const VFXParameters& parameters, Request request)
{
    VFXInstanceInfo& info = GetInstanceInfo(parameters);
    // Placed before the request goes out, so that what the controller emits starts at the new
    // position.
    info.rendererController->Object().SetPosition(position);
    Show(info, parameters, request);
}

void BaseVFX::ShowAt(const Vector3& position, const Vector3& direction, const VFXParameters& parameters,
                     Request request)
{
    VFXInstanceInfo& info = GetInstanceInfo(parameters);
    info.rendererController->Object().SetPose(position, Quaternion::LookRotation(direction));
    Show(info, parameters, request);
}

void BaseVFX::ShowOn(SceneObject* parent, const Vector3& offset, const VFXParameters& parameters, Request request)
{
    VFXInstanceInfo& info = GetInstanceInfo(parameters);
    // The parent comes first because the offset is local to it.
    info.rendererController->Object().SetParent(parent);
    info.rendererController->Object().SetLocalPose(offset, {});
    Show(info, parameters, request);
}

// Instances that went with the objects they were attached to.
void BaseVFX::ForgetDestroyed()
{
    std::erase_if(existingInstances, [](const VFXInstanceInfo& info) { return !info.rendererController; });
}

// An instance that went with the object it was attached to counts as not there.
BaseVFX::VFXInstanceInfo* BaseVFX::Find(int key)
{
    for (size_t i = 0; i < existingInstances.size(); ++i)
        if (VFXInstanceInfo& info = existingInstances[i]; info.key == key)
        {
            if (info.rendererController && !info.rendererController->Object().IsDestroyed())
                return &info;
            // The erase shifts the later entries, but the search ends here, so the index is not
            // used again. The caller then makes a new instance under the same key.
            existingInstances.erase(existingInstances.begin() + i);
            return nullptr;
        }
    return nullptr;
}

// Among very many equal effects nobody misses the first one.
BaseVFX::VFXInstanceInfo* BaseVFX::TakeOldest()
{
    // Below the limit of 50 the caller gets null and makes a new instance. It does so too when the
    // front entry has lost its object, after ForgetDestroyed has cleared such entries away.
    if (existingInstances.size() < MostInstances || !existingInstances.front().rendererController)
        return nullptr;
    // The reused entry moves to the back, so the front stays the one whose request is longest ago:
    // a, b, c becomes b, c, a.
    std::rotate(existingInstances.begin(), existingInstances.begin() + 1, existingInstances.end());
    return &existingInstances.back();
}

BaseVFX::VFXInstanceInfo& BaseVFX::GetInstanceInfo(const VFXParameters& parameters)
{
    int key = CreateInstanceKey(parameters.Identificator());
    // With instantiate, the key plays no part in the search. Otherwise a repeated request with the
    // same key gets the instance it had before, which is then moved or restarted instead of
    // doubled.
    if (VFXInstanceInfo* info = instantiate ? TakeOldest() : Find(key))
        return *info;
    ForgetDestroyed();
    BaseVFXRendererController& controller = CreateVFXInstance(parameters);
    // Several instances may come from one Identificator here, so each takes the id of its own
    // object as key. UpdateEffect can then stop them one by one.
    if (instantiate)
        key = controller.Object().InstanceId();
    return existingInstances.emplace_back(VFXInstanceInfo{key, &controller});
}

BaseVFXRendererController& BaseVFX::CreateVFXInstance(const VFXParameters&)
{
    return poolManager->GetFromPool(*rendererControllerTemplate);
}

void BaseVFX::StopEffect(const VFXParameters& parameters)
{
    StopEffect(CreateInstanceKey(parameters.Identificator()));
}

void BaseVFX::StopEffect(int instanceKey)
{
    const VFXInstanceInfo* info = Find(instanceKey);
    if (!info)
        return;
    // Fetched before the erase below, after which info no longer points to this entry. Without
    // oneshot the entry stays in the list, and a later request with its key uses it again.
    BaseVFXRendererController& controller = *info->rendererController;
    controller.Stop();
    if (!oneshot)
        return;
    existingInstances.erase(existingInstances.begin() + (info - existingInstances.data()));
    poolManager->ReturnToPool(&controller);
}

void BaseVFX::UpdateEffect()
{
    ForgetDestroyed();
    for (const VFXInstanceInfo& info : existingInstances)
    {
        info.rendererController->UpdateProcess();
        // Only the key is noted, since StopEffect may erase from the list that this loop is
        // walking through.
        if (Time::Now() >= info.startTime + lifeTime)
            stopList.push_back(info.key);
    }
    for (const int key : stopList)
        StopEffect(key);
    stopList.clear();
}
