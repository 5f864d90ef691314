#include "Mission/Player/PlayerManager.h"

#include "Common/Map/IMapManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Stats/StatTypes.h"
#include "Common/Weapon/Projectile.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Common/WorldBottom.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Actor/DefaultActor/DefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ISourceWithID.h"
#include "Mission/Common/RoomToStand.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/DontDie/IDontDieManager.h"
#include "Mission/Player/ExpManager/IExpManager.h"
#include "Mission/Player/IPlayerTeleportEventReceiver.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SkinnedMeshCombiner/ISkinnedMeshCombiner.h"

#include <stdexcept>
#include <utility>

static const ComponentClass<PlayerManager> componentClass{"PlayerManager", Singleton};

namespace
{
constexpr double PlayerTimeBetweenAsking = 90.0;  // seconds, between the first two offers of stamina
constexpr double IdleTimeForRestoreStamina = 2.0; // seconds, as the next
constexpr double IdleTimeForRestoreHP = 2.0;
}

void PlayerManager::Describe(Fields& fields)
{
    life.settings.Describe(fields);
    body.settings.Describe(fields);
    vitalSettings.Describe(fields);
    fields("groundedLayerMask", groundedLayerMask);
}

void PlayerManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    RefreshStats();
    playerID = runtimeGeneratorID->GetUniqueID();
    body.Prepare(Object(), playerID);
    OnPresenterChanged();
    life.Prepare();

    SubscribeToEvents();
    ShowOnMap();
    mapManager->SetCenterTarget(playerID);
    DressPlayerModel();
    vitals.ChangeArmor(preferenceManager->LoadValue("CurrentArmor", 0.0f));
    gameplayTrackingManager->PlayerPosition(GetPlayerTransform().Position());
    lastTimeAsked = Time::Now() - PlayerTimeBetweenAsking;
    timeBetweenAsking = PlayerTimeBetweenAsking;
}

void PlayerManager::SubscribeToEvents()
{
    loadSceneManager->AddListener<LoadSceneEvent>(this, &PlayerManager::OnSceneLoaded);
    inventoryManager->AddListener<ChangeCurrentWeaponEvent>(this, &PlayerManager::OnWeaponChanged);
    slotsManager->AddListener<SlotsEquipmentEvent>(this, &PlayerManager::OnEquipmentChanged);
    inventoryManager->AddListener<StartReloadEvent>(this, &PlayerManager::OnReloadStarted);
    inventoryManager->AddListener<EndReloadEvent>(this, &PlayerManager::OnReloadEnded);
    statsManager->AddListener<StatsRecalculateEvent>(this, &PlayerManager::OnStatsRecalculated);
    expManager->AddListener<PlayerLevelUpEvent>(this, &PlayerManager::OnLevelUp);
}

void PlayerManager::Frame()
{
    mapManager->SetMapIcon(playerID, MapIconType::PlayerIcon, currentActorProcessor->GetPlayerPosition(),
                           currentActorProcessor->GetPlayerRotation());
    if (life.IsTimeToComeBack())
        Resurrect();
    ReturnFromBelowGround();
    Regenerate();
    gameplayTrackingManager->PlayerPosition(GetPlayerPosition());
}

// The land is thin: a hard fall or a quick turn beside it may lead through.
void PlayerManager::ReturnFromBelowGround()
{
    constexpr float hips = 1.0f;          // metres above the feet, which may lie in the ground
    constexpr float highestLand = 200.0f; // metres above somebody below it
    static const LayerMask solid = Layers::Mask({"Default", "Default-IgnoreCameraCollision", "Terrain"});
    static const LayerMask terrain = Layers::Mask({"Terrain"});

    const Vector3 position = GetPlayerPosition();
    const float height = position.y - WorldBottom;
    if (height > 0.0f &&
        Physics::Raycast(position + Vector3::Up * hips, -Vector3::Up, height, solid, Triggers::Ignored))
        return;
    RaycastHit land;
    const bool isBelowLand = Physics::Raycast(position + Vector3::Up * highestLand, -Vector3::Up, highestLand, land,
                                              terrain, Triggers::Ignored);
    if (height > 0.0f && !isBelowLand) // over the open sea
        return;
    if (isBelowLand)
        if (const std::optional<Vector3> place = FindRoomToStand(land.point + Vector3::Up * hips, solid))
        {
            TeleportPlayer(*place, currentActorProcessor->GetPlayerRotation(), true);
            return;
        }
    const SceneObject& point = life.RespawnPoint();
    TeleportPlayer(point.Position(), point.Rotation(), true);
}

