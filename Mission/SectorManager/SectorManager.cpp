#include "Mission/SectorManager/SectorManager.h"

#include "Engine/Objects/SceneObject.h"

#include <fmt/format.h>

static const ComponentClass<SectorManager> componentClass{"SectorManager", Singleton};

constexpr float SectorStandingSpeed = 0.1f; // metres a second; slower is standing
constexpr float LookAheadSpeed = 15.0f;     // metres a second; from here on the sectors ahead wake too
constexpr float LookAheadDirection = 0.3f;  // share of the way along an axis that counts as going there

static bool Contains(const std::vector<int>& sectors, int sector)
{
    return std::ranges::find(sectors, sector) != sectors.end();
}

static void AddOnce(int sector, std::vector<int>& sectors)
{
    if (!Contains(sectors, sector))
        sectors.push_back(sector);
}

void SectorManager::Describe(Fields& fields)
{
    fields("sectorLineCount", sectorLineCount)("sectorSize", sectorSize)("sectorUpdateTime", sectorUpdateTime);
    fields("sectorUpdateTimeSpeedFactor", sectorUpdateTimeSpeedFactor);
}

void SectorManager::PostResolved()
{
    lastCenter = Object().Position();
    lastCenter = GetDynamicWorldCenter();
    if (IsInCity(lastCenter))
        centerActiveSector = GetSector(lastCenter);
    GetAroundSectors(centerActiveSector, activeSectors);
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
}

void SectorManager::PhysicsStep()
{
    // Whoever left the grid keeps the sectors as they are. An update that is due waits until he is back.
    const bool isDue = sectorUpdate.DeltaTime() >= sectorUpdate.UpdateTime();
    if (!isDue || IsAllTrackedInGrid())
        sectorUpdate.ProceedOnFixedUpdate();
}

void SectorManager::UpdateActiveSectorsNow()
{
    if (IsAllTrackedInGrid())
        sectorUpdate.CallTick(true);
}

bool SectorManager::IsAllTrackedInGrid() const
{
    return IsInCity(GetDynamicWorldCenter()) &&
           std::ranges::all_of(additionalTracked, [this](const Ref<SceneObject>& tracked)
                               { return !tracked || IsInCity(tracked->Position()); });
}

void SectorManager::SectorStatusUpdate()
{
    const Vector3 centre = GetDynamicWorldCenter();
    MeasureCentre(centre);
    updatedSectors.clear();
    const int centreSector = GetSector(centre);
    bool hasChanged = false;
    if (centreSector != centerActiveSector || !additionalTracked.empty() || mustUpdate)
    {
        GetAroundSectors(centreSector, updatedSectors);
        if (centerVelocity.Length() > LookAheadSpeed)
            AddSectorsAhead(centreSector);
        mustUpdate = false;
        centerActiveSector = centreSector;
        hasChanged = true;
    }
    for (const Ref<SceneObject>& tracked : additionalTracked)
        if (tracked)
            GetAroundSectors(GetSector(tracked->Position()), updatedSectors);
    if (hasChanged)
        ExchangeActiveSectors();
    lastCenter = GetDynamicWorldCenter();
}

// The faster the centre moves, the sooner the next update comes.
void SectorManager::MeasureCentre(const Vector3& centre)
{
    const float elapsed = sectorUpdate.DeltaTime();
    if (elapsed > 0.0f)
        centerVelocity = (centre - lastCenter).Flat() / elapsed;
    if (centerVelocity.Length() < SectorStandingSpeed)
        centerVelocity = {};
    sectorUpdate.SetUpdateTime(sectorUpdateTime / (centerVelocity.Length() * sectorUpdateTimeSpeedFactor + 1.0f));
}

void SectorManager::AddSectorsAhead(int centreSector)
{
    const Vector3 direction = centerVelocity.Normalised();
    const auto step = [](float part) { return part > LookAheadDirection ? 1 : part < -LookAheadDirection ? -1 : 0; };
    const int ahead = SectorByCoords(centreSector % sectorLineCount + step(direction.x),
                                     centreSector / sectorLineCount + step(direction.z));
    sectorsAhead.clear();
    GetAroundSectors(ahead, sectorsAhead);
    for (int sector : sectorsAhead)
        AddOnce(sector, updatedSectors);
}

