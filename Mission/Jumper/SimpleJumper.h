#pragma once

#include "Engine/Objects/Component.h"
#include "Global/VFX/VFXParameters.h"

#include <vector>

class IJumperManager;
class IVFXManager;

// A jump pad: throws what comes into its trigger volume.
class SimpleJumper final : public Component
{
public:
    void Init(IJumperManager& jumperManager, IVFXManager& vfxManager);
    void ToggleJumper(bool on);

    // In the world; zero when there is none.
    Vector3 GetForceDirection() const;
    float GetForceMultipler() const { return forceMultipler; }
    const std::string& GetJumpSound() const { return jumpSound; }

    void TriggerEntered(Collider& collider) override;
    void Describe(Fields& fields) override;

private:
    // Set by designers
    float forceMultipler = 0.0f;          // metres a second
    Vector3 forceDirection = Vector3::Up; // as the pad is turned
    std::string jumpSound;                // a sound's key
    std::string liveEffectType;           // the effect that plays while the pad is on

    ParentedVFXParameters effect;
    IJumperManager* manager = nullptr;
    IVFXManager* effects = nullptr;
};

// On a root object of a location: all its jump pads.
class JumperHelper final : public Component
{
public:
    const std::vector<Ref<SimpleJumper>>& GetJumpers() const { return jumpers; }

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<SimpleJumper>> jumpers;
};
