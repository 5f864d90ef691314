#include "Mission/Explosion/ExplosionManager.h"

#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

static const ComponentClass<ExplosionManager> componentClass{"ExplosionManager", Singleton};

namespace
{
constexpr std::string_view IgnoreForceTag = "IgnoreExplosionForce";
constexpr float AdditionalRangeCoefForBf = 1.5f; // it is heard so much farther than felt
}

struct ExplosionManager::Blast
{
    static constexpr int MaxColliders = 300;
    std::array<Collider*, MaxColliders> hittedColliders;
    std::array<Ref<Collider>, MaxColliders> targets; // the same, but for what the blast has destroyed meanwhile
    std::vector<int> hittedIds;
};

ExplosionManager::ExplosionManager() = default;
ExplosionManager::~ExplosionManager() = default;

void ExplosionManager::Describe(Fields& fields)
{
    fields("explosionParametrs", explosionParametrs)("explosionLayerMask", explosionLayerMask);
    fields("checkHidingLayerMask", checkHidingLayerMask);
}

const ExplosionParametrs& ExplosionManager::ParametrsOf(ExplosionType type) const
{
    const auto found = std::ranges::find(explosionParametrs, type, &ExplosionParametrs::type);
    if (found == explosionParametrs.end())
        throw std::runtime_error(fmt::format("Not found explosion parametrs for type '{}'.", ::ToText(type)));
    return *found;
}

void ExplosionManager::InitExplosion(int initiatorID, ExplosionType explosionType, const Vector3& point,
                                     std::span<Collider* const> ignoredColliders)
{
    const ExplosionParametrs& parametrs = ParametrsOf(explosionType);
    const Vector3 centre = point; // what the caller passed may be gone after the blast
    if (parametrs.range > 0.0f)
        Reach(parametrs, initiatorID, centre, ignoredColliders);

    vfxParametrs.Set(parametrs.effectType);
    vfxParametrs.Set(centre, parametrs.range);
    vfxManager->EmitEffect(vfxParametrs);
    soundManager->Play(parametrs.soundType, centre, 1.0f);
    battlefieldManager->RegisterSource(initiatorID, BfSourceType::Explosion, centre,
                                       parametrs.range * AdditionalRangeCoefForBf);
}

void ExplosionManager::Reach(const ExplosionParametrs& parametrs, int initiatorID, const Vector3& centre,
                             std::span<Collider* const> ignoredColliders)
{
    struct Nesting
    {
        explicit Nesting(int& depth) : depth(depth) { ++depth; }
        ~Nesting() { --depth; }
        int& depth;
    };
    const Nesting nesting(blastsUnderWay);
    if (blastsUnderWay > static_cast<int>(blasts.size()))
        blasts.push_back(std::make_unique<Blast>());
    Blast& blast = *blasts[blastsUnderWay - 1];
    blast.hittedIds.clear();

    const bool isPlayers = initiatorID == playerManager->GetPlayerID();
    const float damageFactor = isPlayers ? 1.0f + statsManager->GetStatValue(StatTypes::HeavyDamage) : 1.0f;
    const int count = Physics::Overlap(QueryShape::Sphere(centre, parametrs.range), blast.hittedColliders,
                                       explosionLayerMask, Triggers::Ignored);
    std::copy_n(blast.hittedColliders.begin(), count, blast.targets.begin());

    const auto isIgnored = [&](const Collider& target)
    {
        return std::ranges::any_of(ignoredColliders,
                                   [&](const Collider* other) { return other && &other->Object() == &target.Object(); });
    };
    for (int i = 0; i < count; ++i)
        if (Collider* target = blast.targets[i].Get(); target && target->IsActiveAndEnabled() && !isIgnored(*target))
            Strike(*target, parametrs, initiatorID, centre, damageFactor, blast);
}

void ExplosionManager::Strike(Collider& target, const ExplosionParametrs& parametrs, int initiatorID,
                              const Vector3& centre, float damageFactor, Blast& blast)
{
    const auto* entity = target.OnRoot<IWithID>();
    const int id = entity ? entity->ID() : -1;
    if (entity && std::ranges::find(blast.hittedIds, id) != blast.hittedIds.end())
        return;
    Rigidbody* body = entity ? nullptr : target.Body();
    if (!entity && (!body || target.Object().Tag() == IgnoreForceTag))
        return;
    const Vector3 targetPoint = target.ClosestPoint(centre);
    if (IsSheltered(target, targetPoint, centre))
        return;

    Vector3 way = targetPoint - centre;
    if (way.SquaredLength() < 1e-4f)
    {
        way.x += Random::Range(-0.01f, 0.01f);
        way.y += 0.01f;
        way.z += Random::Range(-0.01f, 0.01f);
    }
    const Vector3 direction = way.Normalised();
    const float strength = std::max(1.0f - way.Length() / parametrs.range, 0.0f);
    const float force = parametrs.maxForce * strength;
    if (!entity)
        return body->AddForce(direction * force, parametrs.applyForceMode);
    blast.hittedIds.push_back(id);
    universalDialer->Dial<IExplodableManager>(id).Explode(id, initiatorID, targetPoint, direction,
                                                          parametrs.maxDamage * strength * damageFactor,
                                                          parametrs.dmgType, force, parametrs.applyForceMode);
}

bool ExplosionManager::IsSheltered(const Collider& target, const Vector3& targetPoint, const Vector3& centre) const
{
    RaycastHit hit;
    return Physics::Linecast(centre, targetPoint, hit, checkHidingLayerMask, Triggers::Ignored) &&
           hit.collider != &target;
}