void SectorManager::ExchangeActiveSectors()
{
    const auto collect = [this](const std::vector<int>& from, const std::vector<int>& without)
    {
        changedSectors.clear();
        std::ranges::copy_if(from, std::back_inserter(changedSectors),
                             [&](int sector) { return !Contains(without, sector); });
    };
    collect(activeSectors, updatedSectors);
    eventController.RaiseEvent<SectorDeactivateEvent>({changedSectors});
    collect(updatedSectors, activeSectors);
    eventController.RaiseEvent<SectorActivateEvent>({changedSectors});
    activeSectors = updatedSectors;
}

bool SectorManager::IsInActiveSector(const Vector3& position) const
{
    return IsInCity(position) && Contains(activeSectors, GetSector(position));
}

int SectorManager::GetSector(const Vector3& position) const
{
    if (!IsInGrid(position))
        throw std::invalid_argument(
            fmt::format("Out of sector net: ({:.2f}, {:.2f}, {:.2f})", position.x, position.y, position.z));
    const Vector3 place = (position - StartPointOfSectorGrid()) / sectorSize;
    return SectorByCoords(static_cast<int>(place.x), static_cast<int>(place.z));
}

void SectorManager::GetAroundSectors(int centerSector, std::vector<int>& sectors) const
{
    if (centerSector < 0 || centerSector >= GetSectorCount())
        return;
    for (int x = -1; x <= 1; ++x)
        for (int z = -1; z <= 1; ++z)
        {
            const int sector = SectorByCoords(centerSector % sectorLineCount + x, centerSector / sectorLineCount + z);
            if (sector != centerSector && sector != -1)
                AddOnce(sector, sectors);
        }
    AddOnce(centerSector, sectors);
}

Vector3 SectorManager::GetDynamicWorldCenter() const
{
    const SceneObject* target = cameraManager->GetFollowTarget();
    return target ? target->Position() : lastCenter;
}

float SectorManager::DistanceBetweenSectors(int sector1, int sector2) const
{
    return std::hypot(static_cast<float>(sector1 % sectorLineCount - sector2 % sectorLineCount),
                      static_cast<float>(sector1 / sectorLineCount - sector2 / sectorLineCount));
}

Vector3 SectorManager::GetSectorCenter(int sector) const
{
    const float column = static_cast<float>(sector % sectorLineCount) + 0.5f;
    const float row = static_cast<float>(sector / sectorLineCount) + 0.5f;
    return StartPointOfSectorGrid() + Vector3{column, 0.0f, row} * sectorSize;
}

void SectorManager::AddAdditionalTrackTransform(SceneObject& trackTransform)
{
    additionalTracked.push_back(&trackTransform);
}

void SectorManager::RemoveAdditionalTrackTransform(SceneObject& trackTransform)
{
    if (const auto place = std::ranges::find(additionalTracked, &trackTransform); place != additionalTracked.end())
        additionalTracked.erase(place);
    mustUpdate = true;
}

Vector3 SectorManager::StartPointOfSectorGrid() const
{
    const float half = sectorSize * static_cast<float>(sectorLineCount) / 2.0f;
    return Object().Position() - Vector3{half, 0.0f, half};
}

Vector3 SectorManager::EndPointOfSectorGrid() const
{
    const float half = sectorSize * static_cast<float>(sectorLineCount) / 2.0f;
    return Object().Position() + Vector3{half, 0.0f, half};
}

bool SectorManager::IsInCity(const Vector3& position) const
{
    return IsInGrid(position) && GetSector(position) != -1;
}

bool SectorManager::IsInGrid(const Vector3& position) const
{
    const Vector3 start = StartPointOfSectorGrid();
    const Vector3 end = EndPointOfSectorGrid();
    return position.x >= start.x && position.z >= start.z && position.x <= end.x && position.z <= end.z;
}

int SectorManager::SectorByCoords(int column, int row) const
{
    const bool isInside = column >= 0 && row >= 0 && column < sectorLineCount && row < sectorLineCount;
    return isInside ? column + row * sectorLineCount : -1;
}
