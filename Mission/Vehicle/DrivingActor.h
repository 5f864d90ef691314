#pragma once

#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/Vehicle/Car/CarPlayerActor/CrashEffects.h"
#include "Mission/Vehicle/VehicleActor.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"

class IDatabaseManager;
class IDontDieManager;
class IGameStatisticsManager;
class IGameplayTrackingManager;
class IInventoryManager;
class IPlayerShootManager;
class IPoliceManager;
class IStatsManager;
class IVehicleView;
class IWaterManager;
struct StatsRecalculateEventParametrs;

// The player at the controls of a vehicle, and what happens to both. Whoever drives has more health than the vehicle
// alone, by the skill of driving.
class DrivingActor : public VehicleActor,
                     public ICollisionEnterManager,
                     public IJumperReactableManager,
                     public IVoidZoneReactable
{
public:
    DrivingActor();
    ~DrivingActor() override;

    // Gets out.
    virtual void SetupDefaultActor() = 0;
    void OnQuestRestart() override { SetupDefaultActor(); }

    void ProcessUpdate() override;

    Vector3 GetPlayerPosition() const override;
    Quaternion GetPlayerRotation() const override;
    Vector3 GetNPCTargetOffset() const override;
    bool IsPlayerCarDrive() const override { return true; }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;

    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerDie() override;
    void PlayerResurrect() override;

    // Also with what the player's skill adds.
    float GetVehicleHP() const override { return VehicleActor::GetVehicleHP() * trip.strength; }
    float GetVehicleMaxHP() const override { return VehicleActor::GetVehicleMaxHP() * trip.strength; }
    void RepairVehicle(float amount) override;

    void Hit(const HitParams& hitParams) override;
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                       const Vector3& closestPoint) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void ApplyJumperForce(int id, const Vector3& force) override;

    void Describe(Fields& fields) override;

protected:
    // Play calls these two, one after the other. The second needs the player in the seat.
    void BeginTrip(const PlayersVehicle& newVehicle);
    void TakeControls(IVehicleView& view);

    void OnStop() override;

    // Each frame while neither the player is dead nor the vehicle destroyed.
    virtual void ProcessTrip() = 0;

    // The engine falls silent.
    virtual void StopSounds() = 0;

    virtual void UpdateStatsValues();

    // Since the last call, in metres.
    float CoveredDistance();

    // The player drowns in deep water. Returns whether it is that deep there.
    bool ProcessWater(const Vector3& point, std::string_view cameraMode);

    // dontDie offers the player to be saved from what would destroy the vehicle.
    void DamageVehicle(float damage, bool dontDie);
    virtual void DestroyVehicle();
    void ReportHealth();
    void ShowSparks(const HitParams& hit);

    // As hard as it hits, in metres a second.
    static float ImpactSpeed(const Collision& collision);
    void ReportRamming(int otherID);

    // The vehicle stays behind, and the player goes on as somebody else.
    template <class Actor, class... Arguments>
    void Leave(Actor& actor, const Arguments&... arguments)
    {
        DetachPlayer();
        ReturnVehicle();
        GoOnAs(actor, arguments...);
        ReportGettingOut();
    }
    void ReportGettingOut();

    struct Trip
    {
        const VehicleInfo* info = nullptr;
        Ref<SceneObject> root; // the vehicle's; its wreck's later on
        float strength = 1.0f; // by the player's skill: so much damage costs the vehicle one point of its health
        Vector3 lastPosition;
        bool isInWater = false; // deep
        bool isPlayerDead = false;
        float deadTime = 0.0f; // seconds
        bool isDestroyed = false;
        double lastRammingTime = 0.0; // that the police were told of
    };
    Trip trip;
    CrashEffects crashEffects;

    // Set by designers
    float underWaterDPS = 5.0f; // health a second

    Inject<IWaterManager> waterManager;
    Inject<IStatsManager> statsManager;
    Inject<IPoliceManager> policeManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerShootManager> shootManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IDontDieManager> dontDieManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;

private:
    void OnStatsRecalculated(const StatsRecalculateEventParametrs&) { UpdateStatsValues(); }
    void TogglePlayerModel(bool visible);
    bool ProcessDeath();

    SimpleDirectedVFXParameters sparks{"Hit/Sparks"};
};
