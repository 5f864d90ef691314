#include "Global/VFX/VFXManager.h"

#include "Global/VFX/BaseVFX.h"

static const ComponentClass<VFXManager> componentClass{"VFXManager", Singleton};

void VFXManager::Describe(Fields& fields)
{
    fields("effects", effects);
}

void VFXManager::PostResolved()
{
    for (BaseVFX* effect : effects)
    {
        effect->Init(*poolManager);
        effectsByType.try_emplace(effect->Type(), effect);
        if (effect->NeedUpdate())
            updatables.push_back(effect);
    }
    effectsByType.erase("None");
    effectsByType.erase("");
}

BaseVFX* VFXManager::Find(const VFXParameters& parameters) const
{
    const auto found = effectsByType.find(parameters.Type());
    return found == effectsByType.end() ? nullptr : found->second;
}

void VFXManager::EmitEffect(const VFXParameters& parameters)
{
    if (BaseVFX* effect = Find(parameters))
        effect->EmitEffect(parameters);
}

void VFXManager::PlayEffect(const VFXParameters& parameters)
{
    if (BaseVFX* effect = Find(parameters))
        effect->PlayEffect(parameters);
}

void VFXManager::StopEffect(const VFXParameters& parameters)
{
    if (BaseVFX* effect = Find(parameters))
        effect->StopEffect(parameters);
}

void VFXManager::LateFrame()
{
    for (BaseVFX* effect : updatables)
        effect->UpdateEffect();
}
