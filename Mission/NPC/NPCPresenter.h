#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/Common/BaseSource.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterFilter.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnter.h"

#include <memory>

class AnimatorController;
class AnimatorOverrideController;
class IPoolManager;
class IUniversalDialer;

// Carries the model of a character, animates it, holds its weapon and reports what it touches. Pooled: each use begins
// with Setup and ends with DeInit.
class NPCPresenter : public Component, public INPCPresenter, public ICollisionEnter, public IWithID
{
public:
    NPCPresenter();
    ~NPCPresenter() override;

    void Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
               float freezeAmount) override;
    void DeInit() override;

    // Another body in the same pose.
    void ChangePresenterModel(const SceneObject& newModelPrefab, float freezeAmount) override;

    // The presenter plays a copy, so that its clips can be exchanged. Nothing when it does so already.
    void SetAnimatorController(const AnimatorController& controller);

    void PlaceWeaponInHand(const NPCWeaponConfig& weaponConfig) override;
    void ToggleWeaponVisible(bool value) override;
    Collider* GetMainCollider() const override { return mainCollider; }
    SceneObject* GetWeaponMuzzle() const override { return muzzlePoint.Get(); }
    bool GetMuzzleProjection(Vector3& muzzlePosition) const override;
    Vector3 GetSourcePosition() const override;
    Quaternion GetSourceRotation() const override;
    SceneObject& GetRootGameObject() const override { return Object(); }
    void SetFrozen(float value) override;

    Animator& GetAnimator() const override { return *animator; }
    SceneObject& GetTransform() const override { return Object(); }
    SceneObject* GetModel() const override { return modelInstance.Get(); }
    ModelHelper* GetModelHelper() const override { return modelHelper; }

    // -1 while not set up.
    int ID() const override { return id; }

    void OnCollisionEnter(const Collision& collision) override;
    void CollisionEntered(const Collision& collision) override { OnCollisionEnter(collision); }

    void Describe(Fields& fields) override;

protected:
    Ref<BaseSource> source; // set by designers, as the next
    Ref<Animator> animator;

private:
    void TakeModel(SceneObject& model);
    void RouteCollisionsTo(ICollisionEnter* receiver);
    void PutWeaponAway();

    IUniversalDialer* universalDialer = nullptr;
    IPoolManager* poolManager = nullptr;
    const AnimatorController* copiedController = nullptr;
    std::unique_ptr<AnimatorOverrideController> ownController;
    CollisionEnterFilter collisionEnterFilter;

    int id = -1;
    Ref<SceneObject> modelInstance;
    ModelHelper* modelHelper = nullptr;
    Collider* mainCollider = nullptr;
    Ref<SceneObject> currentWeaponInHand;
    Ref<SceneObject> muzzlePoint;
};
