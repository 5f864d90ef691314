#pragma once

#include "Engine/Maths/Quaternion.h"

class Animator;
class Avatar;
class BinderoContext;
class Collider;
class ModelHelper;
class SceneObject;
struct NPCWeaponConfig;

// The body of any character but the player.
class IBaseNPCPresenter
{
public:
    virtual ~IBaseNPCPresenter() = default;
    virtual Animator& GetAnimator() const = 0;
    virtual SceneObject& GetTransform() const = 0;

    // None before the setup.
    virtual SceneObject* GetModel() const = 0;
    virtual ModelHelper* GetModelHelper() const = 0;

    // Whether the body lies there, or falls.
    virtual bool IsRagdoll() const { return false; }
};

class INPCPresenter : public virtual IBaseNPCPresenter
{
public:
    virtual void Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
                       float freezeAmount) = 0;
    virtual void DeInit() = 0;
    virtual void ChangePresenterModel(const SceneObject& newModelPrefab, float freezeAmount) = 0;

    virtual void PlaceWeaponInHand(const NPCWeaponConfig& weaponConfig) = 0;
    virtual Collider* GetMainCollider() const = 0;

    // None without a weapon in hand.
    virtual SceneObject* GetWeaponMuzzle() const = 0;

    // The muzzle moved sideways into the middle of the body; false without one.
    virtual bool GetMuzzleProjection(Vector3& muzzlePosition) const = 0;

    virtual Vector3 GetSourcePosition() const = 0;
    virtual Quaternion GetSourceRotation() const = 0;
    virtual SceneObject& GetRootGameObject() const = 0;
    virtual void ToggleWeaponVisible(bool value) = 0;
    virtual void SetFrozen(float value) = 0;
};
