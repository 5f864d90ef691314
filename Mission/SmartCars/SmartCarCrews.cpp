/*
 * Decides who in a smart car is struck and what follows for him. StruckSeat picks a seat, Damage
 * lowers that person's health, and at zero Kill reports the death and either empties the car or
 * leaves the body in its seat. The bodies in the crew and the records in npcStatus share one seat
 * index, so both must keep the same order. Damage needs a real seat: check for Nobody first.
 */
#include "Mission/SmartCars/SmartCarCrews.h"

#include "Common/FactManager/IFactManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Time/Time.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

#include <algorithm>
#include <limits>

// The cast to a reference throws std::bad_cast if the info is not a CarInfo.
static bool IsPoliceCar(const CarContainer& car)
{
    return dynamic_cast<const CarInfo&>(*car.status->info).preferedBehaviourType == CarBehaviourType::PoliceCar;
}

SmartCarCrews::SmartCarCrews() = default;

// Only the one who is nearest can be struck, and nobody who is getting out. A blow at a bike is meant for who sits on
// it, though the hand may pass beside him.
int SmartCarCrews::StruckSeat(const CarContainer& car, const HitParams& hitParams) const
{
    const auto& people = car.status->npcStatus;
    // ejectProgress is -1 until the crew begins to leave, so 0 already counts as leaving.
    if (car.status->info->invulnerableNPC || car.ejectProgress >= 0.0f)
        return Nobody;
    int nearest = Nobody;
    float nearestDistance = std::numeric_limits<float>::max();
    for (int i = 0; i < car.crew.SeatCount(); ++i)
    {
        const TransportNPCPresenter* body = car.crew.At(i);
        if (!body || !people[i] || people[i]->isDead)
            continue;
        const float distance = Distance(body->GetSourcePosition(), hitParams.hitPos);
        // Strictly nearer, so of two people at equal distance the one with the lower seat number
        // stays chosen. Distances of 0.8 and 0.5 give seat 1.
        if (distance < nearestDistance)
            nearest = i, nearestDistance = distance;
    }
    const bool isBlow = hitParams.damageType == DamageType::Blunt || hitParams.damageType == DamageType::Slice;
    // Here the cylinder test below is skipped, and the nearest living rider is struck however far
    // the blow lands from him.
    if (nearest == Nobody || (isBlow && car.status->info->HasTwoWheels()))
        return nearest;
    const VehicleSit& seat = car.presenter->GetSeats()[nearest];
    Vector3 entryPoint;
    // Only the nearest person's cylinder is tested. If the hit misses it, the others are not tried
    // and the result is Nobody.
    const bool isStruck = ShootUtils::CheckBodyAtPositionHitted(
        hitParams.hitPos, hitParams.hitDir, *seat.damageCheckSitPosition, seat.damageCheckCylinderRadius,
        seat.damageCheckCylinderHeight, entryPoint);
    return isStruck ? nearest : Nobody;
}

void SmartCarCrews::Damage(CarContainer& car, int seat, const HitParams& hitParams) const
{
    NPCStatus& person = *car.status->npcStatus[seat];
    // Stored before the health is checked, because Kill chooses the corpse's model by it.
    person.lastHit.damageType = hitParams.damageType;
    person.currentHP -= hitParams.damage;
    if (person.currentHP <= 0.0f)
        Kill(car, seat, hitParams.otherId);
}

void SmartCarCrews::Kill(CarContainer& car, int seat, int attackerID) const
{
    NPCStatus& person = *car.status->npcStatus[seat];
    // From here on StruckSeat passes him over and TellOfWreck no longer counts him.
    person.isDead = true;
    person.npcDieTime = Time::Now();
    deeds.PassengerWasKilled(attackerID);
    if (playerManager->IsPlayerOrHisCar(attackerID))
        factManager->SendEvent(KillPassengerContainer(person.npcID, IsPoliceCar(car)));
    gameplayTrackingManager->TrackEvent(TrackingId::NPCKilledInVehicle, 1);
    // One death empties the whole car here, not just his seat. The return matters, since the steps
    // below work on a body that still sits in the car.
    if (car.status->info->dropRagdollNPCIfDie)
        return ThrowOut(car);
    TransportNPCPresenter& body = *car.crew.At(seat);
    body.ApplyDieTriggerOnAnimator();
    // Not every kind of damage needs a special model; without one he keeps the look he had.
    if (const SceneObject* corpse = person.npcInfo->GetSpecialModel(person.lastHit.damageType))
        body.ChangePresenterModel(*corpse, person.FreezeAmount());
}

void SmartCarCrews::ThrowOut(CarContainer& car) const
{
    car.crew.AllFallOut(*car.status, *npcManager, *poolManager);
}

void SmartCarCrews::TellOfWreck(const CarContainer& car, int attackerID) const
{
    if (!playerManager->IsPlayerOrHisCar(attackerID))
        return;
    VehicleDestroyedContainer fact(IsPoliceCar(car));
    // Free seats hold null and are skipped. A crew of two with one dead counts as 1, so this must
    // be told before the crew is taken out of the record.
    fact.peopleInCar = static_cast<int>(
        std::ranges::count_if(car.status->npcStatus, [](const auto& person) { return person && !person->isDead; }));
    factManager->SendEvent(fact);
}
