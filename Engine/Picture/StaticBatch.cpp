#include "Engine/Picture/StaticBatch.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/MeshRenderer.h"

#include <algorithm>
#include <map>

namespace
{
constexpr float SmallSize = 3.0f;            // metres from corner to corner
constexpr float SmallThingsDistance = 90.0f; // from which nobody misses them
constexpr int ManyCopies = 4;                // of a mesh
constexpr float CellSize = 250.0f;

// A copy of a small thing is gone from so many times its size away. It shrinks before, so that none vanishes at once.
constexpr float CopiesReach = 50.0f;

float ShownSize(const Bounds& copy, const Vector3& eye)
{
    constexpr float fading = 0.3f; // of the way
    const float way = Distance(copy.centre, eye) / (CopiesReach * copy.Size().Length());
    return Clamp01((1.0f - way) / fading);
}

// How much the levels of detail differ from the truth, in metres.
constexpr float BatchCoarsenesses[] = {0.0f, 0.15f, 0.35f};
constexpr int BatchLevels = static_cast<int>(std::size(BatchCoarsenesses));

constexpr int ShadowLevel = BatchLevels; // as coarse as the last one, for shadows alone

int BatchLevelFor(float coarseness, bool isShadow)
{
    if (isShadow)
        coarseness *= 2.0f; // nobody sees the walls themselves there
    if (isShadow && coarseness >= BatchCoarsenesses[BatchLevels - 1])
        return ShadowLevel;
    int level = BatchLevels - 1;
    while (level > 0 && BatchCoarsenesses[level] > coarseness)
        --level;
    return level;
}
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

    std::map<const Mesh*, int> counts;
    for (const MeshRenderer* renderer : renderers)
        ++counts[renderer->SharedMesh()];

    std::vector<std::vector<MeshVertex>> vertices; // of each group
    for (MeshRenderer* renderer : renderers)
    {
        Mesh* mesh = renderer->SharedMesh();
        const bool isPlain = renderer->Values().IsEmpty() && renderer->Object().Layer() == Object().Layer();
        if (!mesh || !isPlain || renderer->batch)
            continue;
        const Bounds box = renderer->WorldBounds();
        const bool isSmall = box.Size().Length() < SmallSize;
        if (groups.empty() && copies.empty())
            bounds = box;
        bounds.Include(box);
        if (counts[mesh] >= ManyCopies)
            copies.push_back({renderer, mesh, renderer->Object().WorldMatrix(), box, isSmall});
        else
            for (int level = 0; level <= (isSmall ? 0 : ShadowLevel); ++level)
                AddMember(*renderer, level, isSmall, vertices);
        renderer->JoinBatch(*this);
    }
    for (size_t i = 0; i < groups.size(); ++i)
        groups[i].mesh->SetVertices(std::move(vertices[i]));
}

void StaticBatch::AddMember(MeshRenderer& renderer, int level, bool isSmall,
                            std::vector<std::vector<MeshVertex>>& vertices)
{
    Mesh& fine = *renderer.SharedMesh();
    const Mesh& mesh = level == ShadowLevel ? fine.CoarseShadow(BatchCoarsenesses[BatchLevels - 1])
                                            : fine.Coarse(BatchCoarsenesses[level]);
    const Vector3 place = renderer.WorldBounds().centre / CellSize;
    const std::pair cell{RoundToInt(place.x), RoundToInt(place.z)};
    for (int part = 0; part < mesh.PartCount(); ++part)
    {
        const auto& materials = renderer.SharedMaterials();
        Material* material = part < static_cast<int>(materials.size()) ? materials[part] : nullptr;
        auto group = std::ranges::find_if(groups,
                                          [&](const Group& other) {
                                              return other.material == material && other.isSmall == isSmall &&
                                                     other.level == level && other.cell == cell;
                                          });
        if (group == groups.end())
        {
            group = groups.insert(groups.end(), {material, isSmall, level, cell, std::make_unique<Mesh>(), {}});
            vertices.emplace_back();
        }
        AddPart(renderer, mesh.Vertices(), mesh.Triangles(part), vertices[group - groups.begin()], *group);
    }
}

void StaticBatch::AddPart(MeshRenderer& renderer, const std::vector<MeshVertex>& source,
                          std::span<const uint32_t> triangles, std::vector<MeshVertex>& vertices, Group& group)
{
    const Matrix4& toWorld = renderer.Object().WorldMatrix();
    Member& member = group.members.emplace_back(Member{&renderer, {}, false});

    // Only what this part uses of the vertices.
    std::vector<uint32_t> places(source.size(), UINT32_MAX);
    for (const uint32_t index : triangles)
    {
        if (places[index] == UINT32_MAX)
        {
            MeshVertex vertex = source[index];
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
    for (Copy& copy : copies)
        copy.isShown = copy.renderer && copy.renderer->IsShownByBatch();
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
        const bool isShown = member.renderer && member.renderer->IsShownByBatch();
        isDifferent |= isShown != member.isShown;
        member.isShown = isShown;
    }
    return isDifferent;
}

void StaticBatch::Collect(DrawList& list) const
{
    const Vector3& eye = list.GetView().eye;
    const bool hasSmallThings = Distance(bounds.ClosestPoint(eye), eye) <= SmallThingsDistance;
    for (const Group& group : groups)
    {
        const Bounds& box = group.mesh->GetBounds();
        if (group.mesh->TriangleCount() == 0 || !list.Sees(box))
            continue;
        const float distance = Distance(box.ClosestPoint(eye), eye);
        if (group.isSmall ? hasSmallThings
                          : group.level == BatchLevelFor(list.CoarsenessAt(distance), list.GetView().isShadow))
            list.Add({.mesh = group.mesh.get(), .material = group.material, .distance = distance});
    }
    for (const Copy& copy : copies)
    {
        const float size = copy.isSmall ? ShownSize(copy.bounds, eye) : 1.0f;
        if (copy.isShown && size > 0.0f && list.Sees(copy.bounds))
            list.Add(*copy.mesh, copy.renderer->SharedMaterials(),
                     size < 1.0f ? copy.toWorld * Matrix4::FromPose({}, {}, Vector3::One * size) : copy.toWorld,
                     copy.renderer->Values());
    }
}
