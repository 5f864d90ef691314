#pragma once

#include "Engine/Objects/Layers.h"
#include "Engine/Objects/Ref.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <vector>

class Animator;
class ISoundManager;
class IWeapon;
class MeleeFightMoveInfo;
class ModelHelper;
class Rigidbody;

// Fights hand to hand, one attack at a time: walks to its target, strikes and hits it.
class HumanoidFightController
{
public:
    HumanoidFightController(IUniversalDialer& dialer, LayerMask groundLayerMask, ISoundManager& soundManager);
    virtual ~HumanoidFightController() = default;

    // The body must live as long as the controller is used.
    void Init(Rigidbody& rigidbody, SceneObject& transform, Animator* animator, int ownId, ModelHelper& helper);
    void SetMeleeFightMoveInfos(std::vector<MeleeFightMoveInfo*> moves) { movesFightInfos = std::move(moves); }
    void SetWeapon(const IWeapon* weapon) { curWeapon = weapon; }
    void SetTarget(int targetId, SceneObject* transform);

    // In each physics step in which the owner wants to attack or IsProcessed.
    void MoveProcess();

    bool IsProcessed() const { return isProcessed; }
    bool IsChase() const { return currentPlayerState == PlayerState::Chase; }
    bool OnGround() const { return onGround; }

    // Ends the attack.
    void Release();

    // The same without a word to the animator.
    void Reset();

protected:
    // None when there is nobody to strike.
    virtual SceneObject* GetTargetTransform() const { return targetTransform.Get(); }

    // With aggroOnly the target only learns that it is attacked.
    virtual void HitTarget(bool aggroOnly);
    virtual void SelectTarget() {}

    // How far beyond its reach a blow still hits, in metres.
    virtual float Leniency() const { return 0.0f; }

    // Reaches for what else is there.
    virtual void TryOtherHit();

    // False when the current target is none, or was already hit. Notes the hit.
    bool MayHitTarget(bool aggroOnly);
    void SendHit(int targetId, float damage, float equilibriumDamage) const;

    // Once an attack.
    bool MayTryOtherHit();
    void PlayHitSound() const;

    IUniversalDialer& dialer;
    SceneObject* controlledTransform = nullptr;
    const IWeapon* curWeapon = nullptr;
    int id = -1;
    int currentTarget = -1;
    std::vector<int> targets;

private:
    enum class PlayerState
    {
        Chase,
        ChaseComplete,
        Idle,
        Kick
    };

    bool StartAttack();
    void ChooseMove();
    void PutClipsIntoAnimator();
    void CheckGround();
    void Chase();
    bool IsReadyToStrike();
    float DistanceTo(const SceneObject& target) const;
    void Strike();
    void FaceTarget();
    void SetupAnimator(bool fight);

    LayerMask groundLayerMask;
    ISoundManager& soundManager;

    Rigidbody* controlledRigidbody = nullptr;
    Animator* controlledAnimator = nullptr;
    ModelHelper* modelHelper = nullptr;
    int weaponLayerWeightIndex = -1;
    std::vector<MeleeFightMoveInfo*> movesFightInfos;
    Ref<SceneObject> targetTransform;
    bool onGround = true;

    // The attack under way
    bool isProcessed = false;
    PlayerState currentPlayerState = PlayerState::Chase;
    const MeleeFightMoveInfo* currentMoveInfo = nullptr;
    int meleeFightMoveInfoID = -1; // the last move's index
    int hitID = 0;                 // 0 and 1 take turns
    float currentChaseTime = 0.0f; // seconds, as the next ones
    float forwardTimer = 0.0f;
    float currentTime = 0.0f;
    bool canTouchTarget = false;
    bool isTargetHitted = false;
    bool isTryOtherHit = false;
};
