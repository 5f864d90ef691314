#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/SectorManager/ISectorManager.h"

// The squares lie around this object, row after row to the north.
class SectorManager final : public Component, public EventOwner<ISectorManager>, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, ICameraManager, ICurrentActorProcessor>;

    void PostResolved() override;
    void PhysicsStep() override;

    bool IsInCity(const Vector3& position) const override;
    bool IsInActiveSector(const Vector3& position) const override;
    int GetSector(const Vector3& position) const override;
    int GetSectorCount() const override { return sectorLineCount * sectorLineCount; }
    void GetAroundSectors(int centerSector, std::vector<int>& sectors) const override;
    void GetAllActiveSectors(std::vector<int>& sectors) const override { sectors = activeSectors; }
    Vector3 GetDynamicWorldCenter() const override;
    float DistanceBetweenSectors(int sector1, int sector2) const override;
    Vector3 GetSectorCenter(int sector) const override;
    void AddAdditionalTrackTransform(SceneObject& trackTransform) override;
    void RemoveAdditionalTrackTransform(SceneObject& trackTransform) override;
    void UpdateActiveSectorsNow() override;

    void Describe(Fields& fields) override;

private:
    Vector3 StartPointOfSectorGrid() const;
    Vector3 EndPointOfSectorGrid() const;
    bool IsInGrid(const Vector3& position) const; // or just on its far edge, where no sector lies

    // -1 outside.
    int SectorByCoords(int column, int row) const;

    bool IsAllTrackedInGrid() const;
    void SectorStatusUpdate();
    void MeasureCentre(const Vector3& centre);
    void AddSectorsAhead(int centreSector);
    void ExchangeActiveSectors();

    // Set by designers
    int sectorLineCount = 10;                 // sectors along one side
    float sectorSize = 100.0f;                // metres
    float sectorUpdateTime = 2.0f;            // seconds between updates while the centre stands
    float sectorUpdateTimeSpeedFactor = 0.2f; // how much sooner a moving centre asks for the next one

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ICameraManager> cameraManager;

    SlowUpdateProc sectorUpdate{{this, &SectorManager::SectorStatusUpdate}, 1.0f, true};
    std::vector<Ref<SceneObject>> additionalTracked;

    int centerActiveSector = -1;
    Vector3 centerVelocity; // level
    Vector3 lastCenter;
    bool mustUpdate = false;

    // What each update fills again
    std::vector<int> activeSectors;
    std::vector<int> updatedSectors;
    std::vector<int> sectorsAhead;
    std::vector<int> changedSectors;
};
