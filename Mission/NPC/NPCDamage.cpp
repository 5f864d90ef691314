// How characters of NPCManager are hit, fall, get up and die.
#include "Common/FactManager/IFactManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Common/Weapon/Projectile.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/Loot/LootInfo.h"
#include "Mission/NPC/DummyNPCPresenter.h"
#include "Mission/NPC/NPCManager.h"
#include "Mission/NPC/RagdollNPCPresenter.h"
#include "Mission/NPC/SmartNPCPresenter.h"
#include "Mission/Pickups/IPickupManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"

#include <algorithm>
#include <stdexcept>

namespace
{
constexpr float hitVocalizeChance = 0.1f;
// KickRagdoll compares the age of the last hit with this: a blow struck at 10.0 still pushes at
// 10.9, but no longer at 11.0.
constexpr double NPCLastHitLiveTime = 1.0;    // seconds
constexpr float NPCRagdollKickForce = 250.0f; // newton seconds
// Both users compare strictly, so somebody frozen to exactly 0.2 neither shatters in ShatterFrozen
// nor has the death turned into one by Ice in Hit.
constexpr float FrozenNpcDieThreshold = 0.2f; // of being frozen
constexpr float MinMassForParticleOnCollision = 500.0f;
constexpr float LootRadius = 0.45f; // metres
// Not a divisor of 360, so a second round doesn't cover the first: things lie at 0, 100, 200, 300,
// then 40 degrees. The nineteenth is the first to come back to an angle already used.
constexpr float LootAngle = 100.0f; // degrees from one thing to the next
constexpr ForceCheckParametrs npcForceCheckParametrs{.BigMassForceMultipler = 4.0f,
                                                     .MinVelocityMagForBigMassMultipler = 0.2f};

struct HitLook
{
    DamageType damageType;
    std::string_view effect;
    std::string_view sound;
};
// EmitHitParticle shows nothing for a type that isn't listed. Collision is left out, and
// CollisionEnter brings its own blood for heavy bodies.
constexpr HitLook HitLooks[] = {{DamageType::Blunt, "Hit/Blood", "Hit/Melee/Body"},
                                {DamageType::Slice, "Hit/Blood", ""},
                                {DamageType::Bullet, "Hit/Blood", "Hit/Bullet/Body"},
                                {DamageType::Dance, "Hit/Dance", ""}};

// A fraction that has no row here still counts towards NPCKilled, just not towards a counter of
// its own.
constexpr std::pair<FractionType, TrackingId> KilledOfFraction[] = {
    {FractionType::Army, TrackingId::ArmyNPCKilled},
    {FractionType::Police, TrackingId::PoliceNPCKilled},
    {FractionType::Civilian, TrackingId::CivilianNPCKilled},
    {FractionType::Gangster, TrackingId::GangsterNPCKilled}};

bool IsRagdoll(const NPCContainer& container)
{
    return container.currentState == NPCState::Ragdoll || container.currentState == NPCState::Aerostat;
}
}

// Hits

void NPCManager::Hit(const HitParams& hitParams)
{
    NPCContainer* found = Find(hitParams.ownerId);
    if (!found)
        return;
    NPCContainer& container = *found;
    LastHit& lastHit = container.status->lastHit;
    // Has to come before the damage is dealt: CryOut is silent for the dead, and NPCDie below may
    // set isDead.
    CryOut(container);
    // Recorded before anything reacts to the blow, because KickRagdoll takes its time, point and
    // direction from lastHit and not from hitParams.
    lastHit.SetHit(hitParams.damage, static_cast<float>(Time::Now()), hitParams.hitPos, hitParams.hitDir,
                   hitParams.damageType);
    HitNPCContainer fact = TakeDamage(container, hitParams);
    // Getting into the car is broken off first, so that the death or fall below starts from the
    // Smart state which AbortPutInCar asks for.
    if (container.currentState == NPCState::SitsInCar)
        AbortPutInCar(container);

    if (fact.npcWasDie)
    {
        // The kill also counts as the player's if the one who hit or the victim is under
        // Telekinetic. The |= can add this to what the fact says already, but can't take it away.
        fact.isPlayerKill |=
            statusEffectManager->IsThisStatusActive(hitParams.otherId, StatusEffectType::Telekinetic) ||
            statusEffectManager->IsThisStatusActive(hitParams.ownerId, StatusEffectType::Telekinetic);
        // Has to be set before NPCDie, which picks the ragdoll of the corpse.
        if (container.status->FreezeAmount() > FrozenNpcDieThreshold)
            lastHit.damageType = DamageType::Ice;
        NPCDie(container);
    }
    else
        LoseBalance(container, hitParams.equilibriumDamage);

    // Asked only after death and fall are dealt with, so a body that this very blow turned into a
    // ragdoll is pushed as well. NPCDie may have changed much by now, hence the look at isRemoved.
    if (!container.isRemoved && hitParams.damageType == DamageType::Blunt && IsRagdoll(container))
        KickRagdoll(container);
    EmitHitParticle(hitParams);
    deeds.NpcWasHit(*container.status, Criminal::RangeHitNPC, hitParams.damage, fact);
    // Sent last, when isPlayerKill is settled. For a deadly blow NPCDie has already sent its
    // DeadNPCContainer, so listeners must not count on the hit being told first.
    factManager->SendEvent(fact);
}

