#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/Player/ICombinableMeshContainer.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterFilter.h"

#include <memory>

class AnimatorOverrideController;
class ICameraManager;
class IKReceiver;
class IPlayerManager;
class IPreferenceManager;
class ISkinnedMeshCombiner;
class IUniversalDialer;

// What the player's bodies have in common. One of them is set up at a time, by the player's manager alone.
class BasePlayerPresenter : public Component, public IPlayerPresenter, public ICombinableMeshContainer
{
public:
    BasePlayerPresenter();
    ~BasePlayerPresenter() override;

    // -1 while not set up.
    int ID() const override { return playerID; }
    void Setup(int id, BinderoContext& context, SceneObject& playerObject, Avatar* avatar) override;
    void DeInit() override;

    void SetAnimatorController(AnimatorController& controller) override;
    Animator& GetAnimator() const override { return *animator; }

    SceneObject& GetTransform() const override { return Object(); }
    SceneObject* GetTransformForEffects() const override { return &Object(); }
    SceneObject* GetCameraTarget() const override { return &Object(); }
    Collider* GetMainCollider() const override { return mainCollider; }
    PlayerModelHelper* GetModelHelper() const override { return modelHelper; }
    void GetPlayerColliders(std::vector<Collider*>& colliders, bool exceptSpecificColliders) const override;
    void GetBodyPartPosRot(HumanBone bone, Vector3& position, Quaternion& rotation) const override;
    void SetIKReactable(IIKReactable* reactable) override;
    void ResetCameraFollowTarget(bool interpolate) override;

    SceneObject* GetSubShootVFXPoint() const override { return currentSleevesThrowPoint.Get(); }
    SceneObject* GetMuzzleTransform() const override { return currentWeaponMuzzle.Get(); }
    Vector3 GetProjectionMuzzlePoint() const override;
    void SetWeaponModel(SceneObject& model) override;
    void ShowWeapon(bool visible) override;

    void SetClothes(const std::vector<const ClothesInfo*>& clothes) override;
    void ToggleHatAccessory(bool status) override;
    void ToggleBackpackAccessory(bool status) override;
    void ToggleSkateboardAccessory(bool status) override;
    void ToggleActiveModel(bool status) override;

    SceneObject* GetCombinableObject() const override { return currentPlayerObject.Get(); }
    void OnMeshCombined() override;

    void OnCollisionEnter(const Collision& collision) override;
    void CollisionEntered(const Collision& collision) override { OnCollisionEnter(collision); }
    void TriggerEntered(Collider& collider) override;
    void TriggerExited(Collider& collider) override;

    void Describe(Fields& fields) override;

protected:
    // The body fades when the camera comes too close.
    void LetCameraFollow(bool interpolate);

    ICameraManager* cameraManager = nullptr;
    IPlayerManager* playerManager = nullptr;
    PlayerModelHelper* modelHelper = nullptr;

private:
    void RouteCollisionsTo(ICollisionEnter* receiver);

    Ref<Animator> animator;           // set by designers, as the next
    Ref<IKReceiver> playerIKReceiver; // on the animator's object

    IPreferenceManager* preferenceManager = nullptr;
    IUniversalDialer* universalDialer = nullptr;
    ISkinnedMeshCombiner* skinnedMeshCombiner = nullptr;

    int playerID = -1;
    Ref<SceneObject> currentPlayerObject;
    Collider* mainCollider = nullptr;
    CollisionEnterFilter collisionEnterFilter;
    std::unique_ptr<AnimatorOverrideController> animationControllerInstance;

    Ref<SceneObject> currentWeaponPlaceholder;
    Ref<SceneObject> currentWeaponMuzzle;
    Ref<SceneObject> currentSleevesThrowPoint;
    Ref<SceneObject> weaponModel;
    bool weaponVisible = true;

    // What is worn where nothing else is.
    std::vector<const ClothesInfo*> defaultClothes;
    bool areDefaultClothesKnown = false;
};
