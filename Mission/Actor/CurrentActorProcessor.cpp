#include "Mission/Actor/CurrentActorProcessor.h"

#include "Engine/Time/Time.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"

#include <fmt/format.h>

#include <stdexcept>

static const ComponentClass<CurrentActorProcessor> componentClass{"CurrentActorProcessor", Singleton};

static std::string NameOf(const IPlayerActor& actor)
{
    const auto* component = dynamic_cast<const Component*>(&actor);
    return component ? component->ToText() : "unknown";
}

void CurrentActorProcessor::PostResolved()
{
    playerManager->GetCurrentPlayerPresenter().SetIKReactable(this);
    playerManager->AddListener<PlayerPresenterChangeEvent>(this, &CurrentActorProcessor::OnPresenterChanged);
    defaultPlayerActor->Play();
}

void CurrentActorProcessor::OnPresenterChanged(const PlayerEventParametrs& parametrs)
{
    parametrs.presenterParametrs.newPresenter->SetIKReactable(this);
}

void CurrentActorProcessor::ProcessNewActor(IPlayerActor* actor)
{
    if (!actor)
        throw std::invalid_argument("Try set empty actor to processor");
    if (actor == currentActor)
        return;
    if (currentActor && !currentActor->IsStopped())
        throw std::logic_error(fmt::format("Try change not stopped current actor. Current actor:'{}', disturber:'{}'",
                                           NameOf(*currentActor), NameOf(*actor)));
    currentActor = actor;
    eventController.RaiseEvent<PlayerActorChangeEvent>({});
}

IPlayerActorWithVehicle* CurrentActorProcessor::GetCurrentActorWithVehicle() const
{
    return dynamic_cast<IPlayerActorWithVehicle*>(currentActor);
}

void CurrentActorProcessor::PhysicsStep()
{
    gameplayTrackingManager->ActiveActor(currentActor);
    currentActor->ProcessFixedUpdate();
}

void CurrentActorProcessor::PlayerEnterInCollision(int ownerID, int otherID, const Collision& collision)
{
    // A step may have several contacts. When one of them has changed the mode, the others hit who is no more.
    if (Time::PhysicsNow() == lastChangeByContact)
        return;
    const IPlayerActor* hitActor = currentActor;
    currentActor->OnPlayerCollisionEnter(ownerID, otherID, collision);
    if (currentActor != hitActor)
        lastChangeByContact = Time::PhysicsNow();
}

bool CurrentActorProcessor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport)
{
    return currentActor->TeleportPlayer(pos, rot, isForceTeleport);
}

void CurrentActorProcessor::OnRedressFinished()
{
    if (currentActor)
        currentActor->OnRedressFinished();
}

void CurrentActorProcessor::PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    currentActor->PlayerHit(damage, damageType, hitPos, hitDir);
}

void CurrentActorProcessor::PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                                          ForceMode applyForceMode)
{
    currentActor->PlayerExplode(explosionDirection, damageType, force, applyForceMode);
}