void PlayerManager::ShowOnMap()
{
    const SceneObject& place = GetPlayerTransform();
    mapManager->SetMapIcon(playerID, MapIconType::PlayerIcon, place.Position(), place.Rotation());
}

// Body

IPlayerPresenter& PlayerManager::ChangePlayerPresenter(const ComponentClassInfo& type)
{
    if (body.ChangePresenter(type))
        OnPresenterChanged();
    return body.Presenter();
}

void PlayerManager::OnPresenterChanged()
{
    SetWeaponModel();
    body.PushRagdoll(lastHit);

    PlayerEventParametrs parametrs;
    parametrs.presenterParametrs.newPresenter = &body.Presenter();
    eventController.RaiseEvent<PlayerPresenterChangeEvent>(parametrs);
}

void PlayerManager::OnEquipmentChanged(const SlotsEquipmentEventParametrs& parametrs)
{
    if (parametrs.equipmentType == EquipmentType::Cloth)
        DressPlayerModel();
}

void PlayerManager::PresenterRedress()
{
    currentActorProcessor->OnRedressFinished();
}

void PlayerManager::PresenterEnterInTrigger(Collider& col)
{
    currentActorProcessor->PlayerTriggerEnter(col);
    RaiseTriggerEvent(col, true);
}

void PlayerManager::PresenterExitFromTrigger(Collider& col)
{
    currentActorProcessor->PlayerTriggerExit(col);
    RaiseTriggerEvent(col, false);
}

void PlayerManager::RaiseTriggerEvent(Collider& col, bool isEntered)
{
    PlayerEventParametrs parametrs;
    parametrs.triggerParametrs = {&col, col.Object().Get<ISourceWithID>()};
    if (isEntered)
        eventController.RaiseEvent<PlayerTriggerEnterEvent>(parametrs);
    else
        eventController.RaiseEvent<PlayerTriggerExitEvent>(parametrs);
}

void PlayerManager::OnLevelUp(const PlayerEventParametrs&)
{
    ApplyGodModeEffect();
    ChangeHP(vitals.MaxHP());
}

// Weapon in hand

void PlayerManager::SetWeaponModel()
{
    if (const IWeapon* weapon = inventoryManager->GetCurrentWeapon())
        body.TakeWeapon(*weapon);
}

void PlayerManager::OnWeaponChanged(const InventoryEventParametrs& parametrs)
{
    const IWeapon* weapon = parametrs.weaponParametrs.newCurrentWeapon;
    if (!weapon)
    {
        body.DropWeapon();
        throw std::runtime_error("Not valid weapon");
    }
    body.TakeWeapon(*weapon);
    PlayerEventParametrs event;
    event.muzzleParametrs.newMuzzle = body.Presenter().GetMuzzleTransform();
    eventController.RaiseEvent<PlayerChangeWeaponModelEvent>(event);
}

// What is thrown is gone until the next one is taken.
void PlayerManager::ToggleConsumableWeapon(bool visible)
{
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(inventoryManager->GetCurrentWeapon());
    if (weapon && weapon->isConsumableWeapon)
        body.Presenter().ShowWeapon(visible);
}

const std::string& PlayerManager::GetCurrentWeaponName() const
{
    static const std::string none;
    const WeaponInfo* weapon = inventoryManager->GetCurrentWeaponInfo();
    return weapon ? weapon->GetName() : none;
}

// What the current actor knows

Vector3 PlayerManager::GetPlayerPosition() const
{
    return currentActorProcessor->GetPlayerPosition();
}

Vector3 PlayerManager::GetPlayerVelocity() const
{
    return currentActorProcessor->GetPlayerVelocity();
}

Vector3 PlayerManager::GetNPCTargetOffset() const
{
    return currentActorProcessor->GetNPCTargetOffset();
}

Vector3 PlayerManager::GetNPCTargetPosition() const
{
    return GetPlayerTransform().Position() + GetNPCTargetOffset();
}

bool PlayerManager::IsCarIDPlayer(int id) const
{
    return currentActorProcessor->IsCarIDPlayer(id);
}

bool PlayerManager::IsPlayerCarDrive() const
{
    return currentActorProcessor->IsPlayerCarDrive();
}

void PlayerManager::SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector)
{
    if (auto* actor = currentActorProcessor->GetCurrentActorWithVehicle())
        actor->SetCarRemovableInactiveSector(idCar, removableInactiveSector);
}

