#include "Mission/Common/ModelHelper.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Picture/Renderer.h"
#include "Engine/Time/Time.h"
#include "Mission/PlayerShoot/Hittable.h"
#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterRouter.h"
#include "Shaders/DravonShaderHelper.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WeaponPlaceholderPseudoTag> placeholderClass{"WeaponPlaceholderPseudoTag"};
static const ComponentClass<ModelHelper> componentClass{"ModelHelper"};

namespace
{
constexpr double CacheLifeTime = 0.1;
}

void ModelHelper::Describe(Fields& fields)
{
    fields("shadowSettings", shadowSettings);
}

ModelHelper& ModelHelper::Linked()
{
    if (std::exchange(isLinked, true))
        return *this;
    rigidbodies = Object().GetAllInChildren<Rigidbody>(true);
    colliders = Object().GetAllInChildren<Collider>(true);
    hittables = Object().GetAllInChildren<Hittable>(true);
    collisionEnterRouters = Object().GetAllInChildren<CollisionEnterRouter>(true);
    renderers = Object().GetAllInChildren<Renderer>(true);
    if (const auto* placeholder = Object().GetInChildren<WeaponPlaceholderPseudoTag>(true))
        weaponPlaceholder = &placeholder->Object();

    Object().Visit(
        [this](SceneObject& object)
        {
            HumanBone bone;
            if (FromText(object.Name(), bone))
                bodyBones.push_back({bone, &object});
            return true;
        });
    std::stable_sort(bodyBones.begin(), bodyBones.end(),
                     [](const BodyBone& a, const BodyBone& b) { return a.BoneType < b.BoneType; });
    const auto repeated = std::unique(bodyBones.begin(), bodyBones.end(),
                                      [](const BodyBone& a, const BodyBone& b) { return a.BoneType == b.BoneType; });
    bodyBones.erase(repeated, bodyBones.end());
    return *this;
}

SceneObject* ModelHelper::GetBoneTransform(HumanBone type)
{
    for (const BodyBone& bone : BodyBones())
        if (bone.BoneType == type)
            return bone.Transform;
    return nullptr;
}

void ModelHelper::SaveBonesCache()
{
    bonesCache.clear();
    for (const auto& [type, bone] : BodyBones())
        bonesCache.push_back({type, bone->LocalPosition(), bone->LocalRotation(), bone->LocalScale()});
    cacheSaveTime = Time::Now();
}

bool ModelHelper::IsHaveActualCache() const
{
    return Time::Now() - cacheSaveTime <= CacheLifeTime;
}

CacheBoneInfo ModelHelper::GetCacheBoneInfo(HumanBone type) const
{
    for (const CacheBoneInfo& bone : bonesCache)
        if (bone.BoneType == type)
            return bone;
    return {HumanBone::Hips, {}, {0.0f, 0.0f, 0.0f, 0.0f}, {}};
}

void ModelHelper::SetFreezeAmount(float amount)
{
    DravonShaderHelper::SetMaterialsFloatProperty(Renderers(), DravonShaderHelper::FreezePropertyID, amount);
}

void ModelHelper::SetOpacity(float opacity)
{
    DravonShaderHelper::SetMaterialsColorProperty(Renderers(), DravonShaderHelper::ColorPropertyID,
                                                  {1.0f, 1.0f, 1.0f, opacity});
}
