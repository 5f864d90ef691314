// The player's body, regeneration and stamina. Damage and death are in PlayerDamage.cpp.
#include "Mission/Player/PlayerManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Map/IMapManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Common/WorldBottom.h"
#include "Engine/Animation/Avatar.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/DefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ISourceWithID.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/DontDie/IDontDieManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/ExpManager/IExpManager.h"
#include "Mission/Player/IPlayerTeleportEventReceiver.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SkinnedMeshCombiner/ISkinnedMeshCombiner.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

static const ComponentClass<PlayerManager> componentClass{"PlayerManager", Singleton};

namespace
{
constexpr double PlayerTimeBetweenAsking = 90.0;  // seconds, between two offers of stamina
constexpr double IdleTimeForRestoreStamina = 2.0; // seconds, as the next
constexpr double IdleTimeForRestoreHP = 2.0;
constexpr std::string_view LevelUpEffect = "LevelUp/Player";
}

void PlayerManager::Describe(Fields& fields)
{
    fields("defaultSpawnPlace", defaultSpawnPlace)("resurrectTime", resurrectTime);
    fields("models", models);
    vitalSettings.Describe(fields);
    fields("animatorAvatar", animatorAvatar)("groundedLayerMask", groundedLayerMask);
}

void PlayerManager::PostResolved()
{
    for (const PlayerModel& model : models)
        poolManager->InitPoolingTemplate(*model.model, 1);
    respawnContext.emplace(*policeManager, *this);
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    RefreshStats();
    playerID = runtimeGeneratorID->GetUniqueID();

    presenters = Object().GetAllInChildren<IPlayerPresenter>(true);
    if (presenters.empty())
        throw std::runtime_error("Not found any player presenters.");
    SpawnPlayerOnTransform(Object());
    SetCurrentPresenter(*presenters.front());

    // Until the player stands in a location.
    timeScaleManager->Pause(*this);

    SubscribeToEvents();
    ShowOnMap();
    mapManager->SetCenterTarget(playerID);
    DressPlayerModel();
    vitals.ChangeArmor(preferenceManager->LoadValue("CurrentArmor", 0.0f));
    gameplayTrackingManager->PlayerPosition(currentPlayerObject->Position());
    lastTimeAsked = Time::Now() - PlayerTimeBetweenAsking;
}

void PlayerManager::SubscribeToEvents()
{
    loadSceneManager->AddListener<LoadSceneEvent>(this, &PlayerManager::OnSceneLoaded);
    inventoryManager->AddListener<ChangeCurrentWeaponEvent>(this, &PlayerManager::OnWeaponChanged);
    inventoryManager->AddListener<ChangeClothEvent>(this, &PlayerManager::OnClothChanged);
    inventoryManager->AddListener<StartReloadEvent>(this, &PlayerManager::OnReloadStarted);
    inventoryManager->AddListener<EndReloadEvent>(this, &PlayerManager::OnReloadEnded);
    statsManager->AddListener<StatsRecalculateEvent>(this, &PlayerManager::OnStatsRecalculated);
    expManager->AddListener<PlayerLevelUpEvent>(this, &PlayerManager::OnLevelUp);
}

void PlayerManager::Frame()
{
    mapManager->SetMapIcon(playerID, MapIconType::PlayerIcon, currentActorProcessor->GetPlayerPosition(),
                           currentActorProcessor->GetPlayerRotation());
    if (isDead && Time::Now() - dieTime > resurrectTime)
        Resurrect();
    if (respawnContext && GetPlayerPosition().y < WorldBottom)
    {
        const SceneObject& point = respawnContext->ActualRespawnPoint();
        TeleportPlayer(point.Position(), point.Rotation(), true);
    }
    Regenerate();
    gameplayTrackingManager->PlayerPosition(GetPlayerPosition());
}

void PlayerManager::ShowOnMap()
{
    const SceneObject& body = GetPlayerTransform();
    mapManager->SetMapIcon(playerID, MapIconType::PlayerIcon, body.Position(), body.Rotation());
}

// Body

void PlayerManager::SpawnPlayerOnTransform(SceneObject& targetTransform)
{
    poolManager->ReturnToPool(currentPlayerObject);
    currentModelType = PlayerModelType::Simple;
    currentPlayerObject =
        &poolManager->GetFromPool(ModelOf(currentModelType), targetTransform.Position(), targetTransform.Rotation());
    currentModelHelper = currentPlayerObject->Get<PlayerModelHelper>();
}

const SceneObject& PlayerManager::ModelOf(PlayerModelType type) const
{
    const auto found = std::ranges::find(models, type, &PlayerModel::type);
    if (found == models.end())
        throw std::runtime_error(fmt::format("Can't found player model for type '{}'.", ::ToText(type)));
    return *found->model;
}

