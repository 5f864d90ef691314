#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Picture/Sprite.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"

#include <map>

class SpriteRenderer;

// Lays a picture on the ground below each one near the camera who asks for it, until it is no longer asked for.
class FakeShadowManager final : public Component, public IFakeShadowManager, public IPostResolved
{
public:
    static constexpr int MaxShadows = 50;

    void PostResolved() override;
    void DrawShadow(int id, const FakeShadowRuntimeData& runtimeData, const FakeShadowSettings& settings) override;

    void LateFrame() override;
    void Describe(Fields& fields) override;

private:
    struct SpriteShadowPrototype
    {
        Sprite* image = nullptr;
        ShadowPrototype prototype = ShadowPrototype::Debug;

        void Describe(Fields& fields);
    };

    struct ShadowContainer
    {
        int id; // of the entity that casts it
        FakeShadowRuntimeData data;
        Ref<SpriteRenderer> render;
        FakeShadowSettings settings;
        double lastUpdatedTime; // game time
        float lastAlpha = 0.0f;
    };

    void Update(ShadowContainer& shadow) const;
    float TargetAlpha(const ShadowContainer& shadow, const Vector3& groundNormal, float groundDistance) const;

    // Set by designers
    Ref<SceneObject> shadowTemplate;
    LayerMask castMask = Layers::All; // what counts as ground
    std::vector<SpriteShadowPrototype> shadowsImage;

    Inject<IPoolManager> poolManager;
    Inject<ICameraManager> cameraManager;

    std::map<ShadowPrototype, Sprite*> spriteByPrototype;
    std::vector<ShadowContainer> shadows;
};
