#include "Mission/NPC/NPCWounds.h"

#include "Common/FactManager/IFactManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Common/Weapon/Projectile.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/Loot/LootInfo.h"
#include "Mission/NPC/NPCCast.h"
#include "Mission/NPC/NPCMinds.h"
#include "Mission/Pickups/IPickupManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerDeeds.h"
#include "Mission/Police/IPoliceManager.h"

#include <algorithm>
#include <utility>

namespace
{
constexpr float CryChance = 0.1f;
constexpr float FrozenNpcDieThreshold = 0.2f; // of being frozen
constexpr float MinMassForParticleOnCollision = 500.0f;
constexpr float LootRadius = 0.45f; // metres
constexpr float LootAngle = 100.0f; // degrees from one thing to the next
constexpr ForceCheckParametrs npcForceCheckParametrs{.BigMassForceMultipler = 4.0f,
                                                     .MinVelocityMagForBigMassMultipler = 0.2f};

struct HitLook
{
    DamageType damageType;
    std::string_view effect;
    std::string_view sound;
};
constexpr HitLook HitLooks[] = {{DamageType::Blunt, "Hit/Blood", "Hit/Melee/Body"},
                                {DamageType::Slice, "Hit/Blood", ""},
                                {DamageType::Bullet, "Hit/Blood", "Hit/Bullet/Body"},
                                {DamageType::Dance, "Hit/Dance", ""}};

constexpr std::pair<FractionType, TrackingId> KilledOfFraction[] = {
    {FractionType::Army, TrackingId::ArmyNPCKilled},
    {FractionType::Police, TrackingId::PoliceNPCKilled},
    {FractionType::Civilian, TrackingId::CivilianNPCKilled},
    {FractionType::Gangster, TrackingId::GangsterNPCKilled}};
}

NPCWounds::NPCWounds(NPCCast& newCast, NPCMinds& newMinds, const PlayerDeeds& newDeeds)
    : cast(newCast), minds(newMinds), deeds(newDeeds)
{
}

// Hits

void NPCWounds::Hit(NPCContainer& container, const HitParams& hitParams)
{
    LastHit& lastHit = container.status->lastHit;
    CryOut(container);
    lastHit.SetHit(hitParams.damage, static_cast<float>(Time::Now()), hitParams.hitPos, hitParams.hitDir,
                   hitParams.damageType);
    HitNPCContainer fact = TakeDamage(container, hitParams);
    if (container.currentState == NPCState::SitsInCar)
        minds.AbortPutInCar(container);

    if (fact.npcWasDie)
    {
        // Whom the player has thrown against the ground or a wall he has killed.
        const bool wasThrown = hitParams.damageType == DamageType::Collision &&
                               container.status->LastAttackerID() == playerManager->GetPlayerID();
        fact.isPlayerKill |=
            wasThrown || statusEffectManager->IsThisStatusActive(hitParams.otherId, StatusEffectType::Telekinetic) ||
            statusEffectManager->IsThisStatusActive(hitParams.ownerId, StatusEffectType::Telekinetic);
        if (container.status->FreezeAmount() > FrozenNpcDieThreshold)
            lastHit.damageType = DamageType::Ice;
        Die(container);
    }
    else
        LoseBalance(container, hitParams.equilibriumDamage);

    if (!container.isRemoved && hitParams.damageType == DamageType::Blunt && container.presenter->IsRagdoll())
        cast.FlyFromLastHit(container);
    EmitHitParticle(hitParams);
    deeds.NpcWasHit(*container.status, Criminal::RangeHitNPC, hitParams.damage, fact);
    factManager->SendEvent(fact);
}

void NPCWounds::CryOut(const NPCContainer& container)
{
    const std::string& sound = container.Info().vocalizeHit;
    if (!container.status->isDead && !sound.empty() && Random::Value() <= CryChance)
        soundManager->Play(sound, container.presenter->GetTransform(), 1.0f);
}

