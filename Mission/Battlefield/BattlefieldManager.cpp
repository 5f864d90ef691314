#include "Mission/Battlefield/BattlefieldManager.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/Battlefield/IBattlefieldReact.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <stdexcept>

static const ComponentClass<BattlefieldManager> componentClass{"BattlefieldManager", Singleton};

namespace
{
constexpr double SourceLifeTime = 1.0; // seconds
constexpr int MaxColliders = 100;

// Of these a creator makes one at a time, which goes with it.
bool IsSingle(BfSourceType type)
{
    return type != BfSourceType::PlayerShootHit && type != BfSourceType::Explosion;
}
}

BattlefieldManager::BattlefieldManager()
{
    battlefields.reserve(4);
    foundIds.reserve(MaxColliders);
}

void BattlefieldManager::Describe(Fields& fields)
{
    fields("overlapLayerMask", overlapLayerMask);
}

bool BattlefieldManager::Sphere::Touches(const Sphere& other) const
{
    return Distance(center, other.center) <= radius + other.radius;
}

void BattlefieldManager::Sphere::Include(const Sphere& other)
{
    const float distance = Distance(center, other.center);
    if (distance + other.radius <= radius)
        return;
    if (radius < 0.0f || distance + radius <= other.radius)
    {
        *this = other;
        return;
    }
    const float whole = (distance + radius + other.radius) / 2.0f;
    center += (other.center - center) * ((whole - radius) / distance);
    radius = whole;
}

bool BattlefieldManager::Battlefield::ContainsMemberWithID(int creatorID) const
{
    return std::ranges::find(memberSources, creatorID, &Source::creatorID) != memberSources.end();
}

BattlefieldManager::Sphere BattlefieldManager::Battlefield::Around(const Source* except) const
{
    Sphere all;
    for (const Source& source : memberSources)
        if (&source != except)
            all.Include(source.sphere);
    return all;
}

void BattlefieldManager::RegisterSource(int creatorID, BfSourceType sourceType, const Vector3& point, float radius)
{
    const Source source{creatorID, sourceType, {point, radius}, Time::Now()};
    Battlefield* current = nullptr;
    Source* before = nullptr;
    if (IsSingle(sourceType))
        for (Battlefield& battlefield : battlefields)
            for (Source& member : battlefield.memberSources)
                if (member.creatorID == creatorID && member.sourceType == sourceType)
                {
                    current = &battlefield;
                    before = &member;
                }

    const int left = current ? current->id : -1;
    const auto place = before ? before - current->memberSources.data() : 0;
    Battlefield& joined = FindFor(source, current, before);
    const int id = joined.id;
    if (id == left)
        joined.memberSources[place] = source;
    else
    {
        joined.memberSources.push_back(source);
        if (Battlefield* old = Find(left))
            old->memberSources.erase(old->memberSources.begin() + place);
        std::erase_if(battlefields, [](const Battlefield& battlefield) { return battlefield.memberSources.empty(); });
    }
    Recalculate(id);
    Recalculate(left);
}

BattlefieldManager::Battlefield* BattlefieldManager::Find(int battlefieldID)
{
    const auto found = std::ranges::find(battlefields, battlefieldID, &Battlefield::id);
    return found != battlefields.end() ? &*found : nullptr;
}

// The first that it touches, or a new one. Its present one counts as it is without it; one of its own, as it was.
BattlefieldManager::Battlefield& BattlefieldManager::FindFor(const Source& source, const Battlefield* current,
                                                             const Source* before)
{
    for (Battlefield& battlefield : battlefields)
    {
        const bool isAmongOthers = &battlefield == current && battlefield.memberSources.size() > 1;
        if (source.sphere.Touches(isAmongOthers ? battlefield.Around(before) : battlefield.sphere))
            return battlefield;
    }
    return battlefields.emplace_back(Battlefield{runtimeGeneratorID->GetUniqueID(), {}, source.sphere});
}

// Also takes in the battlefields that it has grown into.
void BattlefieldManager::Recalculate(int battlefieldID)
{
    Battlefield* battlefield = Find(battlefieldID);
    if (!battlefield)
        return;
    battlefield->sphere = battlefield->Around();
    for (size_t i = battlefields.size(); i-- > 0;)
    {
        Battlefield& other = battlefields[i];
        if (&other == battlefield || !battlefield->sphere.Touches(other.sphere))
            continue;
        battlefield->sphere.Include(other.sphere);
        battlefield->memberSources.insert(battlefield->memberSources.end(), other.memberSources.begin(),
                                          other.memberSources.end());
        battlefields.erase(battlefields.begin() + static_cast<std::ptrdiff_t>(i));
        battlefield = Find(battlefieldID);
    }
}

const BattlefieldManager::Battlefield& BattlefieldManager::Get(int battlefieldID) const
{
    const auto battlefield = std::ranges::find(battlefields, battlefieldID, &Battlefield::id);
    if (battlefield == battlefields.end())
        throw std::runtime_error(fmt::format("Not found battlefield with id '{}'.", battlefieldID));
    return *battlefield;
}

void BattlefieldManager::GetBattlefieldMembers(int battlefieldID, std::vector<BattlefieldMemberInfo>& members) const
{
    for (const Source& source : Get(battlefieldID).memberSources)
        members.push_back({source.creatorID, source.sourceType, source.sphere.center, source.sphere.radius});
}

bool BattlefieldManager::IsOnlyTrespass(int battlefieldID) const
{
    return std::ranges::all_of(Get(battlefieldID).memberSources, [](const Source& source)
                               { return source.sourceType == BfSourceType::PlayerInDangerArea; });
}

void BattlefieldManager::SlowUpdate()
{
    RemoveExpiredSources();
    if (battlefields.empty())
        return;
    currentProcessedBfIndex %= battlefields.size();
    Process(battlefields[currentProcessedBfIndex++]);
}

void BattlefieldManager::RemoveExpiredSources()
{
    const auto isExpired = [now = Time::Now()](const Source& source)
    { return now - source.lastUpdateTime > SourceLifeTime; };
    for (Battlefield& battlefield : battlefields)
        if (std::erase_if(battlefield.memberSources, isExpired) > 0)
            battlefield.sphere = battlefield.Around();
    std::erase_if(battlefields, [](const Battlefield& battlefield) { return battlefield.memberSources.empty(); });
}

// What those inside do about it may change all battlefields.
void BattlefieldManager::Process(const Battlefield& battlefield)
{
    const int battlefieldID = battlefield.id;
    const auto [center, radius] = battlefield.sphere;
    std::array<Collider*, MaxColliders> colliders;
    const int count =
        Physics::Overlap(QueryShape::Sphere(center, radius), colliders, overlapLayerMask, Triggers::Ignored);
    foundIds.clear();
    for (int i = 0; i < count; ++i)
        if (const auto* entity = colliders[i]->OnRoot<IWithID>())
            foundIds.push_back(entity->ID());

    for (const int id : foundIds)
    {
        const Battlefield* current = Find(battlefieldID);
        if (!current)
            return;
        universalDialer->Dial<IBattlefieldReact>(id).IDInBattlefield(id, battlefieldID,
                                                                     current->ContainsMemberWithID(id), center, radius);
    }
}
