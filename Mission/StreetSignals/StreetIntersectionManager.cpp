#include "Bindero/Core/Inject.h"
#include "Engine/Data/Fields.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/SectorManager/BySector.h"
#include "Mission/StreetSignals/IStreetIntersectionManager.h"
#include "Mission/StreetSignals/StreetIntersectionContainer.h"

#include <limits>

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
        if (intersections.IsEmpty() || nextTime >= Time::Now())
            return;
        nextTime = Time::Now() + changeLineInterval;
        sectorManager->GetAllActiveSectors(activeSectors);
        for (const Ref<StreetIntersection>& intersection : intersections.In(activeSectors))
            if (intersection)
                intersection->ChangeLine();
    }

    void Describe(Fields& fields) override { fields("changeLineInterval", changeLineInterval); }

private:
    void Prepare(const SceneEventParametrs& parametrs)
    {
        if (parametrs.sceneContainer->sceneType != SceneType::Location)
            return;
        intersections.Clear();
        const auto* container = parametrs.scene->FindComponent<StreetIntersectionContainer>();
        if (!container)
            return;
        for (const Ref<StreetIntersection>& intersection : container->Intersections())
            if (intersection)
            {
                intersections.Add(intersection, intersection->Object().Position(), *sectorManager);
                intersection->ChangeLine();
            }
        nextTime = Time::Now() + changeLineInterval;
    }

    float changeLineInterval = 12.0f; // seconds

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;

    BySector<Ref<StreetIntersection>> intersections;
    std::vector<int> activeSectors; // filled again at each change
    double nextTime = std::numeric_limits<double>::lowest();
};
const ComponentClass<StreetIntersectionManager> componentClass{"StreetIntersectionManager", Singleton};
}