// The answer says whether this was the last hit; nobody is dead before Die.
HitNPCContainer NPCWounds::TakeDamage(NPCContainer& container, const HitParams& hitParams)
{
    NPCStatus& status = *container.status;
    status.AttackedByID(hitParams.otherId);
    status.currentHP -= hitParams.damage;
    HitNPCContainer fact(hitParams.ownerId, hitParams.otherId, status.currentHP, container.Info().maxHealth,
                         container.Info().fraction, container.presenter->GetSourcePosition(),
                         hitParams.otherId == playerManager->GetPlayerID());
    fact.damageType = hitParams.damageType;
    fact.npcWasDie = status.currentHP <= 0.0f && !status.isDead;
    return fact;
}

// Whoever has no balance left falls, but not before a blow lands.
void NPCWounds::LoseBalance(NPCContainer& container, float equilibriumDamage, bool hasLanded)
{
    float& points = container.status->currentEqulibriumPoints;
    points -= equilibriumDamage * (1.0f - container.Info().equilibriumResistance);
    if (!hasLanded || equilibriumDamage <= 0.0f || points > 0.0f || container.currentState == NPCState::SitsInCar ||
        container.currentState == NPCState::Ragdoll)
        return;
    container.presenter->GetModelHelper()->SaveBonesCache();
    cast.ChangeState(container, NPCState::Ragdoll);
}

void NPCWounds::RecoverBalance()
{
    for (NPCContainer& container : cast.All())
    {
        float& points = container.status->currentEqulibriumPoints;
        points = std::clamp(points + container.Info().EquilibriumRegeneration(), 0.0f, container.Info().maxEquilibrium);
    }
}

void NPCWounds::HitMelee(NPCContainer& container, const HitParams& hitParams)
{
    // He falls away from it, but who burns or is frozen still dies of that. Doesn't count as having been hit.
    LastHit& lastHit = container.status->lastHit;
    const DamageType earlierType = std::exchange(lastHit, {}).damageType;
    lastHit.time = static_cast<float>(Time::Now());
    lastHit.damageType = earlierType;
    lastHit.hitPosition = hitParams.hitPos;
    lastHit.hitDirection = hitParams.hitDir;

    const bool wasLying = container.currentState == NPCState::Ragdoll;
    if (wasLying)
        container.ragdollController->SetStandUpState(false);
    else
        EmitMeleeHitParticle(container, hitParams);

    HitNPCContainer fact = TakeDamage(container, hitParams);
    if (fact.npcWasDie)
        Die(container);
    else if (!wasLying)
    {
        if (hitParams.damage != 0.0f)
            container.controller.MeleeHitted();
        LoseBalance(container, hitParams.equilibriumDamage, hitParams.damage != 0.0f);
    }
    lastHit.damageType = hitParams.damageType;
    deeds.NpcWasHit(*container.status, Criminal::MeleeHitNPC, hitParams.damage, fact);
    factManager->SendEvent(fact);
}

void NPCWounds::EmitHitParticle(const HitParams& hitParams)
{
    const auto look = std::ranges::find(HitLooks, hitParams.damageType, &HitLook::damageType);
    if (look == std::end(HitLooks))
        return;
    EmitEffect(look->effect, hitParams.hitPos, -hitParams.hitDir);
    soundManager->Play(look->sound, hitParams.hitPos, 1.0f);
}

void NPCWounds::EmitMeleeHitParticle(const NPCContainer& container, const HitParams& hitParams)
{
    const bool isBlunt = hitParams.damageType == DamageType::Blunt;
    if (hitParams.damage <= 0.0f || (!isBlunt && hitParams.damageType != DamageType::Slice))
        return;
    EmitEffect("Hit/Blood", hitParams.hitPos, -container.presenter->GetModel()->Forward());
    if (isBlunt)
        soundManager->Play("Hit/Melee/Body", hitParams.hitPos, 1.0f);
}

void NPCWounds::EmitEffect(std::string_view type, const Vector3& position, const Vector3& direction)
{
    hitEffectParameters.Set(type);
    hitEffectParameters.Set(position, direction);
    vfxManager->EmitEffect(hitEffectParameters);
}

// Falls

bool NPCWounds::KnockDown(NPCContainer& container)
{
    if (container.currentState != NPCState::Ragdoll)
        container.presenter->GetModelHelper()->SaveBonesCache();
    if (ShatterFrozen(container))
        return false;
    cast.ChangeState(container, NPCState::Ragdoll);
    container.ragdollController->SetStandUpState(false);
    return true;
}

