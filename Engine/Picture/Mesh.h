#pragma once

#include "Engine/Animation/Skin.h"
#include "Engine/Data/Assets.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Picture/MeshShape.h"
#include "Engine/Picture/Painter.h"

#include <span>
#include <vector>

struct MeshVertex
{
    Vector3 position;
    Vector3 normal;
    Vector2 uv;
    PaintColour colour = Colour::White; // its alpha tells the surface, see MeshShape
};

// Triangles of a thing in the world, in one or more parts that are drawn with a material each. Described by shapes in a
// data file, or built in code. A mesh with "bones" hangs its shapes on them. A triangle is seen from the side from
// which its corners run clockwise.
class Mesh final : public Asset, public Tracked
{
public:
    Mesh() = default;
    ~Mesh() override;

    // A square of one metre around the origin, seen from -z, for pictures.
    static Mesh& Quad();

    const std::vector<MeshVertex>& Vertices() const { return Built().vertices; }
    int PartCount() const { return static_cast<int>(Built().parts.size()); }
    std::span<const uint32_t> Triangles(int part) const;
    int TriangleCount() const { return static_cast<int>(Built().indexes.size() / 3); }
    const Bounds& GetBounds() const { return Built().bounds; }

    // Bones and weights; without bones for a rigid mesh.
    const Skin& GetSkin() const { return Built().skin; }

    // The one to draw where nobody sees a difference of so many metres.
    Mesh& Coarse(float difference);

    // The same for its shadow, which pictures on its sides don't change.
    Mesh& CoarseShadow(float difference);

    void SetVertices(std::vector<MeshVertex> newVertices);
    void SetParts(const std::vector<std::vector<uint32_t>>& newParts);
    void SetSkin(Skin newSkin);

    // A direction for each vertex, for outlines. Shaders read it as vertexExtra.
    void SetExtra(std::vector<Vector3> newExtra);
    const std::vector<Vector3>& Extra() const { return extra; }

    struct Source
    {
        const Mesh* mesh;
        Matrix4 matrix; // into the new mesh
    };

    // Fills this mesh with others, all their parts as one or as a part each. Weights are taken over as they stand, with
    // the bones of the first.
    void Combine(std::span<const Source> sources, bool mergeParts = true);

    // Tells meshes apart, to draw like ones together.
    int SortId() const { return sortId; }

    // Draws one part with the shader in use.
    void Draw(int part, int instances);

    void Describe(Fields& fields) override;

private:
    friend class Picture;

    const Mesh& Built() const
    {
        if (!isBuilt)
            const_cast<Mesh*>(this)->Build();
        return *this;
    }
    void Build();
    Mesh* AddCoarser(std::unique_ptr<Mesh> mesh);
    void BuildCoarse(const std::vector<MeshShape>& fine);
    void Hang(const MeshShape& shape);
    uint8_t BoneIndex(const std::string& name) const;
    void FindBounds();
    void Upload();

    struct Part
    {
        int first = 0;
        int count = 0;
    };

    static inline std::unique_ptr<Mesh> quad;
    static inline int lastSortId = 0;
    const int sortId = ++lastSortId;

    // The pose of a bone for which the shapes are made.
    struct MeshBone
    {
        std::string name;
        Vector3 at;
        Quaternion turn;

        void Describe(Fields& fields);
    };

    std::vector<MeshShape> shapes;
    std::vector<MeshBone> bones;
    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> indexes;
    std::vector<Part> parts;
    std::vector<Vector3> extra;
    Skin skin;
    Bounds bounds;
    std::unique_ptr<Mesh> coarser; // the next one with far fewer triangles
    std::unique_ptr<Mesh> solid;   // the simplest one without what lies flat on it; none if that is all
    float coarseness = 0.0f;       // in metres, how much it differs from the finest
    bool isBuilt = false;
    bool haveVerticesChanged = true;
    bool haveTrianglesChanged = true;

    uint32_t layout = 0;
    uint32_t buffers[4] = {}; // vertices, indexes, skin, extra
};
