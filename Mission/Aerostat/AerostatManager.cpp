#include "Mission/Aerostat/AerostatManager.h"

#include "Common/Pool/IPoolManager.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/LineRenderer.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Aerostat/Ballon.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"

#include <array>

static const ComponentClass<AerostatManager> componentClass{"AerostatManager", Singleton};

constexpr float BindBreakTimeout = 5.0f;  // seconds
constexpr float DamageToBlow = 1.0f;      // a harder hit bursts a balloon
constexpr float MaxRopeDistance = 100.0f; // metres
constexpr const char* RopeSound = "Attack/Aerostat/ShootRope";

void AerostatManager::Describe(Fields& fields)
{
    fields("ballonPrefab", ballonPrefab)("bindDistance", bindDistance)("bindBreakDistance", bindBreakDistance);
}

void AerostatManager::PostResolved()
{
    inputManager->SubscribeToInputEvent(InputType::AerostatUnbind, this, &AerostatManager::OnUnbindInput);
    inputManager->SubscribeToInputEvent(InputType::AerostatBind, this, &AerostatManager::OnBindInput);
    playerManager->AddListener<PlayerDieEvent>(this, &AerostatManager::OnPlayerDie);
    rope = Object().Get<LineRenderer>();
    rope->SetEnabled(false);
}

// Balloons

Ballon& AerostatManager::RegisterAerostat(int attachedToId, IAerostatMover& mover)
{
    if (AerostatStatus* status = aerostatsByAttached.Find(attachedToId); status && status->ballon)
    {
        // Its owner has changed.
        status->mover = &mover;
        Ballon& ballon = *status->ballon;
        if (boundId == attachedToId)
            Bind(attachedToId, false);
        return ballon;
    }
    Ballon& ballon = poolManager->GetFromPool<Ballon>(*ballonPrefab);
    ballon.SetID(idGenerator->GetUniqueID());
    aerostatsByAttached[attachedToId] = {ballon.ID(), &mover, &ballon};
    attachedByBallon[ballon.ID()] = attachedToId;
    gameplayTrackingManager->TrackEvent(TrackingId::AerostatAttached, 1);
    gameStatisticsManager->SendEvent(GameStatisticsType::UseAerostat, 1);
    return ballon;
}

void AerostatManager::RemoveBallon(Ballon& ballon)
{
    if (const int* found = attachedByBallon.Find(ballon.ID()))
    {
        const int attachedId = *found;
        if (boundId == attachedId)
            BreakBind();
        attachedByBallon.Remove(ballon.ID());
        aerostatsByAttached.Remove(attachedId);
    }
    ballon.BlowAway({this, &AerostatManager::ReturnBallon});
}

void AerostatManager::ReturnBallon(Ballon& ballon)
{
    poolManager->ReturnToPool(&ballon);
}

void AerostatManager::ForceBlow(int attachedObjectId)
{
    if (AerostatStatus* status = aerostatsByAttached.Find(attachedObjectId); status && status->mover)
        status->mover->BlowBallon(attachedObjectId);
}

void AerostatManager::Hit(const HitParams& hitParams)
{
    if (const int* attachedId = attachedByBallon.Find(hitParams.ownerId); attachedId && hitParams.damage > DamageToBlow)
        ForceBlow(*attachedId);
}

SceneObject* AerostatManager::Drag(int id, const Vector3&, float)
{
    const int* found = attachedByBallon.Find(id);
    if (!found)
        return nullptr;
    const int attachedId = *found;
    const Ref<Ballon> ballon = aerostatsByAttached.Find(attachedId)->ballon;
    ForceBlow(attachedId);
    return ballon ? &ballon->Object() : nullptr;
}

// The player's rope

void AerostatManager::Frame()
{
    const bool isNear = FindCandidate();
    AerostatButtonType button = AerostatButtonType::None;
    if (IsBound())
        button = AerostatButtonType::Unbind;
    else if (toBindId != -1 && isNear)
        button = AerostatButtonType::Bind;
    uiController->ToggleAerostatButton(button);
}

