/*
 * Turns shapes into vertices and triangles, ties them to bones, and keeps a chain of ever simpler
 * meshes for where detail doesn't count. Build, or SetVertices with SetParts, fills the arrays and
 * raises the flags of change, and Draw uploads what has changed before it draws. Each mesh owns
 * the next coarser one.
 */
#include "Engine/Picture/Mesh.h"

#include "Engine/Picture/GraphicsObjects.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>

static const AssetClass<Mesh> assetClass{"Mesh"};

namespace
{
// Of simpler meshes, in metres.
constexpr float Coarsenesses[] = {0.03f, 0.07f, 0.15f, 0.35f};
// A simpler mesh with more than 65 triangles for each 100 of the finer one is dropped.
constexpr float WorthIt = 0.65f; // of the triangles that the next finer one has
}

Mesh::~Mesh()
{
    // A mesh that was never uploaded has nothing to delete, and without a window the OpenGL calls
    // have nothing to act on.
    if (!layout || !Window::IsOpen())
        return;
    glDeleteVertexArrays(1, &layout);
    glDeleteBuffers(4, buffers);
}

Mesh& Mesh::Quad()
{
    if (!quad)
    {
        quad = std::make_unique<Mesh>();
        const Vector3 normal = -Vector3::Forward;
        quad->SetVertices({{{-0.5f, -0.5f, 0}, normal, {0, 0}},
                           {{-0.5f, 0.5f, 0}, normal, {0, 1}},
                           {{0.5f, 0.5f, 0}, normal, {1, 1}},
                           {{0.5f, -0.5f, 0}, normal, {1, 0}}});
        quad->SetParts({{0, 1, 2, 0, 2, 3}});
    }
    return *quad;
}

void Mesh::Describe(Fields& fields)
{
    fields("shapes", shapes)("bones", bones);
}

void Mesh::MeshBone::Describe(Fields& fields)
{
    fields("name", name)("at", at)("turn", turn);
}

void Mesh::Build()
{
    isBuilt = true;
    // The inverse of a bone's pose at rest takes vertices into the space of the bone, from where
    // its present pose can carry them on.
    for (const MeshBone& bone : bones)
        skin.bones.push_back({bone.name, Matrix4::FromPose(bone.at, bone.turn).Inverse()});

    std::vector<std::vector<uint32_t>> triangles;
    for (const MeshShape& shape : shapes)
    {
        // Parts outside 0 to 15 go to the nearest: 20 becomes 15. Gaps stay as empty parts, so a
        // lone shape with part 2 makes three.
        const int part = std::clamp(shape.part, 0, 15);
        if (part >= static_cast<int>(triangles.size()))
            triangles.resize(part + 1);
        shape.Build(vertices, triangles[part]);
        if (!skin.bones.empty())
            Hang(shape);
    }
    haveVerticesChanged = true;
    FindBounds();
    SetParts(triangles);
    // Coarser meshes have a coarseness above 0 and make none of their own, or this would never
    // end. It has to run before the shapes are let go.
    if (coarseness == 0.0f)
        BuildCoarse(shapes);
    shapes = {};
}

void Mesh::BuildCoarse(const std::vector<MeshShape>& fine)
{
    // Each try is measured against the last mesh kept. From 1000 triangles, one with 700 is
    // dropped and one with 500 is kept; the next may then have 325 at most.
    Mesh* last = this;
    for (const float difference : Coarsenesses)
    {
        auto mesh = std::make_unique<Mesh>();
        mesh->coarseness = difference;
        mesh->bones = bones;
        for (const MeshShape& shape : fine)
            mesh->shapes.push_back(shape.Coarse(difference));
        last = last->AddCoarser(std::move(mesh));
    }
    // Meshes with bones get no form without panels, so CoarseShadow uses the common chain for
    // them.
    if (!bones.empty())
        return;
    auto bare = std::make_unique<Mesh>();
    bare->coarseness = Coarsenesses[std::size(Coarsenesses) - 1];
    for (const MeshShape& shape : fine)
        if (shape.kind != MeshShape::Kind::Panel)
            bare->shapes.push_back(shape.Coarse(bare->coarseness));
    // Where there are only panels nothing would be left, and solid stays empty.
    if (bare->TriangleCount() > 0)
        solid = std::move(bare);
}

// Keeps it if it is much simpler. Returns the simplest one.
Mesh* Mesh::AddCoarser(std::unique_ptr<Mesh> mesh)
{
    if (static_cast<float>(mesh->TriangleCount()) > WorthIt * static_cast<float>(TriangleCount()))
        return this;
    coarser = std::move(mesh);
    return coarser.get();
}

