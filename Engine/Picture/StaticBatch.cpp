#include "Engine/Picture/StaticBatch.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/MeshRenderer.h"

#include <algorithm>

namespace
{
constexpr float SmallSize = 3.0f;            // metres from corner to corner
constexpr float SmallThingsDistance = 90.0f; // from which nobody misses them
}

static const ComponentClass<StaticBatch> componentClass{"StaticBatch"};

void StaticBatch::Combine(std::span<SceneObject* const> objects, SceneObject& root)
{
    if (!objects.empty())
        root.Add<StaticBatch>().chosen.assign(objects.begin(), objects.end());
}

void StaticBatch::CombineChildren(SceneObject& root)
{
    root.Add<StaticBatch>();
}

void StaticBatch::PrepareAll()
{
    for (StaticBatch* batch : active)
    {
        if (!batch->isJoined)
            batch->Join();
        if (batch->hasChanged)
            batch->ShowActiveMembers();
    }
}

void StaticBatch::SwitchedOn()
{
    Renderer::SwitchedOn();
    active.push_back(this);
}

void StaticBatch::SwitchedOff()
{
    Renderer::SwitchedOff();
    std::erase(active, this);
}

void StaticBatch::Join()
{
    isJoined = hasChanged = true;
    std::vector<MeshRenderer*> renderers;
    if (chosen.empty())
        renderers = Object().GetAllInChildren<MeshRenderer>(true);
    for (const Ref<SceneObject>& object : chosen)
        if (MeshRenderer* renderer = object ? object->Get<MeshRenderer>() : nullptr)
            renderers.push_back(renderer);

    std::vector<std::vector<MeshVertex>> vertices; // of each group
    for (MeshRenderer* renderer : renderers)
    {
        Mesh* mesh = renderer->SharedMesh();
        const bool isPlain = renderer->Values().IsEmpty() && renderer->Object().Layer() == Object().Layer();
        if (!mesh || !isPlain || renderer->batch)
            continue;
        const bool isSmall = renderer->WorldBounds().Size().Length() < SmallSize;
        for (int part = 0; part < mesh->PartCount(); ++part)
        {
            const auto& materials = renderer->SharedMaterials();
            Material* material = part < static_cast<int>(materials.size()) ? materials[part] : nullptr;
            auto group = std::find_if(groups.begin(), groups.end(),
                                      [&](const Group& other)
                                      { return other.material == material && other.isSmall == isSmall; });
            if (group == groups.end())
            {
                group = groups.insert(groups.end(), {material, isSmall, std::make_unique<Mesh>(), {}});
                vertices.emplace_back();
            }
            AddMember(*renderer, part, vertices[group - groups.begin()], *group);
        }
        renderer->JoinBatch(*this);
    }

    for (size_t i = 0; i < groups.size(); ++i)
    {
        groups[i].mesh->SetVertices(std::move(vertices[i]));
        const Bounds& box = groups[i].mesh->GetBounds();
        i == 0 ? bounds = box : (bounds.Include(box), bounds);
    }
}

void StaticBatch::AddMember(MeshRenderer& renderer, int part, std::vector<MeshVertex>& vertices, Group& group)
{
    const Mesh& mesh = *renderer.SharedMesh();
    const Matrix4& toWorld = renderer.Object().WorldMatrix();
    const std::span<const uint32_t> triangles = mesh.Triangles(part);
    Member& member = group.members.emplace_back(Member{&renderer, {}, false});

    // Only what this part uses of the vertices.
    std::vector<uint32_t> places(mesh.Vertices().size(), UINT32_MAX);
    for (const uint32_t index : triangles)
    {
        if (places[index] == UINT32_MAX)
        {
            MeshVertex vertex = mesh.Vertices()[index];
            vertex.position = toWorld.TransformPoint(vertex.position);
            vertex.normal = toWorld.TransformDirection(vertex.normal).Normalised();
            places[index] = static_cast<uint32_t>(vertices.size());
            vertices.push_back(vertex);
        }
        member.triangles.push_back(places[index]);
    }
}

void StaticBatch::ShowActiveMembers()
{
    hasChanged = false;
    for (Group& group : groups)
    {
        if (!NoteActiveMembers(group))
            continue;
        std::vector<uint32_t> shown;
        for (const Member& member : group.members)
            if (member.isShown)
                shown.insert(shown.end(), member.triangles.begin(), member.triangles.end());
        group.mesh->SetParts({shown});
    }
}

// False when they are the same as before, as after the whole batch was away.
bool StaticBatch::NoteActiveMembers(Group& group)
{
    bool isDifferent = false;
    for (Member& member : group.members)
    {
        const bool isShown = member.renderer && member.renderer->IsActiveAndEnabled();
        isDifferent |= isShown != member.isShown;
        member.isShown = isShown;
    }
    return isDifferent;
}

void StaticBatch::Collect(DrawList& list) const
{
    const Vector3& eye = list.GetView().eye;
    const float distance = Distance(bounds.ClosestPoint(eye), eye);
    const bool isFar = distance > SmallThingsDistance;
    for (const Group& group : groups)
        if (group.mesh->TriangleCount() > 0 && !(group.isSmall && isFar))
            list.Add({.mesh = group.mesh.get(), .material = group.material, .distance = distance});
}