bool PlayerManager::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport)
{
    if (!currentActorProcessor->TeleportPlayer(pos, rot, isForceTeleport))
        return false;
    body.Presenter().GetAnimator().EndBlend(); // nobody sees how he comes out of what he did elsewhere
    for (IPlayerTeleportEventReceiver* receiver : teleportEventReceivers)
        receiver->OnPlayerTeleport(pos);
    cameraManager->ResetCameraToDefaultPosition();
    sectorManager->UpdateActiveSectorsNow();
    return true;
}

bool PlayerManager::IsAttacking() const
{
    if (playerShootManager->IsShooting())
        return true;
    const auto* onFoot = dynamic_cast<const DefaultPlayerActor*>(currentActorProcessor->GetCurrentActor());
    return onFoot && onFoot->IsAttacking();
}

// Health, armour and stamina

void PlayerManager::RefreshStats()
{
    vitals.ReadStats([this](std::string_view stat) { return statsManager->GetStatValue(stat); });
    RaiseHPEvent();
    RaiseStaminaEvent(false);
}

void PlayerManager::Regenerate()
{
    const double now = Time::Now();
    if (vitals.Stamina() != vitals.MaxStamina() && now - lastStaminaActionTime > IdleTimeForRestoreStamina &&
        currentActorProcessor->CurrentActorCanRegenStamina())
        ChangeStamina(vitals.StaminaRegen() * Time::Delta());
    if (vitals.HP() != vitals.MaxHP() && now - lastHitTime > IdleTimeForRestoreHP)
        ChangeHP(vitals.HPRegen() * Time::Delta());
}

void PlayerManager::ChangeHP(float amount)
{
    vitals.ChangeHP(amount);
    PlayWhile(vitals.IsHPLow(), "Player/HealthLow", lowHealthSoundID);
    RaiseHPEvent();
    if (vitals.HP() <= 0.0f && life.IsAlive())
        Die();
}

void PlayerManager::ChangeArmor(float amount)
{
    if (amount == 0.0f)
        return;
    vitals.ChangeArmor(amount);
    preferenceManager->SaveValue("CurrentArmor", vitals.Armor());

    PlayerEventParametrs parametrs;
    parametrs.armorParametrs.currentArmor = vitals.Armor();
    eventController.RaiseEvent<PlayerArmorChangeEvent>(parametrs);
}

void PlayerManager::ConfirmStaminaAction(StaminaActionType actionType)
{
    ChangeStamina(-vitals.CostOf(actionType));
    lastStaminaActionTime = Time::Now();
    if (actionType == StaminaActionType::Jump)
        gameStatisticsManager->SendEvent(GameStatisticsType::Jumping, 1);
}

void PlayerManager::ChangeStamina(float amount)
{
    vitals.ChangeStamina(amount);
    PlayWhile(vitals.IsExhausted(), "Player/StaminaLow", lowStaminaSoundID);
    RaiseStaminaEvent(vitals.IsExhausted());
    if (vitals.IsExhausted() && adsManager->IsRewardReady(false) && !timeScaleManager->IsPause())
        OfferStamina();
}

// Who was out of breath would stay so.
void PlayerManager::FreezeStamina(bool isFreeze)
{
    if (isFreeze)
        ChangeStamina(vitals.MaxStamina());
    vitals.isStaminaFrozen = isFreeze;
}

// Who learns to run isn't stopped for it.
void PlayerManager::OfferStamina()
{
    if (tutorialManager->IsTutorialActive() || Time::Now() - lastTimeAsked < timeBetweenAsking)
        return;
    lastTimeAsked = Time::Now();
    timeBetweenAsking *= 2.0; // nobody who said no likes to hear it again at the next corner
    commonGameUIController->OpenStaminaDialog(
        [player = Ref<PlayerManager>(this)]
        {
            if (!player)
                return;
            player->timeBetweenAsking = PlayerTimeBetweenAsking;
            player->ChangeStamina(player->vitals.MaxStamina());
        });
}

void PlayerManager::PlayWhile(bool wanted, std::string_view sound, int& soundID)
{
    if (wanted && soundID <= 0)
        soundID = soundManager->Play(sound, 1.0f);
    else if (!wanted && soundID > 0)
        soundManager->Stop(std::exchange(soundID, -1));
}

void PlayerManager::RaiseHPEvent()
{
    PlayerEventParametrs parametrs;
    parametrs.hpParametrs = {vitals.HP(), vitals.MaxHP()};
    eventController.RaiseEvent<PlayerHPChangeEvent>(parametrs);
}

