#include "Mission/District/DistrictManager.h"

#include "Common/Database/IDatabaseManager.h"
#include "Engine/Maths/RunGenerator.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/District/LocationDistricts.h"

#include <fmt/format.h>

static const ComponentClass<DistrictManager> componentClass{"DistrictManager", Singleton};

// One for all draws of a run.
static RandomGenerator& Generator()
{
    static RunGenerator random{1002};
    return random;
}

void DistrictManager::PostResolved()
{
    loadSceneManager->AddListener<LoadSceneEvent>(this, &DistrictManager::OnSceneLoad);
}

void DistrictManager::OnSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Location)
        UpdateCurrentDistricts();
}

void DistrictManager::UpdateCurrentDistricts()
{
    isTableRead = true;
    currentDistricts = databaseManager->Find<LocationDistricts>(LocationDistricts::DistrictNamePrefix +
                                                                loadSceneManager->GetCurrentLocationName());
}

const std::string& DistrictManager::GetPedestrianForSector(int sector)
{
    return SpawnOf(sector).GetRandomNpc(static_cast<float>(Generator().NextDouble()));
}

const CarForSpawn* DistrictManager::GetCarForSector(int sector)
{
    return SpawnOf(sector).GetRandomCar(static_cast<float>(Generator().NextDouble()));
}

const SectorSpawn& DistrictManager::SpawnOf(int sector)
{
    static const SectorSpawn nobody;
    if (!isTableRead)
        UpdateCurrentDistricts();
    if (!currentDistricts)
        return nobody;
    const std::vector<SectorSpawn>& sectors = currentDistricts->spawnDistributionBySector;
    if (sector < 0 || sector >= std::ssize(sectors))
        throw std::out_of_range(fmt::format("Invalid sector index: {}/{}", sector, std::ssize(sectors) - 1));
    return sectors[sector];
}