void NPCManager::CryOut(const NPCContainer& container)
{
    // Most hits pass in silence: about one in ten is heard. The dead and those without a sound are
    // sorted out before a random number is drawn.
    const std::string& sound = container.Info().vocalizeHit;
    if (!container.status->isDead && !sound.empty() && Random::Value() <= hitVocalizeChance)
        soundManager->Play(sound, container.presenter->GetTransform(), 1.0f);
}

// The answer says whether this was the last hit; nobody is dead before NPCDie.
HitNPCContainer NPCManager::TakeDamage(NPCContainer& container, const HitParams& hitParams)
{
    NPCStatus& status = *container.status;
    status.AttackedByID(hitParams.otherId);
    // Not held at zero: 10 points less a damage of 30 leave -20, and that is what the fact
    // reports.
    status.currentHP -= hitParams.damage;
    HitNPCContainer fact(hitParams.ownerId, hitParams.otherId, status.currentHP, container.Info().maxHealth,
                         container.Info().fraction, container.presenter->GetSourcePosition(),
                         hitParams.otherId == playerManager->GetPlayerID());
    fact.damageType = hitParams.damageType;
    // True for one blow only, as long as NPCDie follows and sets isDead. Later hits on the corpse
    // still lower currentHP but don't kill again, which keeps Hit and HitMelee from counting a
    // death twice.
    fact.npcWasDie = status.currentHP <= 0.0f && !status.isDead;
    return fact;
}

// Whoever has no balance left falls.
void NPCManager::LoseBalance(NPCContainer& container, float equilibriumDamage)
{
    float& points = container.status->currentEqulibriumPoints;
    // With a resistance of 0.1 a blow of 50 takes 45 points: 100 become 55, then 10, and the third
    // blow leads to -35 and a fall.
    points -= equilibriumDamage * (1.0f - container.Info().equilibriumResistance);
    // The points are already taken when this returns, so blows also cost those who lie, and
    // IsRagdollControllerCanStandUp keeps them down until the balance is full again. A blow of
    // zero fells nobody, even one whose points are used up.
    if (equilibriumDamage <= 0.0f || points > 0.0f || container.currentState == NPCState::SitsInCar ||
        container.currentState == NPCState::Ragdoll)
        return;
    // The pose has to be saved before the change, while the bones are still as the person stood.
    // KnockDown and NPCDie keep the same order.
    container.presenter->GetModelHelper()->SaveBonesCache();
    ChangeNPCState(container, NPCState::Ragdoll);
}

// A blow by hand goes through the same TakeDamage and NPCDie as Hit, but there is no cry, no push
// to the ragdoll and no breaking off of a way into a car.
void NPCManager::HitMelee(const HitParams& hitParams)
{
    NPCContainer* found = Find(hitParams.ownerId);
    if (!found)
        return;
    NPCContainer& container = *found;
    // Remembered now, because NPCDie and LoseBalance may make a ragdoll of somebody who stood when
    // the blow came.
    const bool wasLying = container.currentState == NPCState::Ragdoll;
    if (wasLying)
        container.ragdollController->SetStandUpState(false);
    else
        EmitMeleeHitParticle(container, hitParams);

    HitNPCContainer fact = TakeDamage(container, hitParams);
    if (fact.npcWasDie)
        NPCDie(container);
    else if (!wasLying)
    {
        // A shove without damage skips this reaction but still goes on to LoseBalance, so it can
        // fell somebody.
        if (hitParams.damage != 0.0f)
            container.controller.MeleeHitted();
        LoseBalance(container, hitParams.equilibriumDamage);
    }
    // Comes before lastHit is wiped below, so the status passed on still holds the hit before this
    // one.
    deeds.NpcWasHit(*container.status, Criminal::MeleeHitNPC, hitParams.damage, fact);

    // Doesn't count as having been hit.
    LastHit& lastHit = container.status->lastHit = {};
    // Filled field by field and not through SetHit, so the damage isn't noted. ChangeReaction
    // later asks IsHit of this record to decide whether a civilian runs away.
    lastHit.time = static_cast<float>(Time::Now());
    lastHit.damageType = hitParams.damageType;
    lastHit.hitPosition = hitParams.hitPos;
    lastHit.hitDirection = hitParams.hitDir;
    factManager->SendEvent(fact);
}

