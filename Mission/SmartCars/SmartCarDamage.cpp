// How the cars of SmartCarManager and the people in them are hit and destroyed.
#include "Common/FactManager/IFactManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/SmartCars/SmartCarManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/VehicleBalloon.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>

// Lies below the seat numbers, which start at 0.
constexpr int Nobody = -1;

// The second condition keeps a car that is already dead from being destroyed again by later hits,
// however low its health falls.
static bool MustBeDestroyed(const CarContainer& car)
{
    return car.status->currentHealth <= 0.0f && !car.status->isDead;
}

// Throws std::bad_cast for an info that is not a CarInfo.
static bool IsPoliceCar(const CarContainer& car)
{
    return dynamic_cast<const CarInfo&>(*car.status->info).preferedBehaviourType == CarBehaviourType::PoliceCar;
}

// Hits

void SmartCarManager::Hit(const HitParams& hitParams)
{
    CarContainer* found = Find(hitParams.ownerId);
    if (!found)
        return;
    CarContainer& car = *found;
    // A collision strikes nobody in particular, so its damage goes to the car.
    const int struckSeat = hitParams.damageType != DamageType::Collision ? StruckSeat(car, hitParams) : Nobody;
    const bool isBullet = hitParams.damageType == DamageType::Bullet;
    if (isBullet)
        EmitEffect(struckSeat == Nobody ? "Hit/Sparks" : "Hit/Blood", hitParams);
    // Everyone aboard learns who attacked, even if the hit only touches the body of the car. This
    // comes before the damage, while the car is still in hand: DestroyCar may give it away below.
    for (const auto& person : car.status->npcStatus)
        if (person)
            person->AttackedByID(hitParams.otherId);
    // A hit harms either a person or the car, not both: 30 points that strike the driver leave
    // currentHealth as it was.
    if (struckSeat != Nobody)
        DamagePassenger(car, struckSeat, hitParams);
    else
        DamageCar(car, hitParams.damage);

    // Checked after a hit on a person too. That way a car which a crash left at zero health is
    // destroyed by the next hit, whoever or whatever it strikes.
    if (MustBeDestroyed(car))
        DestroyCar(car, hitParams.otherId);
    else
        deeds.VehicleWasHit(hitParams.otherId, hitParams.damage, hitParams.ownerId);
}

// Goes by the ID alone; the two positions play no part. An unknown ID counts as no target.
bool SmartCarManager::IsHitTargetLivelyAndNotDead(int targetID, const Vector3&, const Vector3&) const
{
    const CarContainer* car = Find(targetID);
    return car && !car->status->isDead;
}

void SmartCarManager::DamageCar(CarContainer& car, float damage)
{
    if (!car.status->info->invulnerable)
        car.status->currentHealth -= damage;
    // Runs for invulnerable cars as well, whose health stays unchanged.
    ShowDamage(car);
}

void SmartCarManager::EmitEffect(std::string_view type, const HitParams& hitParams)
{
    // hitEffect is a member used again for each hit, so both type and place must be set before it
    // is emitted. The direction is turned round to point back to where the hit came from.
    hitEffect.Set(type);
    hitEffect.Set(hitParams.hitPos, -hitParams.hitDir);
    vfxManager->EmitEffect(hitEffect);
}

// The people in it

// Only the one who is nearest can be struck, and nobody who is getting out.
int SmartCarManager::StruckSeat(const CarContainer& car, const HitParams& hitParams) const
{
    const auto& people = car.status->npcStatus;
    // Whoever is leaving can't be struck from the moment ejectProgress reaches 0, so during that
    // time hits go to the car.
    if (car.status->info->invulnerableNPC || car.ejectProgress >= 0.0f)
        return Nobody;
    int nearest = Nobody;
    float nearestDistance = std::numeric_limits<float>::max();
    for (int i = 0; i < car.crew.SeatCount(); ++i)
    {
        const TransportNPCPresenter* body = car.crew.At(i);
        // Seats without a body, without a record or with a dead person are passed over, so a
        // corpse does not shield the car or the living.
        if (!body || !people[i] || people[i]->isDead)
            continue;
        const float distance = Distance(body->GetSourcePosition(), hitParams.hitPos);
        if (distance < nearestDistance)
            nearest = i, nearestDistance = distance;
    }
    if (nearest == Nobody)
        return Nobody;
    const VehicleSit& seat = car.presenter->GetSeats()[nearest];
    Vector3 entryPoint;
    // The nearest person is a candidate only; the line of the hit must also meet the cylinder of
    // his seat. If it does not, the car takes the damage, even if someone farther away was in
    // line.
    const bool isStruck = ShootUtils::CheckBodyAtPositionHitted(
        hitParams.hitPos, hitParams.hitDir, *seat.damageCheckSitPosition, seat.damageCheckCylinderRadius,
        seat.damageCheckCylinderHeight, entryPoint);
    return isStruck ? nearest : Nobody;
}

