#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Mission/District/IDistrictManager.h"

class IDatabaseManager;
class ILoadSceneManager;
class LocationDistricts;
struct SceneEventParametrs;
struct SectorSpawn;

// Chooses by the table of the current location. Without one nobody lives there.
class DistrictManager final : public Component, public IDistrictManager, public IPostResolved
{
public:
    void PostResolved() override;

    const std::string& GetPedestrianForSector(int sector) override;
    const CarForSpawn* GetCarForSector(int sector) override;

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs);
    void UpdateCurrentDistricts();
    const SectorSpawn& SpawnOf(int sector);

    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;

    const LocationDistricts* currentDistricts = nullptr; // none for a location without a table
    bool isTableRead = false;
};
