#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Scene.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/PDOManager/PDOHelper.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/Stash/IStashManager.h"
#include "Mission/Stash/SemiStaticBatchingHelper.h"

#include <algorithm>
#include <map>

static const ComponentClass<PDOHelper> propsClass{"PDOHelper"};
static const ComponentClass<SemiStaticBatchingHelper> helperClass{"SemiStaticBatchingHelper"};

class StashManager final : public Component, public IStashManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, ISectorManager>;

    void PostResolved() override { loadSceneManager->AddListener<LoadSceneEvent>(this, &StashManager::OnSceneLoad); }

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs)
    {
        if (isInited || parametrs.sceneContainer->sceneType != SceneType::Location)
            return;
        const SemiStaticBatchingHelper* scenery = nullptr;
        const PDOHelper* props = nullptr;
        for (const auto& root : parametrs.scene->Roots())
        {
            if (const auto* found = root->Get<SemiStaticBatchingHelper>())
                scenery = found;
            if (const auto* found = root->Get<PDOHelper>())
                props = found;
        }
        if (scenery)
            InitStashing(*scenery, props);
    }

    // Props are switched by their own manager.
    void InitStashing(const SemiStaticBatchingHelper& scenery, const PDOHelper* props)
    {
        isInited = true;
        const auto isProp = [&](const SceneObject& object)
        {
            return props && std::ranges::any_of(props->PseudoDynObjects(), [&](const Ref<Component>& prop)
                                                { return prop && &prop->Object() == &object; });
        };
        std::vector<int> activeSectors;
        sectorManager->GetAllActiveSectors(activeSectors);
        for (const Ref<SceneObject>& object : scenery.SectorStaticObjects())
        {
            if (!object || isProp(*object))
                continue;
            const int sector = sectorManager->GetSector(object->Position());
            objectsMap[sector].push_back(object);
            object->SetActive(std::ranges::find(activeSectors, sector) != activeSectors.end());
        }
        sectorManager->AddListener<SectorActivateEvent>(this, &StashManager::ShowSectors);
        sectorManager->AddListener<SectorDeactivateEvent>(this, &StashManager::HideSectors);
    }

    void ShowSectors(const SectorEventParametrs& event) { ToggleSectorsObjects(event.sectors, true); }
    void HideSectors(const SectorEventParametrs& event) { ToggleSectorsObjects(event.sectors, false); }

    void ToggleSectorsObjects(std::span<const int> sectors, bool toggle)
    {
        for (int sector : sectors)
            if (const auto found = objectsMap.find(sector); found != objectsMap.end())
                for (const Ref<SceneObject>& object : found->second)
                    if (object)
                        object->SetActive(toggle);
    }

    Inject<ISectorManager> sectorManager;
    Inject<ILoadSceneManager> loadSceneManager;

    std::map<int, std::vector<Ref<SceneObject>>> objectsMap; // by sector
    bool isInited = false;
};
static const ComponentClass<StashManager> componentClass{"StashManager", Singleton};
