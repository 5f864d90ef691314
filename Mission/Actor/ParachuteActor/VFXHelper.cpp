#include "Mission/Actor/ParachuteActor/VFXHelper.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/ParticleSystem.h"

static const ComponentClass<VFXHelper> componentClass{"VFXHelper"};

void VFXHelper::Describe(Fields& fields)
{
    fields("particleSystems", particleSystems);
}

void VFXHelper::PlayEffects()
{
    for (const auto& particles : particleSystems)
        particles->Play();
}

void VFXHelper::StopEffects()
{
    for (const auto& particles : particleSystems)
        particles->Stop();
}