Mesh& Mesh::Coarse(float difference)
{
    Built();
    Mesh* mesh = this;
    // Coarseness grows along the chain, so the walk can stop at the first mesh beyond the limit.
    // If 0.07 and 0.35 were kept, a difference of 0.2 gives the one of 0.07.
    while (mesh->coarser && mesh->coarser->coarseness <= difference)
        mesh = mesh->coarser.get();
    return *mesh;
}

Mesh& Mesh::CoarseShadow(float difference)
{
    Built();
    return solid && difference >= solid->coarseness ? *solid : Coarse(difference);
}

// Gives the vertices of a shape that was just built their bones.
void Mesh::Hang(const MeshShape& shape)
{
    // There is one influence for each vertex built so far, so their count tells where this shape
    // begins. All its vertices first hang on the shape's bone; only tubes go on to choose by ring.
    const size_t first = skin.influences.size();
    skin.influences.resize(vertices.size(), {{BoneIndex(shape.bone)}, {1.0f}});
    if (shape.kind != MeshShape::Kind::Tube || shape.rings.empty())
        return;
    // A tube counts as one vertex, then rings of equal size, then one more vertex; hence the 2.
    const size_t sides = (vertices.size() - first - 2) / shape.rings.size();
    for (size_t i = first; i < vertices.size(); ++i)
    {
        // With 3 rings of 8 there are 26 vertices: 0 to 8 belong to ring 0, 9 to 16 to ring 1, and
        // the rest to ring 2. The limits put the single vertices with the first and the last ring.
        const size_t ring = std::min((std::max(i, first + 1) - first - 1) / sides, shape.rings.size() - 1);
        const auto& [at, size, bone, otherBone] = shape.rings[ring];
        if (otherBone.empty())
            skin.influences[i] = {{BoneIndex(bone)}, {1.0f}};
        else
            skin.influences[i] = {{BoneIndex(bone), BoneIndex(otherBone)}, {0.5f, 0.5f}};
    }
}

uint8_t Mesh::BoneIndex(const std::string& name) const
{
    for (size_t i = 0; i < bones.size(); ++i)
        if (bones[i].name == name)
            return static_cast<uint8_t>(i);
    // A name that no bone has leads to the first bone.
    return 0;
}

std::span<const uint32_t> Mesh::Triangles(int part) const
{
    // The part has to exist. The span points into indexes, so it holds only until SetParts is
    // called.
    const Part& range = Built().parts[part];
    return {indexes.data() + range.first, static_cast<size_t>(range.count)};
}

void Mesh::SetVertices(std::vector<MeshVertex> newVertices)
{
    isBuilt = haveVerticesChanged = true;
    // The simpler forms were made from the old vertices.
    coarser.reset();
    solid.reset();
    vertices = std::move(newVertices);
    FindBounds();
}

void Mesh::SetParts(const std::vector<std::vector<uint32_t>>& newParts)
{
    indexes.clear();
    parts.clear();
    for (const std::vector<uint32_t>& part : newParts)
    {
        // All parts share one array: parts of 6 and 3 indexes become {0, 6} and {6, 3}.
        parts.push_back({static_cast<int>(indexes.size()), static_cast<int>(part.size())});
        indexes.insert(indexes.end(), part.begin(), part.end());
    }
    isBuilt = haveTrianglesChanged = true;
}

void Mesh::SetSkin(Skin newSkin)
{
    skin = std::move(newSkin);
    haveVerticesChanged = true;
    // Coarser meshes have other vertices and keep their own influences. These name bones by index,
    // so new bones have to come in the same order.
    for (Mesh* mesh = coarser.get(); mesh; mesh = mesh->coarser.get())
        mesh->skin.bones = skin.bones;
}

void Mesh::SetExtra(std::vector<Vector3> newExtra)
{
    Built();
    extra = std::move(newExtra);
    haveVerticesChanged = true;
}

void Mesh::FindBounds()
{
    if (vertices.empty())
    {
        bounds = {};
        return;
    }
    // Starts at a vertex, as a box begun at the origin would always include it.
    bounds = {vertices.front().position, {}};
    for (const MeshVertex& vertex : vertices)
        bounds.Include(vertex.position);
}

