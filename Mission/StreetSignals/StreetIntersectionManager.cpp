#include "Bindero/Core/Inject.h"
#include "Engine/Data/Fields.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/StreetSignals/IStreetIntersectionManager.h"
#include "Mission/StreetSignals/StreetIntersectionContainer.h"

#include <limits>
#include <map>

namespace
{
// All lights of the active sectors change together.
class StreetIntersectionManager final : public Component, public IStreetIntersectionManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    void PostResolved() override
    {
        loadSceneManager->AddListener<LoadSceneEvent>(this, &StreetIntersectionManager::Prepare);
    }

    void Frame() override
    {
        if (objectsBySectors.empty() || nextTime >= Time::Now())
            return;
        nextTime = Time::Now() + changeLineInterval;
        sectorManager->GetAllActiveSectors(activeSectors);
        for (int sector : activeSectors)
            if (const auto found = objectsBySectors.find(sector); found != objectsBySectors.end())
                for (const Ref<StreetIntersection>& intersection : found->second)
                    if (intersection)
                        intersection->ChangeLine();
    }

    void Describe(Fields& fields) override { fields("changeLineInterval", changeLineInterval); }

private:
    void Prepare(const SceneEventParametrs& parametrs)
    {
        if (parametrs.sceneContainer->sceneType != SceneType::Location)
            return;
        objectsBySectors.clear();
        const auto* container = parametrs.scene->FindComponent<StreetIntersectionContainer>();
        if (!container)
            return;
        for (const Ref<StreetIntersection>& intersection : container->Intersections())
            if (intersection)
            {
                objectsBySectors[sectorManager->GetSector(intersection->Object().Position())].push_back(intersection);
                intersection->ChangeLine();
            }
        nextTime = Time::Now() + changeLineInterval;
    }

    float changeLineInterval = 35.0f; // seconds

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;

    std::map<int, std::vector<Ref<StreetIntersection>>> objectsBySectors;
    std::vector<int> activeSectors; // filled again at each change
    double nextTime = std::numeric_limits<double>::lowest();
};
const ComponentClass<StreetIntersectionManager> componentClass{"StreetIntersectionManager", Singleton};
}
