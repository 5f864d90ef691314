#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Objects/Ref.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

#include <vector>

class IPlayerManager;
class IPoliceManager;
class MapPlacesHelper;
class SceneObject;

// How the player died.
NAMED_ENUM(PlayerDeathType, None = 0, Usual = 8, Drown = 16, Busted = 32)

struct PlayerRespawnInfo
{
    PlayerDeathType circumstances = PlayerDeathType::None;
    Ref<SceneObject> respawnPoint;
};

// Chooses where the player comes back: in a hospital, at the police, in a port.
class PlayerRespawnContext
{
public:
    PlayerRespawnContext(IPoliceManager& policeManager, IPlayerManager& playerManager);

    // With the places of the location.
    void Init(const MapPlacesHelper& placesHelper, SceneObject& newDefaultPoint);

    // The latest hit decides.
    void RecordPlayerHit(int damageSourceID, DamageType damageType);

    // The nearest one of the right kind.
    SceneObject& ActualRespawnPoint() const;

private:
    IPoliceManager& policeManager;
    IPlayerManager& playerManager;
    Ref<SceneObject> defaultPoint;
    PlayerDeathType currentCircumstances = PlayerDeathType::None;
    std::vector<PlayerRespawnInfo> points;
};
