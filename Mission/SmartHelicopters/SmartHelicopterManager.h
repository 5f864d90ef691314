#pragma once

#include "Engine/Maths/RunGenerator.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/SectorManager/BySector.h"
#include "Mission/SmartHelicopters/HelicopterAutopilotController.h"
#include "Mission/SmartHelicopters/ISmartHelicopterManager.h"
#include "Mission/Vehicle/VehicleCrew.h"
#include "Mission/Vehicle/VehicleHolder.h"

#include <optional>

class BinderoContext;
class CarForSpawn;
class IDatabaseManager;
class IGameStatisticsManager;
class IMapManager;
class INPCShootManager;
class IRoadManager;
class IPoliceManager;
class IRuntimeGeneratorID;
class ITrafficManager;
class SearchLight;
struct RoadPoint;

// Sends the helicopters that the police ask for. They come from above the streets around the player, and leave when
// nobody seeks him any more.
class SmartHelicopterManager final : public VehicleHolder,
                                     public ISmartHelicopterManager,
                                     public IPolicemanHolder,
                                     public IPostResolved
{
public:
    void PostResolved() override { state = State::Prepare; }
    void Frame() override;
    void PhysicsStep() override;

    void AddVehicleControl(std::shared_ptr<VehicleStatus> status) override;
    void SetCarRemovableInactiveSector(int id, bool removableInactiveSector) override;

    bool IsHitTargetLivelyAndNotDead(int targetID, const Vector3& hitPos, const Vector3& hitDir) const override;

    // Nothing of the kind reaches them.
    void UpdateStatusEffect(const StatusEffectStuff&) override {}
    void RemoveStatusEffect(const StatusEffectStuff&) override {}
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return true; }

    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override;
    bool MakePolicemanActive(int) override { return false; }
    bool IsIDPoliceman(int id) const override;

    void Describe(Fields& fields) override;

private:
    enum class State
    {
        Inactive,
        Prepare,
        ReadSectors,
        SpawnHelicopter,
        RemoveOldHelicopters
    };

    struct HelicopterContainer : HeldVehicle
    {
        HelicopterVehicleParent* vehicleParent = nullptr;
        std::optional<HelicopterAutopilotController> autopilot;
        VehicleCrew crew;
        SearchLight* searchLight = nullptr; // none for some
    };

    void Prepare();
    void ReadSectors();
    void SpawnHelicopter();
    const RoadPoint* DrawHiddenPoint() const;
    void RemoveOldHelicopters();

    // The new vehicle's ID, -1 when its name or one of the crew's is unknown.
    int SpawnSmartHelicopter(const std::string& helicopterName, const std::vector<std::string>& npcNames,
                             const Vector3& position, const Quaternion& rotation);
    void ShineOnPlayer(HelicopterContainer& helicopter);

    void BeforeRemoval(HeldVehicle& vehicle) override;
    const char* KindName() const override { return "traffic car"; }
    void Push(Rigidbody& body, float force, const Vector3& point, const Vector3& direction) override;
    void Reward() override;

    // Set by designers
    Ref<SceneObject> complexHelicopterPresenterPrefab;
    Ref<SceneObject> npcPresenterPrefab;
    LayerMask houses; // they fly over these

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> dataBaseManager;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<IMapManager> mapManager;
    Inject<IPoliceManager> policeManager;
    Inject<INPCShootManager> npcShootManager;
    Inject<ISectorManager> sectorManager;
    Inject<IRoadManager> roadManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<ITrafficManager> trafficManager;

    static inline RunGenerator random{56};

    State state = State::Inactive;
    BySector<const RoadPoint*> spawnPoints;
    std::vector<int> currentActiveSectors; // at last those from which they come
    const CarForSpawn* awaited = nullptr;  // until there is a place where nobody sees it appear
    bool hasReportedUnknown = false;
};
