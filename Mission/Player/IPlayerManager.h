#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Player/PlayerEvents.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

#include <string>

class Collider;
class IPlayerPresenter;
class SceneObject;

NAMED_ENUM(StaminaActionType, Sprint = 0, Jump = 10, Swimming = 20, FastSwimming = 30, Kick = 40, Rope = 50,
           FlySprint = 60, EyeLaser = 70, Telekinesis = 80)

// The player: identity, body, health, armour and stamina, clothes and held weapon.
class IPlayerManager : public virtual IHitReceiverManager, public IEventController<PlayerEvent, PlayerEventParametrs>
{
public:
    // Puts a new body there.
    virtual void SpawnPlayerOnTransform(SceneObject& targetTransform) = 0;

    // Makes the presenter of exactly this class the current one. Fails when the player has none.
    template <class T>
    T& ChangePlayerPresenter()
    {
        return dynamic_cast<T&>(ChangePlayerPresenter(ComponentClass<T>::Get()));
    }
    virtual IPlayerPresenter& ChangePlayerPresenter(const ComponentClassInfo& type) = 0;

    virtual IPlayerPresenter& GetCurrentPlayerPresenter() const = 0;
    virtual SceneObject& GetPlayerTransform() const = 0;

    // Those of the vehicle while the player is in one.
    virtual Vector3 GetPlayerPosition() const = 0;
    virtual Vector3 GetPlayerVelocity() const = 0;

    // From the player's body to where enemies aim, and that place itself.
    virtual Vector3 GetNPCTargetOffset() const = 0;
    virtual Vector3 GetNPCTargetPosition() const = 0;

    virtual void HealPlayer(float amount) = 0;
    virtual bool IsEnoughStaminaForAction(StaminaActionType actionType) const = 0;
    virtual void ConfirmStaminaAction(StaminaActionType actionType) = 0;

    virtual float GetPlayerHP() const = 0;
    virtual float GetPlayerMaxHP() const = 0;
    virtual float GetPlayerArmor() const = 0;
    virtual float GetPlayerMaxArmor() const = 0;
    virtual float GetPlayerStamina() const = 0;
    virtual float GetPlayerMaxStamina() const = 0;
    virtual void AddArmor(float amount) = 0;

    virtual bool IsAlive() const = 0;
    virtual void CallDie() = 0;
    virtual void Resurrect() = 0;

    // Told by the presenter.
    virtual void PresenterEnterInTrigger(Collider& col) = 0;
    virtual void PresenterExitFromTrigger(Collider& col) = 0;

    // Puts on what is equipped.
    virtual void DressPlayerModel() = 0;

    // Told by the presenter when its clothes have become one mesh again.
    virtual void PresenterRedress() = 0;

    // Gives the presenter the model of the weapon in hand.
    virtual void SetWeaponModel() = 0;

    virtual int GetPlayerID() const = 0;

    // Whether the player drives the vehicle with this ID, or any.
    virtual bool IsCarIDPlayer(int id) const = 0;
    virtual bool IsPlayerCarDrive() const = 0;

    // Whether this is the player, or the vehicle that he drives.
    bool IsPlayerOrHisCar(int id) const { return id != -1 && (id == GetPlayerID() || IsCarIDPlayer(id)); }

    // For the vehicle that the player is in; nothing on foot.
    virtual void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) = 0;

    // The view and all that follows the player come along, and the streets there wake. Returns false when the player's
    // present mode refuses.
    virtual bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) = 0;

    virtual bool IsAttacking() const = 0;

    // Frozen values don't change.
    virtual void FreezeHp(bool isFreeze) = 0;
    virtual bool IsHpFrozen() const = 0; // or sheltered: neither wounds nor medicine change anything
    virtual void FreezeStamina(bool isFreeze) = 0;

    // Nothing hurts him on a ride, whatever his quest freezes meanwhile.
    virtual void Shelter(bool isSheltered) = 0;

    virtual LayerMask GetGroundedLayerMask() const = 0;
    virtual void ApplyGodModeEffect() = 0;

    // The catalogue name of the weapon in hand, empty without one.
    virtual const std::string& GetCurrentWeaponName() const = 0;
};
