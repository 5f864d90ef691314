/*
 * Looks up the effect for the type in a request and passes the request on; an unknown type is
 * ignored without an error. PostResolved has to run first, as it initialises the effects and fills
 * both the lookup and the list that LateFrame updates.
 */
#include "Global/VFX/VFXManager.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/NamesOfService.h"
#include "Global/VFX/BaseVFX.h"

static const ComponentClass<VFXManager> componentClass{"VFXManager", Singleton};

static const NamesOfService effectNames("effect", &VFXManager::HasEffect);
const NameKind& ContentNames::Effect = effectNames;

void VFXManager::Describe(Fields& fields)
{
    fields.Entries("effects", effects);
}

void VFXManager::PostResolved()
{
    for (BaseVFX* effect : effects)
    {
        effect->Init(*poolManager);
        // If two effects share a type, the first in the list keeps it, since try_emplace leaves an
        // existing entry alone.
        effectsByType.try_emplace(effect->Type(), effect);
        if (effect->NeedUpdate())
            updatables.push_back(effect);
    }
    // Effects left at the default type are initialised like the others, but no request can reach
    // them after this.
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
