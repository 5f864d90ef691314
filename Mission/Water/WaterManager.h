/*
 * Divides the depth below a surface into bands by three ordered offsets, over a list of areas that
 * scene loads or direct calls of AddBounds fill. The position queries share FindBounds, while the
 * underwater effect is a separate switch with a remembered status.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Mission/Water/IUnderwaterVisualEffect.h"
#include "Mission/Water/IWaterBounds.h"
#include "Mission/Water/IWaterManager.h"

// Knows the water of the location.
class WaterManager final : public Component, public IWaterManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    void PostResolved() override;

    using IWaterManager::GetWaterInteractionType;
    WaterInteractionType GetWaterInteractionType(const Vector3& position, float& waterHeight) const override;
    // Looks at the bounds alone, so a point above the walking limit can be in water while its
    // interaction type is None.
    bool IsInWater(const Vector3& position) const override { return FindBounds(position); }
    void AddBounds(IWaterBounds& bounds) override;
    bool GetWaterLevelWithSwimOffset(const Vector3& position, float& waterHeight) const override;
    void ToggleUnderwaterEffect(bool status) override;
    float GetOutOffset() const override { return getOutOffset; }

    void Describe(Fields& fields) override;

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs);

    // The first of those that the point is in, or none.
    const IWaterBounds* FindBounds(const Vector3& position) const;

    // Set by designers; metres below the surface
    float walkOffset = 0.0f;
    float getOutOffset = 0.0f;
    // Must lie between walkOffset and underwaterOffset, or PostResolved throws.
    float swimOffset = 0.0f;
    float underwaterOffset = 0.0f;
    bool findWaterOnStart = true;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IUnderwaterVisualEffect> underwaterVisualEffect;

    // Where areas overlap, the earliest added wins. Entries whose water is gone stay until the
    // next AddBounds.
    std::vector<Ref<IWaterBounds>> waterAreas;
    bool currentUnderwaterEffectStatus = false;
};
