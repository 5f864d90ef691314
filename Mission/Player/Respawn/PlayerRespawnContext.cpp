#include "Mission/Player/Respawn/PlayerRespawnContext.h"

#include "Common/Map/MapPlacesHelper.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"

#include <cmath>

static PlayerDeathType CircumstancesOf(PlaceType place)
{
    switch (place)
    {
    case PlaceType::Hospital:
        return PlayerDeathType::Usual;
    case PlaceType::Police:
        return PlayerDeathType::Busted;
    case PlaceType::Port:
        return PlayerDeathType::Drown;
    default:
        return PlayerDeathType::None;
    }
}

PlayerRespawnContext::PlayerRespawnContext(IPoliceManager& policeManager, IPlayerManager& playerManager)
    : policeManager(policeManager), playerManager(playerManager)
{
}

void PlayerRespawnContext::Init(const MapPlacesHelper& placesHelper, SceneObject& newDefaultPoint)
{
    defaultPoint = &newDefaultPoint;
    currentCircumstances = PlayerDeathType::None;
    for (const MapPlace& place : placesHelper.places)
        if (const PlayerDeathType kind = CircumstancesOf(place.placeType);
            kind != PlayerDeathType::None && place.placePoint && place.placePoint != defaultPoint)
            points.push_back({kind, place.placePoint});
}

void PlayerRespawnContext::RecordPlayerHit(int damageSourceID, DamageType damageType)
{
    if (policeManager.IsIDCop(damageSourceID))
        currentCircumstances = PlayerDeathType::Busted;
    else
        currentCircumstances = damageType == DamageType::Water ? PlayerDeathType::Drown : PlayerDeathType::Usual;
}

SceneObject& PlayerRespawnContext::ActualRespawnPoint() const
{
    const Vector3 position = playerManager.GetPlayerPosition();
    SceneObject* nearest = defaultPoint.Get();
    float nearestDistance = INFINITY;
    for (const PlayerRespawnInfo& info : points)
    {
        if (info.circumstances != currentCircumstances || !info.respawnPoint)
            continue;
        const float distance = Distance(info.respawnPoint->Position(), position);
        if (distance < nearestDistance)
        {
            nearest = info.respawnPoint.Get();
            nearestDistance = distance;
        }
    }
    return *nearest;
}
