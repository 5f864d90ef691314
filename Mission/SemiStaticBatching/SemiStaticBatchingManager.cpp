/*
 * Gathers the mesh renderers of a location into groups and has StaticBatch join each group under
 * one root. The first location to load sets it off: ApplyStaticBatching goes through the helper's
 * lists, AddToSector finds the sector of an object, Add sorts its renderers into volumes, and
 * Combine makes a root for each volume. The list of volumes is filled and emptied within that one
 * pass.
 */
#include "Bindero/Core/Inject.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Picture/StaticBatch.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SemiStaticBatching/SemiStaticBatchingHelper.h"

#include <algorithm>
#include <stdexcept>

static const ComponentClass<SemiStaticBatchingHelper> helperClass{"SemiStaticBatchingHelper"};

// Joins the scenery of a location, so that it takes few drawing calls: what lies in a sector by material, and what
// belongs to the whole city by material. What a StaticBatch of its own joins already is left to that.
class SemiStaticBatchingManager final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, ISectorManager>;

    void Describe(Fields& fields) override { fields("volumePrefab", volumePrefab); }

    void PostResolved() override
    {
        loadSceneManager->AddListener<LoadSceneEvent>(this, &SemiStaticBatchingManager::OnSceneLoad);
    }

private:
    // Doesn't get mixed up with the -1 that GetSector gives on the far edge, since AddToSector
    // asks IsInCity first, which refuses that edge.
    static constexpr int WholeCity = -1;

    // What becomes one.
    struct Volume
    {
        int sector;
        // The joined root has a single layer, so objects of different layers can't share a volume.
        int layer;
        Material* material;
        std::vector<SceneObject*> objects;
    };

    void OnSceneLoad(const SceneEventParametrs& event)
    {
        if (event.sceneContainer->sceneType != SceneType::Location)
            return;
        // Only the first location counts: listening ends here even if none of its roots has a
        // helper.
        loadSceneManager->RemoveListener<LoadSceneEvent>(this, &SemiStaticBatchingManager::OnSceneLoad);
        for (const auto& root : event.scene->Roots())
            if (const auto* helper = root->Get<SemiStaticBatchingHelper>())
                return ApplyStaticBatching(*helper);
    }

    void ApplyStaticBatching(const SemiStaticBatchingHelper& helper)
    {
        for (const Ref<SceneObject>& object : helper.SectorStaticObjects())
            if (object)
                AddToSector(*object);
        for (const Ref<SceneObject>& object : helper.StaticGlobal())
            if (object)
                Add(*object, WholeCity);
        for (const Volume& volume : volumes)
            Combine(volume);
        // The pointers to scene objects aren't kept beyond the joining.
        volumes.clear();
    }

    void AddToSector(SceneObject& object)
    {
        // Asked first, because GetSector throws for places beyond the city.
        if (sectorManager->IsInCity(object.Position()))
            Add(object, sectorManager->GetSector(object.Position()));
        else
            Log::Warning("{} lies outside the city and is drawn alone", object.PlaceName());
    }

    void Add(SceneObject& object, int sector)
    {
        if (object.GetInParents<StaticBatch>())
            return;
        for (MeshRenderer* renderer : object.GetAllInChildren<MeshRenderer>(true))
        {
            const int layer = renderer->Object().Layer();
            // Renderers without a material are grouped with the standard one, so Combine can
            // always take a name from it.
            Material* material = renderer->SharedMaterial() ? renderer->SharedMaterial() : &Material::Standard();
            auto volume = std::ranges::find_if(
                volumes, [&](const Volume& other)
                { return other.sector == sector && other.layer == layer && other.material == material; });
            // The search ended at the end, so this appends and keeps the order. The returned
            // iterator is needed because growing may have moved the vector.
            if (volume == volumes.end())
                volume = volumes.insert(volume, {sector, layer, material, {}});
            volume->objects.push_back(&renderer->Object());
        }
    }

    void Combine(const Volume& volume) const
    {
        const bool isGlobal = volume.sector == WholeCity;
        SceneObject& root = volumePrefab ? SceneObject::Copy(*volumePrefab) : SceneObject::Create({});
        // Sector 55 with the material Materials/World gives Volume_55_Materials/World.
        root.SetName(isGlobal ? "GlobalStaticVolume_" + volume.material->Name()
                              : fmt::format("Volume_{}_{}", volume.sector, volume.material->Name()));
        root.SetPosition(isGlobal ? Vector3::Zero : sectorManager->GetSectorCenter(volume.sector));
        // A copied prefab may be inactive, and its volume has to be seen all the same.
        root.SetActive(true);
        root.SetLayer(volume.layer);
        StaticBatch::Combine(volume.objects, root);
    }

    Ref<SceneObject> volumePrefab; // set by designers; an empty object when none

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;

    std::vector<Volume> volumes; // in the order in which their first objects came
};
static const ComponentClass<SemiStaticBatchingManager> componentClass{"SemiStaticBatchingManager", Singleton};
