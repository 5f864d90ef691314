#pragma once

#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/Renderer.h"

// Shows a mesh that hangs on the objects of a skeleton.
class SkinnedMeshRenderer final : public Renderer
{
public:
    Mesh* SharedMesh() const { return mesh; }

    // The bones stay: meshes of one skeleton can be exchanged.
    void SetSharedMesh(Mesh* newMesh) { mesh = newMesh; }

    // In the order of the mesh's skin. Without any, they are looked up by name below the root bone.
    const std::vector<Ref<SceneObject>>& Bones() const { return bones; }
    void SetBones(std::vector<Ref<SceneObject>> newBones) { bones = std::move(newBones); }

    SceneObject* RootBone() const { return rootBone.Get(); }
    void SetRootBone(SceneObject* bone) { rootBone = bone; }

    Bounds WorldBounds() const override;
    void Collect(DrawList& list) const override;

    void Describe(Fields& fields) override;

private:
    void FindBones();

    Mesh* mesh = nullptr;
    Ref<SceneObject> rootBone;
    std::vector<Ref<SceneObject>> bones;

    // Where this frame's poses lie, so that all cameras share them.
    mutable int64_t posedGeneration = -1;
    mutable int firstPose = 0;
};
