#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Layers.h"
#include "Global/LoadScene/SceneEvents.h"
#include "Global/Stats/IStatsManager.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerBody.h"
#include "Mission/Player/PlayerLife.h"
#include "Mission/Player/PlayerVitals.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/UniversalDialing/HitReceiver/LastHit.h"
#include "Mission/UniversalDialing/MeleeHitReceiver/IMeleeHitReceiverManager.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"

#include <string>
#include <vector>

class IAdsManager;
class ICameraManager;
class ICommonGameUIController;
class ICurrentActorProcessor;
class IDontDieManager;
class IExpManager;
class IGameStatisticsManager;
class IGameplayTrackingManager;
class ILoadSceneManager;
class IMapManager;
class IPlayerShootManager;
class IPlayerTeleportEventReceiver;
class IPoolManager;
class IPreferenceManager;
class IRuntimeGeneratorID;
class ISectorManager;
class ISkinnedMeshCombiner;
class ISlotsManager;
class ITutorialManager;
struct SlotsEquipmentEventParametrs;

// The player as all others know him: tells his parts what happens, and everybody else what became of it.
class PlayerManager final : public Component,
                            public EventOwner<IPlayerManager>,
                            public ICollisionEnterManager,
                            public IExplodableManager,
                            public IMeleeHitReceiverManager,
                            public IJumperReactableManager,
                            public IVoidZoneReactable,
                            public IPostResolved
{
public:
    using PostResolveDependency =
        Types<IInventoryManager, IPoolManager, IRuntimeGeneratorID, IMapManager, ITimeScaleManager, ILoadSceneManager,
              IExpManager, IGameplayTrackingManager, IStatsManager, ISkinnedMeshCombiner>;

    void PostResolved() override;
    void Frame() override;
    void Describe(Fields& fields) override;

    // Body

    void SpawnPlayerOnTransform(SceneObject& targetTransform) override { body.SpawnAt(targetTransform); }
    IPlayerPresenter& ChangePlayerPresenter(const ComponentClassInfo& type) override;
    IPlayerPresenter& GetCurrentPlayerPresenter() const override { return body.Presenter(); }
    SceneObject& GetPlayerTransform() const override { return body.Presenter().GetTransform(); }
    void PresenterEnterInTrigger(Collider& col) override;
    void PresenterExitFromTrigger(Collider& col) override;
    void DressPlayerModel() override { body.Dress(); }
    void PresenterRedress() override;
    void SetWeaponModel() override;
    int GetPlayerID() const override { return playerID; }
    LayerMask GetGroundedLayerMask() const override { return groundedLayerMask; }
    void ApplyGodModeEffect() override { body.ShowLevelUp(); }
    const std::string& GetCurrentWeaponName() const override;

    // What the current actor knows

    Vector3 GetPlayerPosition() const override;
    Vector3 GetPlayerVelocity() const override;
    Vector3 GetNPCTargetOffset() const override;
    Vector3 GetNPCTargetPosition() const override;
    bool IsCarIDPlayer(int id) const override;
    bool IsPlayerCarDrive() const override;
    void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) override;
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    bool IsAttacking() const override;

    // Health, armour, stamina

    void HealPlayer(float amount) override { ChangeHP(amount); }
    void AddArmor(float amount) override { ChangeArmor(amount); }
    bool IsEnoughStaminaForAction(StaminaActionType actionType) const override
    {
        return vitals.Stamina() >= vitals.CostOf(actionType);
    }
    void ConfirmStaminaAction(StaminaActionType actionType) override;
    float GetPlayerHP() const override { return vitals.HP(); }
    float GetPlayerMaxHP() const override { return vitals.MaxHP(); }
    float GetPlayerArmor() const override { return vitals.Armor(); }
    float GetPlayerMaxArmor() const override { return vitalSettings.maxArmor; }
    float GetPlayerStamina() const override { return vitals.Stamina(); }
    float GetPlayerMaxStamina() const override { return vitals.MaxStamina(); }
    void FreezeHp(bool isFreeze) override { vitals.isHPFrozen = isFreeze; }
    bool IsHpFrozen() const override { return !vitals.CanBeHurt(); }
    void FreezeStamina(bool isFreeze) override;
    void Shelter(bool isSheltered) override { vitals.isSheltered = isSheltered; }

    // Damage, death and what comes after

    bool IsAlive() const override { return life.IsAlive(); }
    void CallDie() override;
    void Resurrect() override;
    void Hit(const HitParams& hitParams) override;
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return true; }
    void HitMelee(const HitParams& hitParams) override;
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                       const Vector3& closestPoint) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void ApplyJumperForce(int id, const Vector3& force) override;

    bool IsContainsParentId(int id) const override { return id == playerID; }
    bool IsContainsChildId(int) const override { return false; }

    Inject<IInventoryManager> inventoryManager; // tests put another one in its place

private:
    void SubscribeToEvents();

    void OnPresenterChanged();
    void ToggleConsumableWeapon(bool visible);
    void OnWeaponChanged(const InventoryEventParametrs& parametrs);
    void OnEquipmentChanged(const SlotsEquipmentEventParametrs& parametrs);
    void OnReloadStarted(const InventoryEventParametrs&) { ToggleConsumableWeapon(false); }
    void OnReloadEnded(const InventoryEventParametrs&) { ToggleConsumableWeapon(true); }
    void OnLevelUp(const PlayerEventParametrs& parametrs);
    void RaiseTriggerEvent(Collider& col, bool isEntered);
    void ReturnFromBelowGround();
    void ShowOnMap();

    void OnStatsRecalculated(const StatsRecalculateEventParametrs&) { RefreshStats(); }
    void RefreshStats();
    void Regenerate();
    void ChangeHP(float amount);
    void ChangeArmor(float amount);
    void ChangeStamina(float amount);
    void RaiseHPEvent();
    void RaiseStaminaEvent(bool exhausted);
    void OfferStamina();

    // Lets a sound begin or end. The ID is that of the playback, -1 for none.
    void PlayWhile(bool wanted, std::string_view sound, int& soundID);

    void OnSceneLoaded(const SceneEventParametrs& parametrs);
    void TakeHit(const HitParams& hitParams, const Vector3& shownDirection);
    void TakeDamage(float damage, DamageType damageType);
    void DecreaseHP(float damage);
    void Die();

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IMapManager> mapManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IExpManager> expManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ISoundManager> soundManager;
    Inject<IStatsManager> statsManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IAdsManager> adsManager;
    Inject<IDontDieManager> dontDieManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ISlotsManager> slotsManager;
    Inject<ICameraManager> cameraManager;
    Inject<ISectorManager> sectorManager;
    Inject<ITutorialManager> tutorialManager;
    InjectAll<IPlayerTeleportEventReceiver> teleportEventReceivers;

    // Set by designers, as the settings of the parts
    PlayerVitals::Settings vitalSettings;
    LayerMask groundedLayerMask;

    PlayerBody body;
    PlayerLife life;
    PlayerVitals vitals{vitalSettings};

    int playerID = -1;
    int lowHealthSoundID = -1; // of the playback, -1 for none, as the next
    int lowStaminaSoundID = -1;

    // Times are game time.
    double lastStaminaActionTime = 0.0;
    double lastHitTime = 0.0;
    double lastTimeAsked = 0.0; // about stamina
    double timeBetweenAsking = 0.0;
    LastHit lastHit;
};