// The two vectors play no part. Somebody lying or frozen still counts as long as isDead isn't set,
// and an unknown id gives false.
bool NPCManager::IsHitTargetLivelyAndNotDead(int targetID, const Vector3&, const Vector3&) const
{
    const NPCContainer* container = Find(targetID);
    return container && !container->status->isDead;
}

void NPCManager::EmitHitParticle(const HitParams& hitParams)
{
    const auto look = std::ranges::find(HitLooks, hitParams.damageType, &HitLook::damageType);
    if (look == std::end(HitLooks))
        return;
    // The effect flies back to where the blow came from: a hit along (0, 0, 1) sprays along (0, 0,
    // -1).
    EmitEffect(look->effect, hitParams.hitPos, -hitParams.hitDir);
    soundManager->Play(look->sound, hitParams.hitPos, 1.0f);
}

void NPCManager::EmitMeleeHitParticle(const NPCContainer& container, const HitParams& hitParams)
{
    const bool isBlunt = hitParams.damageType == DamageType::Blunt;
    if (hitParams.damage <= 0.0f || (!isBlunt && hitParams.damageType != DamageType::Slice))
        return;
    // Unlike in EmitHitParticle, the direction comes from the way the model faces and not from the
    // blow.
    EmitEffect("Hit/Blood", hitParams.hitPos, -container.presenter->GetModel()->Forward());
    if (isBlunt)
        soundManager->Play("Hit/Melee/Body", hitParams.hitPos, 1.0f);
}

void NPCManager::EmitEffect(std::string_view type, const Vector3& position, const Vector3& direction)
{
    // One set of parameters serves all effects, so type, position and direction must all be
    // written anew before EmitEffect, or those of an earlier hit would go out.
    hitEffectParameters.Set(type);
    hitEffectParameters.Set(position, direction);
    vfxManager->EmitEffect(hitEffectParameters);
}

// Falls

bool NPCManager::KnockDown(NPCContainer& container)
{
    // Somebody who already lies is left out, as this would overwrite the standing pose with the
    // lying one.
    if (container.currentState != NPCState::Ragdoll)
        container.presenter->GetModelHelper()->SaveBonesCache();
    // False tells the caller that the person broke instead of falling. The deadly Hit has been
    // dealt by then, so callers stop and add neither force nor damage.
    if (ShatterFrozen(container))
        return false;
    ChangeNPCState(container, NPCState::Ragdoll);
    // Only after the change: the methods here use ragdollController just when the state is
    // Ragdoll.
    container.ragdollController->SetStandUpState(false);
    return true;
}

// Milder than KnockDown for those who lie already: they aren't tested for frost and their state
// isn't set again.
bool NPCManager::KeepDown(NPCContainer& container)
{
    if (container.currentState != NPCState::Ragdoll)
        return KnockDown(container);
    container.ragdollController->SetStandUpState(false);
    return true;
}

bool NPCManager::ShatterFrozen(NPCContainer& container)
{
    if (container.status->FreezeAmount() <= FrozenNpcDieThreshold)
        return false;
    // Full maxHealth as damage kills whoever has no more than that: 60 of 100 points become -40.
    // The player is named as the one who hit, whoever caused the fall. Hit and NPCDie don't call
    // KnockDown, so this can't run in a circle.
    Hit({.ownerId = container.ID(),
         .otherId = playerManager->GetPlayerID(),
         .damage = container.Info().maxHealth,
         .damageType = DamageType::Ice,
         .hitPos = container.presenter->GetRootGameObject().Position(),
         .hitDir = Vector3::Up});
    return true;
}

