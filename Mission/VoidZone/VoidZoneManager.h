#pragma once

#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Data/FieldTypes.h"
#include "Engine/Physics/QueryShape.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/SectorManager/HelperManager.h"
#include "Mission/VoidZone/IVoidZoneManager.h"
#include "Mission/VoidZone/StaticVoidZone.h"

#include <array>
#include <deque>
#include <optional>

class Collider;
class IDatabaseManager;
class ISoundManager;
class IStatusEffectManager;
class IUniversalDialer;
class IVFXManager;
class VoidZoneInfo;

// Zones that hurt whoever stands in them, such as burning ground. One that somebody made ends after some time; those
// that belong to the location stay.
class VoidZoneManager final : public HelperManager<StaticVoidZone>, public IVoidZoneManager
{
public:
    void CreateVoidZone(int initiatorId, std::string_view voidZoneType, const ITopology& topology) override;
    void CreateRoundVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                             float radius) override;
    void CreateBoxVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                           const Quaternion& rotation, const Vector3& size) override;
    void CreateMultyEffectVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                                   float radius) override;

    void PhysicsStep() override { slowUpdate.ProceedOnFixedUpdate(); }

    void Describe(Fields& fields) override;

private:
    struct Zone
    {
        struct Hit
        {
            int id;
            double time;
        };
        const VoidZoneInfo* info;
        int initiatorID; // -1 for nobody
        QueryShape shape;
        double createTime;
        VoidZoneEffectParametrs effect;
        std::vector<Hit> hits; // the last of each entity
    };
    struct StaticZone
    {
        Ref<StaticVoidZone> source;
        Zone zone;
    };

    void UpdateSectorContainersHandler() override;
    Zone MakeZone(int initiatorID, const VoidZoneInfo& info, const QueryShape& shape);
    const VoidZoneInfo* Begin(int initiatorID, std::string_view type, const QueryShape& shape); // none if unknown
    bool FindGround(const Vector3& point, Vector3& ground) const;

    // One zone of each kind at a time
    void ProcessNext();
    void ProcessDynamic();
    void ProcessStatic();
    void HurtInside(Zone& zone);
    static bool TakesHit(Zone& zone, int id);

    // Set by designers
    LayerMask overlapLayerMask;   // who is hurt
    LayerMask collisionLayerMask; // the ground

    Inject<IUniversalDialer> universalDialer;
    Inject<IVFXManager> vfxManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<ISoundManager> soundManager;
    Inject<IDatabaseManager> databaseManager;

    SlowUpdateProc slowUpdate{{this, &VoidZoneManager::ProcessNext}, 0.235f, true};
    std::deque<Zone> voidZones;
    std::vector<StaticZone> staticVoidZones;
    size_t currentProcessedZoneIndex = 0;
    size_t currentProcessedStaticZoneIndex = 0;
    int lastEffect = 0; // tells the effects apart
    std::array<Collider*, 20> collidersInside;
};