// Needs a seat that StruckSeat returned, as the record is used without a check. With 50 health, a
// hit of 50 kills, because zero already counts as dead.
void SmartCarManager::DamagePassenger(CarContainer& car, int seat, const HitParams& hitParams)
{
    NPCStatus& person = *car.status->npcStatus[seat];
    person.lastHit.damageType = hitParams.damageType;
    person.currentHP -= hitParams.damage;
    if (person.currentHP <= 0.0f)
        KillPassenger(car, seat, hitParams.otherId);
}

void SmartCarManager::KillPassenger(CarContainer& car, int seat, int attackerID)
{
    NPCStatus& person = *car.status->npcStatus[seat];
    // Set before the reports and before DestroyCar can run, so that TellOfWreck leaves him out of
    // the people in the car.
    person.isDead = true;
    person.npcDieTime = Time::Now();
    deeds.PassengerWasKilled(attackerID);
    // The fact is only sent for attackers that deeds counts as his, while the tracking below
    // counts the death whoever caused it.
    if (deeds.IsHis(attackerID))
        factManager->SendEvent(KillPassengerContainer(person.npcID, IsPoliceCar(car)));
    gameplayTrackingManager->TrackEvent(TrackingId::NPCKilledInVehicle, 1);
    // Everybody falls out, the living too, so there is no seated body left to animate and the rest
    // is skipped.
    if (car.status->info->dropRagdollNPCIfDie)
        return ThrowOutCrew(car);
    TransportNPCPresenter& body = *car.crew.At(seat);
    body.ApplyDieTriggerOnAnimator();
    // Relies on the damage type that DamagePassenger stored just before. A null result leaves the
    // body's model as it is.
    if (const SceneObject* corpse = person.npcInfo->GetSpecialModel(person.lastHit.damageType))
        body.ChangePresenterModel(*corpse, person.FreezeAmount());
}

// Takes the seats and the car's record together, since AllFallOut needs both to turn the crew into
// people outside.
void SmartCarManager::ThrowOutCrew(CarContainer& car)
{
    car.crew.AllFallOut(*car.status, *npcManager, *poolManager);
}

// Crashes and explosions

// Only the player can destroy a car by driving into it. Others leave that to the next hit.
void SmartCarManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    CarContainer* car = Find(ownerID);
    if (!car)
        return;
    // Done first, while the car is surely still under this manager; DestroyCar below may give it
    // up.
    if (VehicleUtils::NeedDropToRagdoll(collision, *car->status->info, *car->presenter))
        ThrowOutCrew(*car);
    // Impulse divided by mass is the change of speed, so a heavy car suffers less from the same
    // blow: an impulse of 6000 costs a mass of 1500 four points and a mass of 3000 two.
    DamageCar(*car, collision.impulse.Length() / car->presenter->GetRigidBody().Mass());
    if (MustBeDestroyed(*car) && playerManager->IsCarIDPlayer(otherID))
        DestroyCar(*car, otherID);
}

// Unlike Hit and CollisionEnter, which ignore an unknown ID, this throws, so callers must be sure
// that the car is here.
void SmartCarManager::Explode(int id, int initiatorID, const Vector3&, const Vector3& explosionDirection, float damage,
                              DamageType, float force, ForceMode)
{
    CarContainer* car = Find(id);
    if (!car)
        throw std::runtime_error(fmt::format("Can not find traffic car for id '{}!", id));
    DamageCar(*car, damage);
    // Only a car that survives is pushed. After DestroyCar it is out of this manager's control and
    // must not be touched through this pointer.
    if (MustBeDestroyed(*car))
        DestroyCar(*car, initiatorID);
    else
        car->presenter->GetRigidBody().AddForce(explosionDirection * force, ForceMode::Impulse);
}

// The end

void SmartCarManager::TellOfWreck(const CarContainer& car) const
{
    VehicleDestroyedContainer fact(IsPoliceCar(car));
    // Counts the living at the moment of the call, so DestroyCar tells of the wreck before it
    // gives the car away.
    fact.peopleInCar = static_cast<int>(
        std::ranges::count_if(car.status->npcStatus, [](const auto& person) { return person && !person->isDead; }));
    factManager->SendEvent(fact);
}

// The order matters: what needs the car or its record comes first, and the handover comes last.
// The ID is copied at the start, as the later steps go by it.
void SmartCarManager::DestroyCar(CarContainer& car, int attackerID)
{
    const int id = car.status->vehicleID;
    deeds.VehicleWasDestroyed(attackerID, id, *car.status->info);
    if (deeds.IsHis(attackerID))
        TellOfWreck(car);
    VehicleBalloon::Burst(*car.status, *aerostatManager);
    statusEffectManager->RemoveAllTargetStatusEffects(id); // while the car can still be told
    // RemoveVehicleControl takes the car from this manager, and its result goes straight to the
    // manager of wrecks. Anything new that uses the car belongs above this line.
    destroyedVehiclesManager->DestroyVehicle(RemoveVehicleControl(id));
}