void NPCManager::Explode(int id, int initiatorID, const Vector3&, const Vector3& explosionDirection, float damage,
                         DamageType damageType, float force, ForceMode applyForceMode)
{
    // Knocked down before the damage, so that there is a ragdoll for the blast to throw. Whoever
    // shatters in KnockDown gets no damage from the explosion itself.
    NPCContainer* container = Find(id);
    if (!container || !KnockDown(*container))
        return;
    Hit({.ownerId = id,
         .otherId = initiatorID,
         .damage = damage,
         .damageType = damageType,
         .hitPos = container->presenter->GetSourcePosition(),
         .hitDir = explosionDirection});
    if (container->isRemoved || container->currentState != NPCState::Ragdoll)
        return;
    // Fetched after Hit, because NPCDie may have changed the model and its bodies with it. The
    // force is shared out: 600 over 12 bodies gives 50 to each. With no bodies the loop doesn't
    // run, so nothing is divided by zero.
    const std::vector<Rigidbody*>& bodies = container->presenter->GetModelHelper()->Rigidbodies();
    for (Rigidbody* body : bodies)
        body->AddForce(explosionDirection * (force / static_cast<float>(bodies.size())), applyForceMode);
}

void NPCManager::Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir)
{
    NPCContainer* container = Find(id);
    if (!container || !KnockDown(*container))
        return;
    Hit(KickHit(id, playerManager->GetPlayerID(), damage, kickPos, kickDir));
    // The kick counts in the statistics even when the hit has removed the person, but not when
    // KnockDown shattered them, since that returned above.
    if (!container->isRemoved)
        ModelUtils::PushBodies(container->presenter->GetModelHelper()->Rigidbodies(), kickDir * force);
    gameStatisticsManager->SendEvent(GameStatisticsType::KickNPC, 1);
}

void NPCManager::DropNPCToRagdoll(int id, const Vector3& kickForce)
{
    NPCContainer* container = Find(id);
    // The order of the tests matters: KeepDown has done its work before the force is looked at, so
    // a zero force still drops the person and only skips the push.
    if (!container || !KeepDown(*container) || kickForce.IsZero())
        return;
    // Each body gets the whole impulse and not a share as in Explode, so the total grows with the
    // number of bodies.
    for (Rigidbody* body : container->presenter->GetModelHelper()->Rigidbodies())
        body->AddForce(kickForce, ForceMode::Impulse);
}

void NPCManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    NPCContainer* found = Find(ownerID);
    if (!found || collision.collider->Object().Get<Projectile>())
        return; // what was shot tells of its hit itself
    NPCContainer& container = *found;
    const bool isLying = container.currentState == NPCState::Ragdoll;
    float strength = 0.0f;
    // A living ragdoll that has its stand-up state set isn't disturbed by collisions. For all
    // others IsEnoughForceForRagdoll judges the impact and fills in strength, which becomes the
    // damage below.
    if ((isLying && !container.status->isDead && container.ragdollController->GetStandUpState()) ||
        !ModelUtils::IsEnoughForceForRagdoll(collision, container.presenter->GetTransform().Forward(),
                                             npcForceCheckParametrs, strength))
        return;
    if (container.currentState == NPCState::Waiting && collision.body)
        collision.body->SetVelocity(collision.relativeVelocity); // as before it met somebody who cannot give way

    // Whoever lies and is struck by something else that moves is just kept down, without being
    // counted as knocked over again. An Aerostat skips both branches and only takes the damage.
    if (isLying && otherID != ownerID && collision.body)
        container.ragdollController->SetStandUpState(false);
    else if (container.currentState != NPCState::Aerostat)
    {
        // ShatterFrozen has already dealt the deadly hit, so the collision must not add a second
        // one.
        if (!KnockDown(container))
            return;
        if (playerManager->IsCarIDPlayer(otherID))
            deeds.Commit(Criminal::KnockNPCOnCar, ownerID);
        gameplayTrackingManager->TrackEvent(TrackingId::KnockNPC, 1);
    }

    // Needs at least one contact. Point and forward are read before Hit, which may kill and so
    // exchange the model that they come from.
    const Vector3 point = collision.contacts.front().point;
    const Vector3 forward = container.presenter->GetModel()->Forward();
    Hit({.ownerId = ownerID,
         .otherId = otherID,
         .damage = strength,
         .damageType = DamageType::Collision,
         .hitPos = point,
         .hitDir = collision.relativeVelocity.Normalised()});
    // Hit shows nothing for Collision, so the blood is added here, but only for bodies of 500 or
    // more.
    if (collision.body && collision.body->Mass() >= MinMassForParticleOnCollision)
    {
        EmitEffect("Hit/Blood", point, -forward);
        soundManager->Play("Hit/BodyToBody", point, 1.0f);
    }
}

