#include "Engine/Picture/SkinnedMeshRenderer.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/DrawList.h"

static const ComponentClass<SkinnedMeshRenderer> componentClass{"SkinnedMeshRenderer"};

void SkinnedMeshRenderer::Describe(Fields& fields)
{
    Renderer::Describe(fields);
    fields("mesh", mesh)("rootBone", rootBone)("bones", bones);
}

void SkinnedMeshRenderer::FindBones()
{
    if (!mesh || !rootBone)
        return;
    for (const Skin::Bone& bone : mesh->GetSkin().bones)
    {
        Ref<SceneObject>& found = bones.emplace_back();
        rootBone->Visit(
            [&](SceneObject& object)
            {
                if (!found && object.Name() == bone.object)
                    found = &object;
                return !found;
            });
    }
}

Bounds SkinnedMeshRenderer::WorldBounds() const
{
    // A figure may stretch in any direction, but not further than it is tall.
    const SceneObject& centre = rootBone ? *rootBone : Object();
    const float reach = mesh ? mesh->GetBounds().Size().Length() * 0.6f : 0.0f;
    return {centre.Position(), Vector3::One * reach};
}

void SkinnedMeshRenderer::Collect(DrawList& list) const
{
    if (!mesh)
        return;
    if (posedGeneration != DrawList::Generation())
    {
        if (bones.empty())
            const_cast<SkinnedMeshRenderer*>(this)->FindBones();
        posedGeneration = DrawList::Generation();
        static std::vector<Matrix4> poses;
        poses.clear();
        const std::vector<Skin::Bone>& skin = mesh->GetSkin().bones;
        for (size_t i = 0; i < skin.size(); ++i)
        {
            const SceneObject* bone = i < bones.size() ? bones[i].Get() : nullptr;
            poses.push_back((bone ? *bone : Object()).WorldMatrix() * skin[i].bindPose);
        }
        firstPose = DrawList::AddPoses(poses);
    }
    list.Add(*mesh, materials, Object().WorldMatrix(), values, firstPose);
}
