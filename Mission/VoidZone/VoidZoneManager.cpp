#include "Mission/VoidZone/VoidZoneManager.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"
#include "Mission/VoidZone/VoidZoneInfo.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<VoidZoneManager> componentClass{"VoidZoneManager", Singleton};

namespace
{
constexpr float AboveGround = 1.0f;           // metres, as the next
constexpr float HeightCheckMultiplier = 4.0f; // how far down the ground may be

// None for shapes that no zone can have.
std::optional<QueryShape> ShapeOf(const ITopology& topology)
{
    const Matrix4 matrix = topology.LocalToWorldMatrix();
    if (const auto* box = dynamic_cast<const IBox*>(&topology))
    {
        const Vector3 size = box->Rotation().Inverse() * matrix.TransformDirection(box->Size());
        return QueryShape::Box(matrix.TransformPoint(box->Center()),
                               Vector3{std::abs(size.x), std::abs(size.y), std::abs(size.z)} * 0.5f, box->Rotation());
    }
    if (const auto* sphere = dynamic_cast<const ISphere*>(&topology))
        return QueryShape::Sphere(matrix.TransformPoint(sphere->Center()), sphere->Radius());
    return {};
}
}

void VoidZoneManager::Describe(Fields& fields)
{
    fields("overlapLayerMask", overlapLayerMask)("collisionLayerMask", collisionLayerMask);
}

// Making zones

void VoidZoneManager::CreateVoidZone(int initiatorId, std::string_view voidZoneType, const ITopology& topology)
{
    if (const std::optional<QueryShape> shape = ShapeOf(topology))
        Begin(initiatorId, voidZoneType, *shape);
}

void VoidZoneManager::CreateRoundVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                                          float radius)
{
    Begin(initiatorID, voidZoneType, QueryShape::Sphere(point, radius));
}

void VoidZoneManager::CreateBoxVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                                        const Quaternion& rotation, const Vector3& size)
{
    Begin(initiatorID, voidZoneType, QueryShape::Box(point, size * 0.5f, rotation));
}

// The further effects are only seen.
void VoidZoneManager::CreateMultyEffectVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                                                float radius)
{
    Vector3 ground;
    if (!FindGround(point, ground))
        return;
    const VoidZoneInfo* info = Begin(initiatorID, voidZoneType, QueryShape::Sphere(ground, radius));

    VoidZoneEffectParametrs effect;
    for (int i = 0; info && i < info->effectsCount; ++i)
    {
        const Vector2 place = Random::InsideUnitCircle() * radius;
        if (!FindGround(point + Vector3{place.x, 0.0f, place.y}, ground))
            continue;
        effect.Set(info->effectType, ++lastEffect);
        effect.Set(ground, info->effectsRadius);
        vfxManager->PlayEffect(effect);
    }
}

bool VoidZoneManager::FindGround(const Vector3& point, Vector3& ground) const
{
    RaycastHit hit;
    const Vector3 above = point + Vector3::Up * AboveGround;
    if (!Physics::Raycast(above, -Vector3::Up, AboveGround + HeightCheckMultiplier, hit, collisionLayerMask,
                          Triggers::Ignored))
        return false;
    ground = hit.point;
    return true;
}

VoidZoneManager::Zone VoidZoneManager::MakeZone(int initiatorID, const VoidZoneInfo& info, const QueryShape& shape)
{
    Zone zone{.info = &info, .initiatorID = initiatorID, .shape = shape, .createTime = Time::Now()};
    zone.effect.Set(info.effectType, ++lastEffect);
    if (shape.radius > 0.0f)
        zone.effect.Set(shape.centre, shape.radius);
    else
        zone.effect.Set(shape.centre, shape.rotation, shape.halfSize * 2.0f);
    return zone;
}

const VoidZoneInfo* VoidZoneManager::Begin(int initiatorID, std::string_view type, const QueryShape& shape)
{
    const auto* info = databaseManager->FindInfo<VoidZoneInfo>(type);
    if (!info)
        return nullptr;
    voidZones.push_back(MakeZone(initiatorID, *info, shape));
    vfxManager->PlayEffect(voidZones.back().effect);
    soundManager->Play(info->soundType, shape.centre, 1.0f);
    return info;
}

void VoidZoneManager::UpdateSectorContainersHandler()
{
    staticVoidZones.clear();
    for (const Ref<StaticVoidZone>& source : AllObjects())
        if (const auto* info = databaseManager->FindInfo<VoidZoneInfo>(source->VoidZoneName()))
            if (const std::optional<QueryShape> shape = ShapeOf(*source))
                staticVoidZones.push_back({source, MakeZone(-1, *info, *shape)});
}

// Hurting

void VoidZoneManager::ProcessNext()
{
    ProcessDynamic();
    ProcessStatic();
}

void VoidZoneManager::ProcessDynamic()
{
    if (voidZones.empty())
        return;
    currentProcessedZoneIndex %= voidZones.size();
    HurtInside(voidZones[currentProcessedZoneIndex]);
    const Zone& zone = voidZones[currentProcessedZoneIndex];
    if (Time::Now() - zone.createTime >= zone.info->lifeTime)
    {
        vfxManager->StopEffect(zone.effect);
        voidZones.erase(voidZones.begin() + static_cast<ptrdiff_t>(currentProcessedZoneIndex));
    }
    else
        ++currentProcessedZoneIndex;
}

// Those in active sectors take turns.
void VoidZoneManager::ProcessStatic()
{
    for (size_t i = 0; i < staticVoidZones.size(); ++i)
    {
        currentProcessedStaticZoneIndex = (currentProcessedStaticZoneIndex + 1) % staticVoidZones.size();
        StaticZone& next = staticVoidZones[currentProcessedStaticZoneIndex];
        if (next.source && ObjectIsActivated(*next.source))
            return HurtInside(next.zone);
    }
}

void VoidZoneManager::HurtInside(Zone& zone)
{
    const int count = Physics::Overlap(zone.shape, collidersInside, overlapLayerMask, Triggers::Ignored);
    std::array<Ref<Collider>, 20> inside; // a hit may destroy the others
    std::copy_n(collidersInside.begin(), count, inside.begin());
    const Vector3 centre = zone.shape.centre;
    for (const Ref<Collider>& collider : inside)
    {
        const auto* entity = collider ? collider->OnRoot<IWithID>() : nullptr;
        if (!entity || !TakesHit(zone, entity->ID()))
            continue;
        const int id = entity->ID();
        const Vector3 point = collider->ClosestPoint(centre);
        universalDialer->Dial<IVoidZoneReactable>(id).HitByVoidZone(id, zone.initiatorID, zone.info->damagePerTic,
                                                                    zone.info->damageType, point);
        if (zone.info->statusEffectType != StatusEffectType::None)
            statusEffectManager->AddStatus(zone.info->statusEffectType, id, zone.initiatorID, point);
    }
}

bool VoidZoneManager::TakesHit(Zone& zone, int id)
{
    const auto last = std::ranges::find(zone.hits, id, &Zone::Hit::id);
    if (last == zone.hits.end())
    {
        zone.hits.push_back({id, Time::Now()});
        return true;
    }
    if (Time::Now() - last->time < zone.info->ticPeriod)
        return false;
    last->time = Time::Now();
    return true;
}
