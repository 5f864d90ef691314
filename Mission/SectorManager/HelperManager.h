#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Scene.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/SectorManager/BySector.h"
#include "Mission/SectorManager/SectorHelper.h"

// Base of the managers of what designers place in a location, such as SpatialObject. Knows which of the objects lie in
// active sectors. They come with the location, from its SectorHelper, and may go before their manager.
template <class T>
class HelperManager : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<ISectorManager, ILoadSceneManager>;

    const std::vector<Ref<T>>& ActiveObjects() const { return activeObjects; }
    const std::vector<Ref<T>>& AllObjects() const { return allObjects; }

    bool ObjectIsActivated(const T& object) const
    {
        const int sector = sectorManager->GetSector(object.Object().Position());
        return std::ranges::find(activeSectors, sector) != activeSectors.end() &&
               std::ranges::any_of(objectsBySector.In(sector),
                                   [&](const Ref<T>& other) { return other.Get() == &object; });
    }

    // Both replace what is in the list.
    void GetObjectsInSector(int sector, std::vector<Ref<T>>& objects) const
    {
        objects.clear();
        AddObjects(sector, objects);
    }
    void GetObjectsInSectors(std::span<const int> sectors, std::vector<Ref<T>>& objects) const
    {
        objects.clear();
        for (int sector : sectors)
            AddObjects(sector, objects);
    }

    void PostResolved() override
    {
        sectorManager->template AddListener<SectorActivateEvent>(this, &HelperManager::SectorActivateHandler);
        sectorManager->template AddListener<SectorDeactivateEvent>(this, &HelperManager::SectorDeactivateHandler);
        sectorManager->GetAllActiveSectors(activeSectors);
        loadSceneManager->template AddListener<LoadSceneEvent>(this, &HelperManager::LoadSceneHandler);
    }

protected:
    // The objects of the location have come.
    virtual void UpdateSectorContainersHandler() {}

    Inject<ISectorManager> sectorManager;
    Inject<ILoadSceneManager> loadSceneManager;

private:
    void AddObjects(int sector, std::vector<Ref<T>>& objects) const
    {
        const std::span<const Ref<T>> added = objectsBySector.In(sector);
        objects.insert(objects.end(), added.begin(), added.end());
    }

    static const SectorHelper<T>* FindHelper(const Scene& scene)
    {
        for (const auto& root : scene.Roots())
            if (const auto* helper = root->template Get<SectorHelper<T>>())
                return helper;
        return nullptr;
    }

    void LoadSceneHandler(const SceneEventParametrs& event)
    {
        if (event.sceneContainer->sceneType != SceneType::Location)
            return;
        loadSceneManager->template RemoveListener<LoadSceneEvent>(this, &HelperManager::LoadSceneHandler);
        const SectorHelper<T>* helper = FindHelper(*event.scene);
        if (!helper)
            return;
        for (const auto& container : helper->SectorContainers())
        {
            if (container.sector < 0 || !objectsBySector.In(container.sector).empty())
                throw std::invalid_argument("Sector " + std::to_string(container.sector) + " is wrong, or there twice");
            for (const Ref<T>& object : container.elements)
                objectsBySector.Add(object, container.sector);
            allObjects.insert(allObjects.end(), container.elements.begin(), container.elements.end());
        }
        GetObjectsInSectors(activeSectors, activeObjects);
        UpdateSectorContainersHandler();
    }

    void SectorActivateHandler(const SectorEventParametrs& event)
    {
        for (int sector : event.sectors)
        {
            activeSectors.push_back(sector);
            AddObjects(sector, activeObjects);
        }
    }

    void SectorDeactivateHandler(const SectorEventParametrs& event)
    {
        for (int sector : event.sectors)
            if (const auto place = std::ranges::find(activeSectors, sector); place != activeSectors.end())
                activeSectors.erase(place);
        GetObjectsInSectors(activeSectors, activeObjects);
    }

    std::vector<Ref<T>> activeObjects;
    std::vector<Ref<T>> allObjects;
    std::vector<int> activeSectors;
    BySector<Ref<T>> objectsBySector;
};
