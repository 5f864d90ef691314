#pragma once

#include "Engine/Objects/Component.h"

#include <vector>

class ParticleSystem;

// Lies on the models of parachutes and plays their effects.
class VFXHelper final : public Component
{
public:
    void PlayEffects();
    void StopEffects();

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<ParticleSystem>> particleSystems; // set by designers
};
