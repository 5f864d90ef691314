#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Pool/IPoolManager.h"
#include "Global/VFX/IVFXManager.h"

#include <unordered_map>

class BaseVFX;

// Passes requests on to the effects by their type.
class VFXManager final : public Component, public IVFXManager, public IPostResolved
{
public:
    void PostResolved() override;

    void EmitEffect(const VFXParameters& parameters) override;
    void PlayEffect(const VFXParameters& parameters) override;
    void StopEffect(const VFXParameters& parameters) override;

    bool HasEffect(std::string_view type) const { return effectsByType.contains(std::string(type)); }

    void LateFrame() override;
    void Describe(Fields& fields) override;

private:
    // None for "None", empty and unknown types.
    BaseVFX* Find(const VFXParameters& parameters) const;

    std::vector<BaseVFX*> effects; // set by designers

    Inject<IPoolManager> poolManager;

    std::unordered_map<std::string, BaseVFX*> effectsByType;
    std::vector<BaseVFX*> updatables;
};
