#include "Mission/PlayerShoot/ShotHelp.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/IAimAssistManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IWithID.h"

#include <algorithm>
#include <limits>
#include <span>

namespace
{
constexpr float AttackerReach = 3.5f;   // metres, as the next ones
constexpr float BesideCrosshair = 0.5f; // how far a shot may miss a body and hit it all the same
constexpr float LongestHelp = 40.0f;    // beyond, one has to aim
constexpr float ShoulderHeight = 1.2f;
constexpr float AngleToTurnFrom = 30.0f; // degrees beside the crosshair

int IdOf(const Collider& collider)
{
    const auto* entity = collider.OnRoot<IWithID>();
    return entity ? entity->ID() : -1;
}
}

ShotHelp::ShotHelp() = default;

std::optional<Vector3> ShotHelp::FindTarget(const Vector3& muzzle, LayerMask shotLayers)
{
    if (!aimAssistManager->UsesAimAssist())
        return {};
    const CameraRayResult sight = cameraManager->GetCameraFocus(-1.0f);
    const bool isBehindPlayer = sight.raycastHit.distance < Distance(cameraManager->GetShootRay().origin, muzzle);
    const int focus = isBehindPlayer ? -1 : sight.hittedId; // who is behind only stands before what is meant
    const Collider* target = IsAttacker(focus) ? nullptr : FindAttacker();
    if (!target && !IsPerson(focus))
        target = FindBesideCrosshair(muzzle, focus);
    if (!target)
        return {};

    const Vector3 body = target->WorldBounds().centre;
    RaycastHit hit;
    const Vector3 shoulder = playerManager->GetPlayerPosition() + Vector3::Up * ShoulderHeight;
    if (!Physics::Linecast(shoulder, body, hit, shotLayers, Triggers::Ignored) || IdOf(*hit.collider) != IdOf(*target))
        return {}; // a wall between them
    if (Angle(cameraManager->GetGameCameraForward().Flat(), (body - shoulder).Flat()) > AngleToTurnFrom)
        aimAssistManager->TurnTo(body);
    return body;
}

bool ShotHelp::IsPerson(int id) const
{
    return id != -1 && (npcManager->IsContainsParentId(id) || pedestrianManager->IsContainsParentId(id));
}

bool ShotHelp::IsAttacker(int id) const
{
    return npcManager->IsNPCAttacking(id, playerManager->GetPlayerID());
}

const Collider* ShotHelp::FindAttacker()
{
    const Vector3 player = playerManager->GetPlayerPosition() + Vector3::Up * ShoulderHeight;
    const int count =
        Physics::Overlap(QueryShape::Sphere(player, AttackerReach), near, peopleLayerMask, Triggers::Ignored);
    const Collider* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const Collider* collider : std::span(near).first(count))
        if (const float distance = Distance(collider->WorldBounds().centre, player);
            distance < shortest && IsAttacker(IdOf(*collider)))
        {
            shortest = distance;
            nearest = collider;
        }
    return nearest;
}

// Whoever has the crosshair on a car, a boss or a thing means no passer-by.
const Collider* ShotHelp::FindBesideCrosshair(const Vector3& muzzle, int focus) const
{
    const Ray ray = cameraManager->GetShootRay();
    const Vector3 start = ray.At(Distance(ray.origin, muzzle)); // nobody behind the muzzle
    RaycastHit hit;
    const bool isMet = Physics::Sweep(QueryShape::Sphere(start, BesideCrosshair), ray.direction, LongestHelp, hit,
                                      peopleLayerMask, Triggers::Ignored);
    if (!isMet)
        return nullptr;
    const int id = IdOf(*hit.collider);
    return (focus == -1 ? IsPerson(id) : IsAttacker(id)) ? hit.collider : nullptr;
}