void Mesh::Combine(std::span<const Source> sources, bool mergeParts)
{
    std::vector<MeshVertex> newVertices;
    std::vector<std::vector<uint32_t>> newParts;
    Skin newSkin;
    for (const Source& source : sources)
    {
        // Indexes move on by the vertices already there: after 100 of them, 0, 1, 2 become 100,
        // 101, 102.
        const auto first = static_cast<uint32_t>(newVertices.size());
        for (MeshVertex vertex : source.mesh->Vertices())
        {
            vertex.position = source.matrix.TransformPoint(vertex.position);
            vertex.normal = source.matrix.TransformDirection(vertex.normal).Normalised();
            newVertices.push_back(vertex);
        }
        const Skin& otherSkin = source.mesh->GetSkin();
        // The first source with bones lends them to the whole. Influences are taken as they are,
        // so all sources with bones need the same ones in the same order.
        if (newSkin.bones.empty())
            newSkin.bones = otherSkin.bones;
        newSkin.influences.insert(newSkin.influences.end(), otherSkin.influences.begin(), otherSkin.influences.end());
        for (int part = 0; part < source.mesh->PartCount(); ++part)
        {
            // Merged, everything lands in one part; otherwise sources with 2 and 3 parts make 5.
            if (newParts.empty() || !mergeParts)
                newParts.emplace_back();
            for (const uint32_t index : source.mesh->Triangles(part))
                newParts.back().push_back(first + index);
        }
    }
    skin = std::move(newSkin);
    extra.clear();
    SetVertices(std::move(newVertices));
    SetParts(newParts);

    // Most of what is combined has simpler forms, and so has the whole.
    if (coarseness > 0.0f)
        return;
    // Each step joins the sources' own simpler forms. The inner Combine has a coarseness and
    // returns above, so this goes only one level deep.
    Mesh* last = this;
    for (const float difference : Coarsenesses)
    {
        std::vector<Source> coarse;
        for (const Source& source : sources)
            coarse.push_back({&const_cast<Mesh*>(source.mesh)->Coarse(difference), source.matrix});
        auto mesh = std::make_unique<Mesh>();
        mesh->coarseness = difference;
        mesh->Combine(coarse, mergeParts);
        last = last->AddCoarser(std::move(mesh));
    }
}

namespace
{
template <class T>
void Fill(uint32_t kind, uint32_t buffer, const std::vector<T>& data)
{
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(data.size() * sizeof(T)), data.data(), GL_STATIC_DRAW);
}

// Reads from the array buffer bound at this moment, so Fill has to come before it. With
// isFraction, bytes from 0 to 255 arrive as 0 to 1.
void Attribute(int location, int count, uint32_t type, bool isFraction, size_t size, size_t offset)
{
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, count, type, isFraction, static_cast<GLsizei>(size),
                          reinterpret_cast<const void*>(offset));
}
}

void Mesh::Upload()
{
    if (!layout)
    {
        ++GraphicsObjects::madeCount;
        glGenVertexArrays(1, &layout);
        glGenBuffers(4, buffers);
    }
    // The vertex array remembers the index buffer and the attributes, so it is bound before they
    // are set, and Draw needs to bind nothing else.
    glBindVertexArray(layout);
    if (haveTrianglesChanged)
        Fill(GL_ELEMENT_ARRAY_BUFFER, buffers[1], indexes);
    haveTrianglesChanged = false;
    if (!haveVerticesChanged)
        return;
    haveVerticesChanged = false;
    Fill(GL_ARRAY_BUFFER, buffers[0], vertices);
    Attribute(0, 3, GL_FLOAT, false, sizeof(MeshVertex), offsetof(MeshVertex, position));
    Attribute(1, 3, GL_FLOAT, false, sizeof(MeshVertex), offsetof(MeshVertex, normal));
    Attribute(2, 2, GL_FLOAT, false, sizeof(MeshVertex), offsetof(MeshVertex, uv));
    Attribute(3, 4, GL_UNSIGNED_BYTE, true, sizeof(MeshVertex), offsetof(MeshVertex, colour));
    // The skin is used only with one influence for each vertex, so one that doesn't fit newly set
    // vertices is passed over.
    if (skin.influences.size() == vertices.size() && !vertices.empty())
    {
        Fill(GL_ARRAY_BUFFER, buffers[2], skin.influences);
        glEnableVertexAttribArray(4);
        // Bone indexes stay whole numbers in the shader, where Attribute would make them floats.
        glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, sizeof(Skin::Influence), nullptr);
        Attribute(5, 4, GL_FLOAT, false, sizeof(Skin::Influence), offsetof(Skin::Influence, weights));
    }
    if (!extra.empty())
    {
        Fill(GL_ARRAY_BUFFER, buffers[3], extra);
        Attribute(6, 3, GL_FLOAT, false, sizeof(Vector3), 0);
    }
}

void Mesh::Draw(int part, int instances)
{
    Built();
    if (haveVerticesChanged || haveTrianglesChanged)
        Upload();
    // Asking for a part that isn't there draws nothing.
    if (part < 0 || part >= static_cast<int>(parts.size()))
        return;
    glBindVertexArray(layout);
    // The start is counted in bytes, four for each index: a part that begins at index 6 starts at
    // byte 24.
    glDrawElementsInstanced(GL_TRIANGLES, parts[part].count, GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(size_t(parts[part].first) * 4), instances);
}
