#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/SkinnedMeshRenderer.h"
#include "Mission/Player/ICombinableMeshContainer.h"
#include "Mission/SkinnedMeshCombiner/ISkinnedMeshCombiner.h"

#include <memory>
#include <vector>

// Makes one mesh for each material of an outfit, so that it is drawn at once. All parts must have the same bones.
class SkinnedMeshCombiner final : public Component, public ISkinnedMeshCombiner
{
public:
    void CombineSkinMeshes(ICombinableMeshContainer& skinMeshInside) override;

    void LateFrame() override;

private:
    using Renderers = std::vector<Ref<SkinnedMeshRenderer>>;

    struct CombineRequest
    {
        Ref<ICombinableMeshContainer> container;
        double createTime; // game time
        Renderers skinnedMeshRenderers;
    };

    struct Combined
    {
        Ref<SkinnedMeshRenderer> renderer;
        std::unique_ptr<Mesh> mesh;
    };

    // What is shown with one material.
    struct Part
    {
        Material* material;
        std::vector<Mesh::Source> sources;
    };

    // False for a renderer that was not made here.
    bool DestroyCombined(const SkinnedMeshRenderer& renderer);
    void ProcessCombineMesh(const Renderers& renderers, SceneObject& root);
    void Show(const Part& part, const SkinnedMeshRenderer& reference, SceneObject& root);

    std::vector<Combined> combinedMeshes;
    std::vector<CombineRequest> combineRequests;
};