void PlayerManager::RaiseStaminaEvent(bool exhausted)
{
    PlayerEventParametrs parametrs;
    parametrs.staminaParametrs = {vitals.Stamina(), vitals.MaxStamina(), exhausted};
    eventController.RaiseEvent<PlayerStaminaChangeEvent>(parametrs);
}

// Damage

void PlayerManager::Hit(const HitParams& hitParams)
{
    TakeHit(hitParams, hitParams.hitDir);
}

void PlayerManager::HitMelee(const HitParams& hitParams)
{
    TakeHit(hitParams, {});
}

void PlayerManager::TakeHit(const HitParams& hitParams, const Vector3& shownDirection)
{
    if (hitParams.ownerId != playerID || hitParams.ownerId == hitParams.otherId)
        return;
    const float damage = hitParams.damage * vitals.DamageFactor(hitParams.damageType);
    lastHit.SetHit(damage, static_cast<float>(Time::Now()), hitParams.hitPos, hitParams.hitDir, hitParams.damageType);
    TakeDamage(damage, hitParams.damageType);
    currentActorProcessor->PlayerHit(damage, hitParams.damageType, hitParams.hitPos, shownDirection);
    commonGameUIController->EmitUIBlood();
    lastHitTime = Time::Now();
    life.RecordHit(hitParams.otherId, hitParams.damageType);
}

void PlayerManager::HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                                  const Vector3& closestPoint)
{
    if (targetID != playerID)
        return;
    damage *= vitals.DamageFactor(damageType);
    TakeDamage(damage, damageType);
    currentActorProcessor->PlayerHit(damage, damageType, closestPoint, Vector3::Up);
    commonGameUIController->EmitUIBlood();
    lastHitTime = Time::Now();
    life.RecordHit(zoneOwnerID, damageType);
}

void PlayerManager::Explode(int id, int initiatorID, const Vector3&, const Vector3& explosionDirection, float damage,
                            DamageType damageType, float force, ForceMode applyForceMode)
{
    if (id != playerID || vitals.isSheltered)
        return;
    currentActorProcessor->PlayerExplode(explosionDirection, damageType, force, applyForceMode);
    TakeDamage(damage * vitals.DamageFactor(StatTypes::ExplosionDefence), damageType);
    lastHitTime = Time::Now();
    life.RecordHit(initiatorID, damageType);
}

void PlayerManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    if (collision.collider->Object().Get<Projectile>())
        return; // what was shot tells of its hit itself
    if (ownerID != otherID && ownerID == playerID)
        currentActorProcessor->PlayerEnterInCollision(ownerID, otherID, collision);
}

void PlayerManager::ApplyJumperForce(int, const Vector3& force)
{
    currentActorProcessor->PlayerStepOnJumper(force);
}

void PlayerManager::TakeDamage(float damage, DamageType damageType)
{
    const PlayerVitals::Damage shared = vitals.Share(damage, damageType);
    ChangeArmor(-shared.toArmor);
    DecreaseHP(shared.toHP);
}

void PlayerManager::DecreaseHP(float damage)
{
    if (vitals.HP() <= 0.0f || dontDieManager->IsGodMode())
        return;
    const bool willDie = life.IsAlive() && vitals.CanBeHurt() && vitals.HP() - damage <= 0.0f;
    const auto takeDamage = [player = Ref<PlayerManager>(this), damage]
    {
        if (player)
            player->ChangeHP(-damage);
    };
    if (!willDie || !dontDieManager->TrySavePlayer(takeDamage))
        takeDamage();
}

// Death

void PlayerManager::CallDie()
{
    ChangeArmor(-vitalSettings.maxArmor);
    ChangeHP(-vitals.MaxHP());
    currentActorProcessor->PlayerHit(vitals.MaxHP(), DamageType::Simple, {}, {});
    life.RecordHit(0, DamageType::Simple);
}

void PlayerManager::Die()
{
    soundManager->Stop(lowHealthSoundID);
    soundManager->Stop(lowStaminaSoundID);
    life.Die();
    eventController.RaiseEvent<PlayerDieEvent>({});
}

void PlayerManager::Resurrect()
{
    ChangeHP(vitals.MaxHP());
    ChangeStamina(vitals.MaxStamina());
    life.ComeBack();
    eventController.RaiseEvent<PlayerRessurectEvent>({});
}

void PlayerManager::OnSceneLoaded(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Location)
        life.Arrive(parametrs);
}