bool NPCWounds::KeepDown(NPCContainer& container)
{
    if (container.currentState != NPCState::Ragdoll)
        return KnockDown(container);
    container.ragdollController->SetStandUpState(false);
    return true;
}

bool NPCWounds::ShatterFrozen(NPCContainer& container)
{
    if (container.status->FreezeAmount() <= FrozenNpcDieThreshold)
        return false;
    Hit(container, {.ownerId = container.ID(),
                    .otherId = playerManager->GetPlayerID(),
                    .damage = container.Info().maxHealth,
                    .damageType = DamageType::Ice,
                    .hitPos = container.presenter->GetRootGameObject().Position(),
                    .hitDir = Vector3::Up});
    return true;
}

void NPCWounds::Collide(NPCContainer& container, int otherID, const Collision& collision)
{
    if (collision.collider->Object().Get<Projectile>())
        return; // what was shot tells of its hit itself
    const int ownerID = container.ID();
    const bool isLying = container.currentState == NPCState::Ragdoll;
    float strength = 0.0f;
    if (isLying && otherID == playerManager->GetPlayerID())
        return; // he is run over on foot: each limb that touches him would be a blow
    if ((isLying && !container.status->isDead && container.ragdollController->GetStandUpState()) ||
        !ModelUtils::IsEnoughForceForRagdoll(collision, container.presenter->GetTransform().Forward(),
                                             npcForceCheckParametrs, strength))
        return;
    if (container.currentState == NPCState::Waiting && collision.body)
        collision.body->ForgetHits(); // he was as hard as a wall

    if (isLying && otherID != ownerID && collision.body)
        container.ragdollController->SetStandUpState(false);
    else if (container.currentState != NPCState::Aerostat)
    {
        if (!KnockDown(container))
            return;
        if (playerManager->IsCarIDPlayer(otherID))
            deeds.Commit(Criminal::KnockNPCOnCar, *container.status);
        gameplayTrackingManager->TrackEvent(TrackingId::KnockNPC, 1);
    }

    const Vector3 point = collision.contacts.front().point;
    const Vector3 forward = container.presenter->GetModel()->Forward();
    Hit(container, {.ownerId = ownerID,
                    .otherId = otherID,
                    .damage = strength,
                    .damageType = DamageType::Collision,
                    .hitPos = point,
                    .hitDir = collision.relativeVelocity.Normalised()});
    if (collision.body && collision.body->Mass() >= MinMassForParticleOnCollision)
    {
        EmitEffect("Hit/Blood", point, -forward);
        soundManager->Play("Hit/BodyToBody", point, 1.0f);
    }
}

// Death

void NPCWounds::Die(NPCContainer& container)
{
    NPCStatus& status = *container.status;
    container.controller.currentMapIcon = MapIconType::None;
    status.isDead = true;
    status.npcDieTime = Time::Now();
    gameplayTrackingManager->TrackEvent(TrackingId::NPCKilled, 1);
    for (const auto& [fraction, counter] : KilledOfFraction)
        if (fraction == container.Info().fraction)
            gameplayTrackingManager->TrackEvent(counter, 1);
    DropPickupOnDie(container);

    if (container.currentState != NPCState::Ragdoll)
    {
        container.presenter->GetModelHelper()->SaveBonesCache();
        cast.ChangeState(container, NPCState::Ragdoll);
    }
    cast.BecomeCorpse(container);
    factManager->SendEvent(DeadNPCContainer(container.ID()));
}

// All around, so that each thing is seen.
void NPCWounds::DropPickupOnDie(const NPCContainer& container)
{
    if (!container.Info().lootInfo)
        return;
    const Vector3 centre = container.presenter->GetSourcePosition();
    Vector3 offset = Vector3::Forward * LootRadius;
    for (const Drop& drop : container.Info().lootInfo->GetDropLoot())
        for (int i = 0; i < drop.count; ++i)
        {
            pickupManager->CreatePickupNonConsumable(drop.lootType, drop.amount,
                                                     pickupManager->FindDropPlace(centre, offset),
                                                     container.presenter->GetSourceRotation(), true);
            offset = Quaternion::Euler(0.0f, LootAngle, 0.0f) * offset;
        }
}
