#include "Mission/FakeShadow/FakeShadowManager.h"

#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Picture/SpriteRenderer.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<FakeShadowManager> componentClass{"FakeShadowManager", Singleton};

namespace
{
constexpr float ShadowRayLength = 2.0f; // metres
constexpr float CastOffset = 1.0f;      // metres above the shadow's place, where the ray starts
constexpr float OffsetShadow = 0.08f;   // metres above the ground, which is drawn up to 6 cm above what carries him
constexpr float ShadowLifeTime = 0.2f;
constexpr float ShadowRotationSpeed = 7.0f;
constexpr float ShadowAlphaSpeed = 10.0f;
constexpr float FarthestShadow = 40.0f; // from the camera; who is farther leaves his place to those nearby
constexpr float FarFade = 10.0f;        // so far before that it begins to fade
constexpr float CameraFadeDistance = 35.0f;
constexpr float DotFadeMin = 0.7f; // upward part of a normal on which shadows vanish

void FadeTo(SpriteRenderer& render, float& alpha, float target)
{
    alpha = Lerp(alpha, target, Time::Delta() * ShadowAlphaSpeed);
    render.SetColour(render.GetColour().WithAlpha(alpha));
}
}

void FakeShadowManager::SpriteShadowPrototype::Describe(Fields& fields)
{
    fields("image", image)("prototype", prototype);
}

void FakeShadowManager::Describe(Fields& fields)
{
    Required(fields)("shadowTemplate", shadowTemplate);
    fields("castMask", castMask)("shadowsImage", shadowsImage);
}

void FakeShadowManager::PostResolved()
{
    for (const SpriteShadowPrototype& entry : shadowsImage)
        if (!spriteByPrototype.emplace(entry.prototype, entry.image).second)
            throw std::invalid_argument("There are two shadows for " + ::ToText(entry.prototype));
    shadows.reserve(MaxShadows);
}

void FakeShadowManager::DrawShadow(int id, const FakeShadowRuntimeData& runtimeData, const FakeShadowSettings& settings)
{
    if (Distance(runtimeData.targetPos, cameraManager->GetGameCameraPosition()) > FarthestShadow)
        return;
    const auto known =
        std::find_if(shadows.begin(), shadows.end(), [id](const auto& shadow) { return shadow.id == id; });
    if (known != shadows.end())
    {
        known->data = runtimeData;
        known->settings = settings;
        known->lastUpdatedTime = Time::Now();
        return;
    }
    if (shadows.size() >= MaxShadows)
        return;
    SceneObject& object = poolManager->GetFromPool(*shadowTemplate);
    object.SetRotation(runtimeData.targetRot * Quaternion::Euler(90.0f, 0.0f, 0.0f));
    auto* render = object.Get<SpriteRenderer>();
    render->SetColour(render->GetColour().WithAlpha(0.0f));
    shadows.push_back({id, runtimeData, render, settings, Time::Now()});
}

void FakeShadowManager::LateFrame()
{
    for (size_t i = shadows.size(); i-- > 0;)
    {
        if (Time::Now() - shadows[i].lastUpdatedTime <= ShadowLifeTime && shadows[i].render)
            Update(shadows[i]);
        else
        {
            poolManager->ReturnToPool(shadows[i].render.Get());
            shadows.erase(shadows.begin() + i);
        }
    }
}

void FakeShadowManager::Update(ShadowContainer& shadow) const
{
    SpriteRenderer& render = *shadow.render;
    SceneObject& object = render.Object();

    // Below where the picture shows him, as long as he asks for a shadow in each step.
    const SceneObject* caster = shadow.data.caster.Get();
    if (caster && Time::Now() - shadow.lastUpdatedTime < Time::Step())
        shadow.data = FakeShadowRuntimeData(*caster);

    Vector3 position = shadow.data.targetRot * shadow.settings.offset + shadow.data.targetPos;
    render.SetSprite(spriteByPrototype.at(shadow.settings.prototype));
    object.SetLocalScale(shadow.settings.scale);

    RaycastHit ground;
    const bool isHit = Physics::Raycast(position + Vector3::Up * CastOffset, -Vector3::Up, ShadowRayLength, ground,
                                        castMask, Triggers::Ignored);
    if (isHit)
    {
        const Quaternion target = Quaternion::LookRotation(-ground.normal, shadow.data.targetForward);
        position = ground.point + Vector3::Up * OffsetShadow;
        object.SetPose(position, Lerp(object.Rotation(), target, Time::Delta() * ShadowRotationSpeed));
        FadeTo(render, shadow.lastAlpha, TargetAlpha(shadow, ground.normal, ground.distance));
    }
    if (isHit != render.IsEnabled())
    {
        render.SetEnabled(isHit);
        shadow.lastAlpha = 0.0f;
    }
}

float FakeShadowManager::TargetAlpha(const ShadowContainer& shadow, const Vector3& groundNormal,
                                     float groundDistance) const
{
    const float slopeFactor = InverseLerp(DotFadeMin, 1.0f, groundNormal.y);
    const float heightFactor = 1.0f - Clamp01(groundDistance - CastOffset);
    const float distance = Distance(cameraManager->GetGameCameraPosition(), shadow.render->Object().Position());
    const float nearFactor = shadow.settings.fadeByCameraDistance ? distance / CameraFadeDistance : 1.0f;
    const float farFactor = Clamp01((FarthestShadow - distance) / FarFade);
    return std::min({shadow.settings.maxAlpha, slopeFactor, heightFactor, nearFactor, farFactor});
}
