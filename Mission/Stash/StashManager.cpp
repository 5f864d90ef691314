#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Scene.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/PDOManager/PDOHelper.h"
#include "Mission/SectorManager/BySector.h"
#include "Mission/SemiStaticBatching/SemiStaticBatchingHelper.h"
#include "Mission/Stash/IStashManager.h"

#include <algorithm>

static const ComponentClass<PDOHelper> propsClass{"PDOHelper"};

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
        const SemiStaticBatchingHelper* helper = nullptr;
        const PDOHelper* props = nullptr;
        for (const auto& root : parametrs.scene->Roots())
        {
            if (const auto* found = root->Get<SemiStaticBatchingHelper>())
                helper = found;
            if (const auto* found = root->Get<PDOHelper>())
                props = found;
        }
        if (helper)
            InitStashing(*helper, props);
    }

    // Props are switched by their own manager.
    void InitStashing(const SemiStaticBatchingHelper& helper, const PDOHelper* props)
    {
        isInited = true;
        const auto isProp = [&](const SceneObject& object)
        {
            return props && std::ranges::any_of(props->PseudoDynObjects(), [&](const Ref<Component>& prop)
                                                { return prop && &prop->Object() == &object; });
        };
        for (const Ref<SceneObject>& object : helper.SectorStaticObjects())
        {
            if (!object || isProp(*object))
                continue;
            scenery.Add(object, object->Position(), *sectorManager);
            object->SetActive(sectorManager->IsInActiveSector(object->Position()));
        }
        sectorManager->AddListener<SectorActivateEvent>(this, &StashManager::ShowSectors);
        sectorManager->AddListener<SectorDeactivateEvent>(this, &StashManager::HideSectors);
    }

    void ShowSectors(const SectorEventParametrs& event) { ToggleSectorsObjects(event.sectors, true); }
    void HideSectors(const SectorEventParametrs& event) { ToggleSectorsObjects(event.sectors, false); }

    void ToggleSectorsObjects(std::span<const int> sectors, bool toggle)
    {
        for (const Ref<SceneObject>& object : scenery.In(sectors))
            if (object)
                object->SetActive(toggle);
    }

    Inject<ISectorManager> sectorManager;
    Inject<ILoadSceneManager> loadSceneManager;

    BySector<Ref<SceneObject>> scenery;
    bool isInited = false;
};
static const ComponentClass<StashManager> componentClass{"StashManager", Singleton};