void NPCManager::KickRagdoll(NPCContainer& container)
{
    const LastHit& hit = container.status->lastHit;
    const std::vector<Rigidbody*>& bodies = container.presenter->GetModelHelper()->Rigidbodies();
    if (Time::Now() - hit.time >= NPCLastHitLiveTime || bodies.empty())
        return;
    // Normalised, so the push is 250 however long the direction of the blow was.
    ModelUtils::KickBody(bodies, hit.hitPosition, hit.hitDirection.Normalised() * NPCRagdollKickForce);
    // A push restarts the time of death of a corpse, as Grab does.
    if (container.status->isDead)
        container.status->npcDieTime = Time::Now();
}

// Getting up

bool NPCManager::IsRagdollControllerCanStandUp(const NPCRagdollController& ragdollController) const
{
    const NPCContainer& container = HolderOf(ragdollController);
    // The balance has to be full, not merely above zero. At the default rate of 15 points a
    // second, somebody at -35 would need 9 seconds to reach 100.
    return !container.status->isDead && container.status->currentEqulibriumPoints >= container.Info().maxEquilibrium;
}

void NPCManager::RagdollControllerStandUp(NPCRagdollController& ragdollController)
{
    // Leads to Smart whatever the state before the fall was, so one who was Waiting doesn't go
    // back to that.
    ChangeNPCState(HolderOf(ragdollController), NPCState::Smart);
}

void NPCManager::RagdollControllerFailedWakeupAttempt(NPCRagdollController& ragdollController)
{
    // A death without a blow: no HitNPCContainer is sent and health may still be above zero.
    NPCDie(HolderOf(ragdollController));
}

NPCContainer& NPCManager::HolderOf(const NPCRagdollController& ragdollController) const
{
    // Compares addresses, since the controller is the only thing its callbacks hand over. Looks
    // through everybody, and throws if the controller belongs to nobody in the list.
    for (const auto& container : containers)
        if (container->ragdollController.get() == &ragdollController)
            return *container;
    throw std::runtime_error("Not found NPC container associated with ragdoll controller.");
}

// Death

void NPCManager::NPCDie(NPCContainer& container)
{
    // Doesn't ask whether the person is dead already: a second call would count the kill and drop
    // the loot once more.
    NPCStatus& status = *container.status;
    container.controller.currentMapIcon = MapIconType::None;
    status.isDead = true;
    status.npcDieTime = Time::Now();
    gameplayTrackingManager->TrackEvent(TrackingId::NPCKilled, 1);
    for (const auto& [fraction, counter] : KilledOfFraction)
        if (fraction == container.Info().fraction)
            gameplayTrackingManager->TrackEvent(counter, 1);
    // Done while the presenter is still the one the person died with, before the model or the
    // state changes below.
    DropPickupOnDie(container);

    if (container.currentState == NPCState::Ragdoll)
    {
        container.ragdollController->SetStandUpState(false);
        RemoveUnconscious(container);
        const SceneObject* corpse = container.GetRequiredRagdoll();
        // A ragdoll that already stems from the right template stays as it is. Otherwise the model
        // is exchanged and the frost handed on to the new one.
        if (poolManager->TemplateOf(container.presenter->GetModel()) != corpse)
            container.presenter->ChangePresenterModel(*corpse, status.FreezeAmount());
    }
    else
    {
        container.presenter->GetModelHelper()->SaveBonesCache();
        ChangeNPCState(container, NPCState::Ragdoll);
    }
    paths.Forget(container.ID());
    // Told at the very end, when the corpse has its state and the path is forgotten.
    factManager->SendEvent(DeadNPCContainer(container.ID()));
}

// All around, so that each thing is seen.
void NPCManager::DropPickupOnDie(const NPCContainer& container)
{
    if (!container.Info().lootInfo)
        return;
    const Vector3 centre = container.presenter->GetSourcePosition();
    // Kept outside both loops, so the circle goes on from one kind of loot to the next instead of
    // starting again at the same spot.
    Vector3 offset = Vector3::Forward * LootRadius;
    for (const Drop& drop : container.Info().lootInfo->GetDropLoot())
        for (int i = 0; i < drop.count; ++i)
        {
            pickupManager->CreatePickupNonConsumable(drop.lootType, drop.amount, pickupManager->FindDropPlace(centre, offset),
                                                     container.presenter->GetSourceRotation(), true);
            offset = Quaternion::Euler(0.0f, LootAngle, 0.0f) * offset;
        }
}
