#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/IEventController.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Actor/IPlayerActor.h"

#include <functional>
#include <utility>
#include <vector>

class ICurrentActorProcessor;
class IDefaultPlayerActor;
class IPlayerManager;
class IRagdollPlayerActor;
class ISoundManager;
class IVFXManager;

// What the player's modes have in common. The defaults suit a mode in which the player moves the own body.
//
// A mode overrides Play, which begins with Begin, and OnStop, which undoes what Play did. It listens to input and
// events by Listen, which ends by itself, and leaves by GoOnAs alone. What one run changes is one struct, which Play
// resets by one assignment.
class PlayerActor : public Component, public virtual IPlayerActor
{
public:
    ~PlayerActor() override;

    bool IsStopped() const final { return isStopped; }
    void ProcessUpdate() override {}
    void ProcessFixedUpdate() override {}
    void ProcessLateUpdate() override {}
    void ProcessPlayerAnimatorIK(int) override {}

    void OnPlayerCollisionEnter(int, int, const Collision&) override {}
    void OnPlayerTriggerEnter(Collider&) override {}
    void OnPlayerTriggerExit(Collider&) override {}

    Vector3 GetPlayerPosition() const override;
    Quaternion GetPlayerRotation() const override;
    Vector3 GetPlayerVelocity() const override;
    Vector3 GetNPCTargetOffset() const override { return Vector3::Up; }
    bool IsCarIDPlayer(int) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return true; }
    bool IsOnGround() const override { return false; }

    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void OnRedressFinished() override {}

    // Go on on foot.
    void PlayerStepOnJumper(const Vector3& force) override;
    void OnQuestRestart() override;

    // Bleeds.
    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;

    // Fall down.
    void PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                       ForceMode applyForceMode) override;
    void PlayerDie() override;
    void PlayerResurrect() override {}

protected:
    PlayerActor();

    // Becomes the current mode. The last one must have stopped.
    void Begin();

    // Does nothing when already stopped.
    void Stop();

    // Undoes what Play did. Nothing is listened to any more.
    virtual void OnStop() {}

    // Stops and goes on as somebody else.
    template <class Actor, class... Arguments>
    void GoOnAs(Actor& actor, const Arguments&... arguments)
    {
        Stop();
        actor.Play(arguments...);
    }

    // The same in the air: the body keeps its velocity.
    void FlyOnAs(IPlayerActor& actor);

    // After GoOnAs, where the next mode moves the same body on the spot: it goes over from the pose of this one.
    void BlendFromPose() const;

    // Goes on on foot, over there.
    bool TeleportOnFoot(const Vector3& pos, const Quaternion& rot);

    // Hurts the player, who then falls; unless that was the death, which has done so already.
    void HitAndFall(int otherID, float damage, DamageType damageType, const Vector3& position,
                    const Vector3& direction);

    // The same at the end of a fall, on the ground or at a wall. The speed is in metres a second.
    void EndFall(float speed);

    // The same after something hard or heavy has hit the player. Nobody stumbles over the ground.
    void FallIfHitHard(int otherID, const Collision& collision);

    // Out of the wound.
    void Bleed(const Vector3& hitPos, const Vector3& hitDir);

    // Until the mode stops.
    template <class Class>
    void Listen(InputType type, void (Class::*action)(float), bool callWithLastInput = false)
    {
        auto* self = static_cast<Class*>(this);
        endings.push_back([=, this] { inputManager->UnsubscribeFromInputEvent(type, self, action); });
        inputManager->SubscribeToInputEvent(type, self, action, callWithLastInput);
    }
    template <class Event, class Source, class Class, class Parametrs>
    void Listen(Source& source, void (Class::*action)(const Parametrs&))
    {
        auto* self = static_cast<Class*>(this);
        endings.push_back([=, &source] { source.template RemoveListener<Event>(self, action); });
        source.template AddListener<Event>(self, action);
    }

    // Keeps moveInput up to date, from what is held now.
    void ListenToMoveInput();

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPlayerManager> playerManager;
    Inject<IInputManager> inputManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;

    Vector2 moveInput; // right and forward, from -1 to 1

private:
    void OnHorizontalMove(float value);
    void OnVerticalMove(float value);

    bool isStopped = true;
    std::vector<std::function<void()>> endings; // of what is listened to
    SimpleDirectedVFXParameters bloodParametrs{"Hit/Blood"};
};
