// How PlayerManager takes damage, dies and comes back.
#include "Common/Map/MapPlacesHelper.h"
#include "Common/Stats/StatTypes.h"
#include "Common/Weapon/Projectile.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/DontDie/IDontDieManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/PlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SectorManager/ISectorManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace
{
constexpr double PlayerLastHitLiveTime = 3.0;    // seconds
constexpr float PlayerRagdollKickForce = 250.0f; // newton seconds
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
    respawnContext->RecordPlayerHit(hitParams.otherId, hitParams.damageType);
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
    respawnContext->RecordPlayerHit(zoneOwnerID, damageType);
}

void PlayerManager::Explode(int id, int initiatorID, const Vector3&, const Vector3& explosionDirection, float damage,
                            DamageType damageType, float force, ForceMode applyForceMode)
{
    if (id != playerID)
        return;
    currentActorProcessor->PlayerExplode(explosionDirection, damageType, force, applyForceMode);
    TakeDamage(damage * vitals.DamageFactor(StatTypes::ExplosionDefence), damageType);
    lastHitTime = Time::Now();
    respawnContext->RecordPlayerHit(initiatorID, damageType);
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
    const bool willDie = !isDead && !vitals.isHPFrozen && vitals.HP() - damage <= 0.0f;
    const auto takeDamage = [player = Ref<PlayerManager>(this), damage]
    {
        if (player)
            player->ChangeHP(-damage);
    };
    if (!willDie || !dontDieManager->TrySavePlayer(takeDamage))
        takeDamage();
}

void PlayerManager::PushRagdoll()
{
    const std::vector<Rigidbody*>& bodies = currentModelHelper->Rigidbodies();
    if (!lastHit.IsHit() || Time::Now() - lastHit.time >= PlayerLastHitLiveTime || bodies.empty())
        return;
    ModelUtils::KickBody(bodies, lastHit.hitPosition, lastHit.hitDirection.Normalised() * PlayerRagdollKickForce);
}

// Death

void PlayerManager::CallDie()
{
    ChangeArmor(-vitalSettings.maxArmor);
    ChangeHP(-vitals.MaxHP());
    currentActorProcessor->PlayerHit(vitals.MaxHP(), DamageType::Simple, {}, {});
    respawnContext->RecordPlayerHit(0, DamageType::Simple);
}

void PlayerManager::Die()
{
    gameplayTrackingManager->TrackEvent(TrackingId::PlayerDied, 1);
    soundManager->Stop(lowHealthSoundID);
    soundManager->Stop(lowStaminaSoundID);
    soundManager->Play("Player/Death", 1.0f);
    isDead = true;
    dieTime = Time::Now();
    currentActorProcessor->PlayerDie();
    questManager->GetActionReceiver().PlayerWasDie();
    commonGameView->Close();
    youDiedView->Open();
    soundManager->SetPause(*this, true);
    timeScaleManager->ReduceTimeScale(*this);
    eventController.RaiseEvent<PlayerDieEvent>({});
}

void PlayerManager::Resurrect()
{
    if (remoteConfigManager->GetBoolValue(RemoteConfigParameterName::EnableFSAfterDeath) &&
        adsManager->IsInterstitialReady())
        adsManager->ShowInterstitial();
    isDead = false;
    ChangeHP(vitals.MaxHP());
    ChangeStamina(vitals.MaxStamina());
    currentActorProcessor->PlayerResurrect();

    if (Rigidbody* body = currentPresenter->GetRigidbody())
        body->SetVelocity({});
    const SceneObject& point = respawnContext->ActualRespawnPoint();
    PutBodyAt(point.Position(), point.Rotation());

    timeScaleManager->Resume(*this);
    youDiedView->Close();
    commonGameView->Open();
    soundManager->SetPause(*this, false);
    battlefieldManager->ResetAllBattlefields();
    npcManager->RemoveAllNotQuestActorNPC();
    sectorManager->UpdateActiveSectorsNow();
    questManager->GetActionReceiver().PlayerResurrect();
    eventController.RaiseEvent<PlayerRessurectEvent>({});
    gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
}

// The mode may not care to move the player, but has to know of it.
void PlayerManager::PutBodyAt(const Vector3& position, const Quaternion& rotation)
{
    if (!currentActorProcessor->TeleportPlayer(position, rotation, true))
        GetPlayerTransform().SetPose(position, rotation);
}

// The location is there: the game begins.
void PlayerManager::OnSceneLoaded(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType != SceneType::Location)
        return;
    const auto* placesHelper = parametrs.scene->FindComponent<MapPlacesHelper>();
    if (!placesHelper)
        throw std::runtime_error(
            fmt::format("Not found places helper for location scene '{}'", parametrs.sceneContainer->sceneName));
    SceneObject& defaultPoint = placesHelper->GetMapPlacePoint(defaultSpawnPlace);
    respawnContext->Init(*placesHelper, defaultPoint);
    if (const std::optional<ArrivalPoint>& arrival = gameModeManager->GetArrivalPoint())
        PutBodyAt(arrival->position, arrival->rotation);
    else
        PutBodyAt(defaultPoint.Position(), defaultPoint.Rotation());
    loadingUIController->CloseLoading();
    timeScaleManager->Resume(*this);
    cameraManager->ResetCameraToDefaultPosition();
    sectorManager->UpdateActiveSectorsNow();
}
