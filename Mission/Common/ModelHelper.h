#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/Component.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"

#include <vector>

class Collider;
class CollisionEnterRouter;
class Hittable;
class Renderer;
class Rigidbody;

struct BodyBone
{
    HumanBone BoneType = HumanBone::Hips;
    SceneObject* Transform = nullptr;
};

struct CacheBoneInfo
{
    HumanBone BoneType = HumanBone::Hips;
    Vector3 LocalPosition;
    Quaternion LocalRotation;
    Vector3 LocalScale;
};

// Marks the object of a model that weapons are held by.
class WeaponPlaceholderPseudoTag final : public Component
{
};

// Stands on the root of a human model and knows its parts. They are looked up once, when first asked for.
class ModelHelper : public Component
{
public:
    // In ascending order of their numbers.
    const std::vector<BodyBone>& BodyBones() { return Linked().bodyBones; }

    // In the order of the tree, inactive ones too.
    const std::vector<Rigidbody*>& Rigidbodies() { return Linked().rigidbodies; }
    const std::vector<Collider*>& Colliders() { return Linked().colliders; }
    const std::vector<Hittable*>& Hittables() { return Linked().hittables; }
    const std::vector<CollisionEnterRouter*>& CollisionEnterRouters() { return Linked().collisionEnterRouters; }
    const std::vector<Renderer*>& Renderers() { return Linked().renderers; }

    // None when the model has nothing to hold weapons by.
    SceneObject* WeaponPlaceholder() { return Linked().weaponPlaceholder; }

    const FakeShadowSettings& ShadowSettings() const { return shadowSettings; }

    // None for a bone that the model hasn't got.
    SceneObject* GetBoneTransform(HumanBone bone);

    // Keeps the pose for a short while, so that another model can take it over.
    void SaveBonesCache();
    bool IsHaveActualCache() const;

    // All zero for a bone that was not saved.
    CacheBoneInfo GetCacheBoneInfo(HumanBone bone) const;

    // By another presenter, in a pose that one sees. From the pool it comes as its last user left it.
    bool isHandedOn = false;

    void SetFreezeAmount(float amount);

    // 0 to 1.
    void SetOpacity(float opacity);

    void Describe(Fields& fields) override;
    void SwitchedOff() override { isHandedOn = false; }

private:
    ModelHelper& Linked();

    std::vector<BodyBone> bodyBones;
    std::vector<Rigidbody*> rigidbodies;
    std::vector<Collider*> colliders;
    std::vector<Hittable*> hittables;
    std::vector<CollisionEnterRouter*> collisionEnterRouters;
    std::vector<Renderer*> renderers;
    SceneObject* weaponPlaceholder = nullptr;
    bool isLinked = false;

    FakeShadowSettings shadowSettings;

    std::vector<CacheBoneInfo> bonesCache;
    double cacheSaveTime = -INFINITY;
};
