#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Data/RequiredFields.h"
#include "Mission/SectorManager/BySector.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/Vehicle/BalloonVehicleHolder.h"

class BinderoContext;
class CarVehicleParent;
class HelicopterVehicleParent;
class IDatabaseManager;
class IFakeShadowManager;
class IQuestManager;
class IRuntimeGeneratorID;
class IWaterManager;

// Puts tanks, helicopters and aircraft to their places when the player comes near, and looks after them while nobody
// drives them.
class SpecialVehicleManager final : public BalloonVehicleHolder, public ISpecialVehicleManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IRuntimeGeneratorID, ISectorManager>;

    void PostResolved() override { state = State::Prepare; }
    void Frame() override;
    void PhysicsStep() override;

    void SpawnSpecialVehicle(std::string_view vehicleName, SceneObject& spawnPoint) override;
    std::shared_ptr<VehicleStatus> GetSpecialVehicleStatus(int id) const override;

    void AddVehicleControl(std::shared_ptr<VehicleStatus> status) override;
    void SetCarRemovableInactiveSector(int, bool) override {} // they always go

    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;
    bool IsIgnoreStatusEffect(int id, std::string_view effectType) const override;

    void Describe(Fields& fields) override;

private:
    enum class State
    {
        Inactive,
        Prepare,
        ReadSectors,
        RemoveOldVehicle
    };

    struct SpawnInfo
    {
        std::string nameVehicle;
        Ref<SceneObject> spawnPoint;
        std::string questId; // that must be finished before; none for everybody

        void Describe(Fields& fields)
        {
            fields("nameVehicle", nameVehicle, ContentNames::Vehicle);
            Required(fields)("spawnPoint", spawnPoint);
            fields("questId", questId);
        }
    };

    // One of the two moves it.
    struct VehicleContainer : HeldVehicle
    {
        HelicopterVehicleParent* helicopter = nullptr;
        CarVehicleParent* onWheels = nullptr;
        float compression = 0.0f; // of its springs
    };

    void Prepare();
    void OnSectorsActivated(const SectorEventParametrs& event) { SpawnVehicles(event.sectors); }
    void SpawnVehicles(std::span<const int> sectors);
    void RemoveOldVehicle();
    void CreateNewVehicle(const std::string& name, const SceneObject& spawnPoint);
    bool AvailableSpawn(const Vector3& point) const;

    VehicleContainer& Hold(std::shared_ptr<VehicleStatus> status);
    void ProcessHelicopter(VehicleContainer& vehicle);

    const char* KindName() const override { return "vehicle"; }
    void Push(Rigidbody& body, float force, const Vector3& point, const Vector3& direction) override;

    // Set by designers
    LayerMask checkSpawnLayer;              // what makes a place taken
    float checkSpawnCollisionRadius = 2.0f; // metres
    Ref<SceneObject> physicsTankPresenterPrefab;
    Ref<SceneObject> physicsHelicopterPresenterPrefab;
    Ref<SceneObject> physicsAircraftPresenterPrefab;
    std::vector<SpawnInfo> spawnInfos;

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> dataBase;
    Inject<ISectorManager> sectorManager;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<IWaterManager> waterManager;
    Inject<IFakeShadowManager> fakeShadowManager;
    Inject<IQuestManager> questManager;

    State state = State::Inactive;
    BySector<const SpawnInfo*> spawnsBySector;
};
