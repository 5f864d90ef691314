#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Data/FieldTypes.h"

#include <array>
#include <optional>

class Collider;
class IAimAssistManager;
class ICameraManager;
class INPCManager;
class IPedestrianManager;
class IPlayerManager;

// Knows whom a player means who shoots on foot. A thumb can neither hit a head nor look behind.
class ShotHelp
{
public:
    ShotHelp();

    // Where to hit him, or nothing: then the shot goes where the crosshair is. The view turns to an attacker beside or
    // behind the player.
    std::optional<Vector3> FindTarget(const Vector3& muzzle, LayerMask shotLayers);

    void Describe(Fields& fields) { fields("peopleLayerMask", peopleLayerMask); }

private:
    bool IsPerson(int id) const;
    bool IsAttacker(int id) const;
    const Collider* FindAttacker();
    const Collider* FindBesideCrosshair(const Vector3& muzzle, int focus) const;

    LayerMask peopleLayerMask; // set by designers

    Inject<IAimAssistManager> aimAssistManager;
    Inject<ICameraManager> cameraManager;
    Inject<INPCManager> npcManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IPlayerManager> playerManager;

    std::array<Collider*, 64> near;
};
