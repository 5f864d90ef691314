#pragma once

#include "Common/EventController/IEventController.h"
#include "Mission/Actor/IPlayerActor.h"

class IPlayerActorWithVehicle;

class PlayerActorChangeEvent : public BaseEvent
{
};

struct PlayerActorEventParametrs
{
};

// Holds the player's current mode, and hands on to it all that happens to the player.
class ICurrentActorProcessor : public virtual IBean,
                               public IPlayerHittable,
                               public IIKReactable,
                               public IEventController<PlayerActorChangeEvent, PlayerActorEventParametrs>
{
public:
    // Makes an actor current. Fails while another one has not stopped.
    virtual void ProcessNewActor(IPlayerActor* actor) = 0;

    // Answers of the current actor.
    virtual Vector3 GetPlayerPosition() const = 0;
    virtual Quaternion GetPlayerRotation() const = 0;
    virtual Vector3 GetNPCTargetOffset() const = 0;
    virtual bool IsCarIDPlayer(int id) const = 0;

    // The current actor when it is one with a vehicle, else none.
    virtual IPlayerActorWithVehicle* GetCurrentActorWithVehicle() const = 0;
    bool IsCurrentActorHasVehicle() const { return GetCurrentActorWithVehicle() != nullptr; }

    virtual bool IsPlayerCarDrive() const = 0;
    virtual bool CurrentActorCanShoot() const = 0;
    virtual bool CurrentActorCanRegenStamina() const = 0;

    virtual void PlayerEnterInCollision(int ownerID, int otherID, const Collision& collision) = 0;
    virtual void PlayerTriggerEnter(Collider& col) = 0;
    virtual void PlayerTriggerExit(Collider& col) = 0;
    virtual bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) = 0;
    virtual void PlayerStepOnJumper(const Vector3& force) = 0;
    virtual void OnRedressFinished() = 0;
    virtual Vector3 GetPlayerVelocity() const = 0;

    // None before the start.
    virtual IPlayerActor* GetCurrentActor() const = 0;
};