bool AerostatManager::FindCandidate()
{
    const int id = cameraManager->GetCameraFocus(-1.0f).hittedId;
    if (IsBound() || id == -1)
    {
        toBindId = -1;
        return false;
    }
    if (const AerostatStatus* status = aerostatsByAttached.Find(id))
        toBindId = status->mover ? id : -1;
    const AerostatStatus* candidate = aerostatsByAttached.Find(toBindId);
    Vector3 localPoint;
    const SceneObject* object =
        candidate && candidate->mover ? candidate->mover->GetAttachPoint(toBindId, localPoint) : nullptr;
    if (!object)
    {
        toBindId = -1;
        return false;
    }
    const Vector3 way = object->ToWorldPoint(localPoint) - playerManager->GetPlayerPosition();
    return way.Flat().Length() <= MaxRopeDistance;
}

void AerostatManager::OnBindInput(float value)
{
    if (value < 1.0f || toBindId == -1)
        return;
    if (IsBound())
        BreakBind();
    Bind(std::exchange(toBindId, -1), true);
}

void AerostatManager::OnUnbindInput(float value)
{
    if (value >= 1.0f && IsBound())
        BreakBind();
}

void AerostatManager::Bind(int attachedId, bool withEffects)
{
    const AerostatStatus* status = aerostatsByAttached.Find(attachedId);
    if (!status || !status->mover)
        return;
    boundObject = status->mover->GetAttachPoint(attachedId, boundLocalPoint);
    if (!boundObject)
        return;
    boundId = attachedId;
    rope->SetEnabled(true);
    if (withEffects)
        soundManager->Play(RopeSound, MuzzlePosition(), 1.0f);
    gameplayTrackingManager->TrackEvent(TrackingId::AerostatTied, 1);
    questManager->GetActionReceiver().AerostatBind(attachedId);
}

void AerostatManager::PhysicsStep()
{
    const AerostatStatus* status = aerostatsByAttached.Find(boundId);
    if (!IsBound() || !boundObject || !status || !status->mover)
        return;
    const Vector3 player = playerManager->GetPlayerPosition();
    const Vector3 tiePoint = boundObject->ToWorldPoint(boundLocalPoint);
    const float distance = (tiePoint - player).Flat().Length();
    if (distance > bindDistance)
        status->mover->MoveAerostatToPoint(boundId, player + Vector3::Up * status->mover->GetBallonHeight());

    bindBreakTimer = distance > bindBreakDistance ? bindBreakTimer + Time::Delta() : 0.0f;
    if (bindBreakTimer >= BindBreakTimeout)
        BreakBind();
}

void AerostatManager::LateFrame()
{
    if (IsBound() && boundObject)
        rope->SetPoints(std::array{boundObject->ToWorldPoint(boundLocalPoint), MuzzlePosition()});
}

void AerostatManager::BreakBind()
{
    bindBreakTimer = 0.0f;
    if (boundObject)
    {
        const Vector3 muzzle = MuzzlePosition();
        ropeBreak.Set(muzzle, (boundObject->ToWorldPoint(boundLocalPoint) - muzzle).Normalised());
        vfxManager->EmitEffect(ropeBreak);
        soundManager->Play(RopeSound, muzzle, 1.0f);
    }
    questManager->GetActionReceiver().AerostatBrakeBind(boundId);
    if (const AerostatStatus* status = aerostatsByAttached.Find(boundId); status && status->mover)
        status->mover->StopFollow(boundId);
    boundId = -1;
    boundObject = nullptr;
    rope->SetEnabled(false);
}

Vector3 AerostatManager::MuzzlePosition() const
{
    const IPlayerPresenter& player = playerManager->GetCurrentPlayerPresenter();
    const SceneObject* muzzle = player.GetMuzzleTransform();
    return muzzle ? muzzle->Position() : player.GetTransform().Position() + Vector3::Up;
}
