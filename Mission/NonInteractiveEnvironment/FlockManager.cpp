/*
 * Shares a fixed set of flocks among the spawns in the active sectors. Frame runs the timed spawn
 * check, updates the flocks with the player's position and velocity, and releases those whose
 * center has left the active sectors. Who is free is recorded in two places, the flock's state and
 * the spawn's Occupied flag, and Flock3D's Spawn and Release keep them in step.
 */
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Global/Performance/IQualityManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NonInteractiveEnvironment/Flock3D.h"
#include "Mission/NonInteractiveEnvironment/IFlockManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/SectorManager/HelperManager.h"

static const ComponentClass<FlockSpawn> spawnClass{"FlockSpawn"};
static const ComponentClass<SpawnFlockHelper> spawnHelperClass{"SpawnFlockHelper"};

// Puts flocks of birds and fish into the sectors around the player, out of sight.
class FlockManager final : public HelperManager<FlockSpawn>, public IFlockManager
{
public:
    void Describe(Fields& fields) override { fields("flocks", flocks)("spawnFlockTime", spawnFlockTime); }

    void PostResolved() override
    {
        HelperManager::PostResolved();
        // The interval set by designers replaces the one second that the member was constructed
        // with.
        spawnFlockCheck.SetUpdateTime(spawnFlockTime);
    }

    void Frame() override
    {
        spawnFlockCheck.ProceedOnFixedUpdate();
        const Vector3 position = playerManager->GetPlayerPosition(), velocity = playerManager->GetPlayerVelocity();
        for (const Ref<Flock3D>& flock : flocks)
        {
            flock->UpdateProcess(position, velocity);
            // The check follows the update, so it sees the newest center. A flock that is ready
            // for spawning is passed over, as its center is just zero.
            if (flock->CurrentState() != FlockState::ReadyForSpawn &&
                !sectorManager->IsInActiveSector(flock->FlockWorldCenter()))
                flock->Release();
        }
    }

private:
    // One flock at most.
    void SpawnFlock()
    {
        if (!qualityManager->AnimalsSpawnEnabled())
            return;
        for (const Ref<FlockSpawn>& spawn : ActiveObjects())
        {
            if (!spawn || spawn->Occupied)
                continue;
            // Only the centre of the scare bound is tested against the camera, not the single
            // places.
            if (!spawn->SpawnsInFrustrum() && cameraManager->IsInCameraFrustrum(spawn->SpawnWorldCenter()))
                continue;
            // A spawn without a free flock of its kind does not end the search: if just a fish
            // flock is free, a bird spawn is passed over and a later fish spawn gets it.
            if (Flock3D* flock = GetFreeFlockByType(spawn->Prototype()))
                return flock->Spawn(*spawn);
        }
    }

    Flock3D* GetFreeFlockByType(FlockPrototype prototype) const
    {
        for (const Ref<Flock3D>& flock : flocks)
            if (flock->CurrentState() == FlockState::ReadyForSpawn && flock->Prototype() == prototype)
                return flock.Get();
        // This is no error: the spawn stays free and is tried again at a later check.
        return nullptr;
    }

    // Set by designers
    std::vector<Ref<Flock3D>> flocks;
    float spawnFlockTime = 1.0f; // seconds

    Inject<IPlayerManager> playerManager;
    Inject<ICameraManager> cameraManager;
    Inject<IQualityManager> qualityManager;
    SlowUpdateProc spawnFlockCheck{{this, &FlockManager::SpawnFlock}, 1.0f, true};
};
static const ComponentClass<FlockManager> flockManagerClass{"FlockManager", Singleton};
