#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Quaternion.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnter.h"

#include <vector>

class Animator;
class AnimatorController;
class Avatar;
class BinderoContext;
class ClothesInfo;
class Collider;
class IIKReactable;
class NavAgent;
class PlayerModelHelper;
class Rigidbody;
class SceneObject;

// The kinds of body models.
NAMED_ENUM(PlayerModelType, None = 0, Simple = 10, Ragdoll = 20)

// The player's body: moves and animates the model that it is given. Most answers are none before Setup.
class IPlayerPresenter : public virtual IWithID, public virtual ICollisionEnter
{
public:
    virtual void Setup(int id, BinderoContext& context, SceneObject& playerObject, Avatar* avatar) = 0;
    virtual void DeInit() = 0;

    // The kind of model that it needs.
    virtual PlayerModelType UsedModelType() const = 0;

    // Plays a copy of the controller.
    virtual void SetAnimatorController(AnimatorController& controller) = 0;
    virtual Animator& GetAnimator() const = 0;

    virtual SceneObject& GetTransform() const = 0;
    virtual SceneObject* GetTransformForEffects() const = 0;
    virtual SceneObject* GetCameraTarget() const = 0;
    virtual NavAgent* GetNavMeshAgent() const = 0;
    virtual Rigidbody* GetRigidbody() const = 0;
    virtual Collider* GetMainCollider() const = 0;
    virtual PlayerModelHelper* GetModelHelper() const = 0;

    // Adds to the list, on demand without the collider that is for flying only.
    virtual void GetPlayerColliders(std::vector<Collider*>& colliders, bool exceptSpecificColliders) const = 0;

    // Who moves the limbs.
    virtual void SetIKReactable(IIKReactable* reactable) = 0;

    virtual void ResetCameraFollowTarget(bool interpolate) = 0;

    // Of the weapon in hand, or none: where an extra effect of each shot starts, and the muzzle.
    virtual SceneObject* GetSubShootVFXPoint() const = 0;
    virtual SceneObject* GetMuzzleTransform() const = 0;

    // The muzzle moved sideways into the middle of the body.
    virtual Vector3 GetProjectionMuzzlePoint() const = 0;

    // Of the whole body when the model hasn't got the bone.
    virtual void GetBodyPartPosRot(HumanBone bone, Vector3& position, Quaternion& rotation) const = 0;

    virtual void SetWeaponModel(SceneObject& model) = 0;
    virtual void SetClothes(const std::vector<const ClothesInfo*>& clothes) = 0;

    virtual void ShowWeapon(bool visible) = 0;
    virtual void ToggleHatAccessory(bool status) = 0;
    virtual void ToggleBackpackAccessory(bool status) = 0;
    virtual void ToggleSkateboardAccessory(bool status) = 0;
    virtual void ToggleActiveModel(bool status) = 0;
};
