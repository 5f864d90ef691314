#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Quaternion.h"
#include "Mission/Actor/IPlayerHittable.h"
#include "Mission/Player/IIKReactable.h"

class Collider;
struct Collision;

// One mode of the player: on foot, swimming, driving, ... Exactly one is current. It stops itself before it plays the
// next one; the first thing that Play does is to register the actor with ICurrentActorProcessor::ProcessNewActor.
class IPlayerActor : public virtual IBean, public IPlayerHittable, public IIKReactable
{
public:
    virtual void Play() = 0;
    virtual bool IsStopped() const = 0;

    // While current, in each frame, physics step and late frame.
    virtual void ProcessUpdate() = 0;
    virtual void ProcessFixedUpdate() = 0;
    virtual void ProcessLateUpdate() = 0;

    // otherID is -1 when the other side is no entity.
    virtual void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) = 0;
    virtual void OnPlayerTriggerEnter(Collider& col) = 0;
    virtual void OnPlayerTriggerExit(Collider& col) = 0;

    // What the rest of the game takes for the player: the body, or the vehicle.
    virtual Vector3 GetPlayerPosition() const = 0;
    virtual Quaternion GetPlayerRotation() const = 0;

    // From the player's body, which may sit anywhere in a vehicle, to where enemies aim.
    virtual Vector3 GetNPCTargetOffset() const = 0;

    // Whether the player drives this vehicle, or any.
    virtual bool IsCarIDPlayer(int id) const = 0;
    virtual bool IsPlayerCarDrive() const = 0;

    virtual bool IsCanShoot() const = 0;
    virtual bool IsCanRegenStamina() const = 0;

    // Returns whether the player moved: a mode may refuse, or only move when forced.
    virtual bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) = 0;

    virtual void PlayerStepOnJumper(const Vector3& force) = 0;

    // The clothes have become one mesh again.
    virtual void OnRedressFinished() = 0;

    virtual Vector3 GetPlayerVelocity() const = 0;
    virtual bool IsOnGround() const = 0;

    // In each frame while a quest is prepared to start again: leads the player back to standing calmly on foot.
    virtual void OnQuestRestart() = 0;
};
