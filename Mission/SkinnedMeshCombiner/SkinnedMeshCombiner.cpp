/*
 * Replaces the separate clothes of a figure by one skinned mesh for each material.
 * CombineSkinMeshes only notes the parts, shows them and removes earlier merged objects; LateFrame
 * does the merging later and tells the container. combinedMeshes owns the merged meshes and is
 * also how merged objects are told apart from real parts.
 */
#include "Mission/SkinnedMeshCombiner/SkinnedMeshCombiner.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Material.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<SkinnedMeshCombiner> componentClass{"SkinnedMeshCombiner", Singleton};

void SkinnedMeshCombiner::CombineSkinMeshes(ICombinableMeshContainer& skinMeshInside)
{
    // A waiting request keeps the parts noted by its first call; further calls add nothing.
    for (const CombineRequest& request : combineRequests)
        if (request.container == &skinMeshInside)
            return;

    CombineRequest request{&skinMeshInside, Time::Now(), {}};
    bool hasParts = false;
    SceneObject* root = skinMeshInside.GetCombinableObject();
    if (!root)
        return;
    for (const auto& child : root->Children())
    {
        auto* renderer = child->IsActive() && !child->IsDestroyed() ? child->Get<SkinnedMeshRenderer>() : nullptr;
        if (!renderer)
            continue;
        hasParts = true;
        // An earlier merge switched the part off; it is seen again until the new merge.
        renderer->SetEnabled(true);
        if (!DestroyCombined(*renderer))
            request.skinnedMeshRenderers.push_back(renderer);
    }
    if (hasParts)
        combineRequests.push_back(std::move(request));
}

bool SkinnedMeshCombiner::DestroyCombined(const SkinnedMeshRenderer& renderer)
{
    const auto found = std::find_if(combinedMeshes.begin(), combinedMeshes.end(),
                                    [&](const Combined& combined) { return combined.renderer == &renderer; });
    if (found == combinedMeshes.end())
        return false;
    // Must precede the erase, which frees the mesh that the renderer still points to.
    found->renderer->SetSharedMesh(nullptr); // it stays until the end of the frame
    found->renderer->Object().Destroy();
    combinedMeshes.erase(found);
    return true;
}

void SkinnedMeshCombiner::LateFrame()
{
    // Backwards, so that erasing an entry moves only those already visited.
    for (size_t i = combineRequests.size(); i-- > 0;)
    {
        // Waits until the request is a frame old. With a delta of 0.25, one made at 10.0 is
        // skipped in that frame, as 0.25 > 0, and goes through at 10.25.
        if (Time::Delta() > Time::Now() - combineRequests[i].createTime)
            continue;
        // Taken out before the callback, so OnMeshCombined can ask for a new merge without meeting
        // its own old request in the duplicate check.
        const CombineRequest request = std::move(combineRequests[i]);
        combineRequests.erase(combineRequests.begin() + i);
        if (!request.container)
            continue;
        if (SceneObject* root = request.container->GetCombinableObject())
            ProcessCombineMesh(request.skinnedMeshRenderers, *root);
        request.container->OnMeshCombined();
    }
}

void SkinnedMeshCombiner::ProcessCombineMesh(const Renderers& renderers, SceneObject& root)
{
    // Those of figures that are gone.
    std::erase_if(combinedMeshes, [](const Combined& combined) { return !combined.renderer; });

    const SkinnedMeshRenderer* reference = nullptr;
    std::vector<Part> parts;
    for (const Ref<SkinnedMeshRenderer>& renderer : renderers)
    {
        if (!renderer || !renderer->SharedMesh())
            continue;
        // The first part with a mesh lends its bones and layer, even if it is not merged itself.
        // Taken before the next check, so it is set whenever parts has an entry.
        if (!reference)
            reference = renderer.Get();
        // A mesh of several parts stays as it is, with its own renderer still on.
        if (renderer->SharedMesh()->PartCount() > 1)
            continue;
        Material* material = renderer->SharedMaterial();
        auto part = std::find_if(parts.begin(), parts.end(), [&](const Part& p) { return p.material == material; });
        if (part == parts.end())
            part = parts.insert(part, {material, {}});
        part->sources.push_back({renderer->SharedMesh(), {}});
        renderer->SetEnabled(false);
    }
    for (const Part& part : parts)
        Show(part, *reference, root);
}

void SkinnedMeshCombiner::Show(const Part& part, const SkinnedMeshRenderer& reference, SceneObject& root)
{
    auto mesh = std::make_unique<Mesh>();
    mesh->Combine(part.sources);
    Skin skin = mesh->GetSkin();
    // Goes with the renderer's bones set below, which come from the same reference.
    skin.bones = reference.SharedMesh()->GetSkin().bones;
    mesh->SetSkin(std::move(skin));

    SceneObject& object = SceneObject::Create(part.material ? part.material->Name() : "Clothes", &root);
    object.SetLayer(reference.Object().Layer());
    auto& renderer = object.Add<SkinnedMeshRenderer>();
    renderer.SetSharedMesh(mesh.get());
    renderer.SetSharedMaterial(part.material);
    renderer.SetBones(reference.Bones());
    renderer.SetRootBone(reference.RootBone());
    // The renderer was given a bare pointer, so the mesh must be kept here as long as it is shown.
    combinedMeshes.push_back({&renderer, std::move(mesh)});
}