IPlayerPresenter& PlayerManager::ChangePlayerPresenter(const ComponentClassInfo& type)
{
    const auto isOfType = [&type](const IPlayerPresenter* presenter)
    { return &dynamic_cast<const Component&>(*presenter).Class() == &type; };

    if (isOfType(currentPresenter))
        return *currentPresenter;
    const auto found = std::ranges::find_if(presenters, isOfType);
    if (found == presenters.end())
        throw std::runtime_error(fmt::format("Not found presenter with type {}.", type.Name()));
    SetCurrentPresenter(**found);
    return *currentPresenter;
}

void PlayerManager::SetCurrentPresenter(IPlayerPresenter& newPresenter)
{
    if (currentPresenter)
        currentPresenter->DeInit();
    if (newPresenter.UsedModelType() != currentModelType)
    {
        ChangeCurrentPlayerModel(ModelOf(newPresenter.UsedModelType()));
        currentModelType = newPresenter.UsedModelType();
    }
    newPresenter.Setup(playerID, *context, *currentPlayerObject, animatorAvatar);
    currentPresenter = &newPresenter;
    DressPlayerModel();
    SetWeaponModel();
    if (currentModelType == PlayerModelType::Ragdoll)
        PushRagdoll();

    PlayerEventParametrs parametrs;
    parametrs.presenterParametrs.newPresenter = currentPresenter;
    eventController.RaiseEvent<PlayerPresenterChangeEvent>(parametrs);
}

// The new model lies or stands as the old one did.
void PlayerManager::ChangeCurrentPlayerModel(const SceneObject& model)
{
    SceneObject& newObject =
        poolManager->GetFromPool(model, currentPlayerObject->Position(), currentPlayerObject->Rotation());
    auto* newHelper = newObject.Get<PlayerModelHelper>();
    newObject.SetActive(false);
    ModelUtils::CopyModelTransforms(*currentModelHelper, *newHelper);
    newObject.SetActive(true);

    for (Rigidbody* body : currentModelHelper->Rigidbodies())
    {
        body->SetVelocity({});
        body->SetAngularVelocity({});
    }
    poolManager->ReturnToPool(currentPlayerObject);
    currentPlayerObject = &newObject;
    currentModelHelper = newHelper;
}

void PlayerManager::DressPlayerModel()
{
    clothesCache.clear();
    slotsManager->GetAllEquippedClothes(clothesCache);
    currentPresenter->SetClothes(clothesCache);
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

void PlayerManager::ApplyGodModeEffect()
{
    levelUpVFXParams.Set(LevelUpEffect, currentPresenter->GetTransformForEffects());
    vfxManager->PlayEffect(levelUpVFXParams);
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
        TakeWeaponModel(*weapon);
}

void PlayerManager::TakeWeaponModel(const IWeapon& weapon)
{
    poolManager->ReturnToPool(currentWeaponModel);
    currentWeaponModel = &poolManager->GetFromPool(weapon.gameplayModelPrefab->Object());
    currentPresenter->SetWeaponModel(*currentWeaponModel);
}

void PlayerManager::OnWeaponChanged(const InventoryEventParametrs& parametrs)
{
    const IWeapon* weapon = parametrs.weaponParametrs.newCurrentWeapon;
    if (!weapon)
    {
        poolManager->ReturnToPool(currentWeaponModel);
        currentWeaponModel = nullptr;
        throw std::runtime_error("Not valid weapon");
    }
    TakeWeaponModel(*weapon);
    if (isToggledOffWeaponModel)
    {
        isToggledOffWeaponModel = false;
        currentPresenter->ShowWeapon(true);
    }
    PlayerEventParametrs event;
    event.muzzleParametrs.newMuzzle = currentPresenter->GetMuzzleTransform();
    eventController.RaiseEvent<PlayerChangeWeaponModelEvent>(event);
}

// What is thrown is gone until the next one is taken.
void PlayerManager::ToggleConsumableWeapon(bool visible)
{
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(inventoryManager->GetCurrentWeapon());
    if (!weapon || !weapon->isConsumableWeapon)
        return;
    isToggledOffWeaponModel = !visible;
    currentPresenter->ShowWeapon(visible);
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
    for (IPlayerTeleportEventReceiver* receiver : teleportEventReceivers)
        receiver->OnPlayerTeleport(pos);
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
    if (vitals.HP() <= 0.0f && !isDead)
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

void PlayerManager::OfferStamina()
{
    if (Time::Now() - lastTimeAsked < PlayerTimeBetweenAsking)
        return;
    lastTimeAsked = Time::Now();
    commonGameUIController->OpenStaminaDialog(
        [player = Ref<PlayerManager>(this)]
        {
            if (player)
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
