#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Matrix4.h"
#include "Engine/Maths/Quaternion.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Picture/Material.h"

#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <utility>
#include <vector>

class Mesh;
class PoseHistory;
class Texture;

// What one picture shows, put in order so that like things are drawn together. Its memory is used again each frame.
class DrawList
{
public:
    // A value of one object that stands nowhere else, such as the colour of a particle.
    using OwnValue = std::pair<int, Vector4>;

    struct View
    {
        Vector3 eye;
        Quaternion rotation;
        bool isFlat = false;    // without perspective
        bool isShadow = false;  // only depth counts
        float smallest = 0.0f;  // metres from corner to corner; what is smaller is left out
        float sharpness = 0.0f; // the same for each metre of distance

        // Metres by which shapes may differ from the truth, and the same for each metre of distance.
        float coarseness = 0.0f;
        float farCoarseness = 0.0f;

        // With one, only the shapes of opaque things count, and where they were a picture ago; see GeometryPicture.
        PoseHistory* history = nullptr;

        bool IsPlain() const { return isShadow || history; } // materials make no difference
    };

    void Begin(const View& newView);
    const View& GetView() const { return view; }

    // What lies outside isn't seen.
    void Limit(const Frustum& space) { limits.push_back(space); }
    bool Sees(const Bounds& bounds) const;

    // How much something at a distance from the eye may differ from the truth.
    float CoarsenessAt(float distance) const { return view.coarseness + view.farCoarseness * std::max(0.0f, distance); }

    struct Part
    {
        Mesh* mesh;
        int index = 0;
        Material* material = nullptr; // the standard one when none
        Matrix4 toWorld;
        const ShaderValues* values = nullptr; // of its renderer
        Texture* texture = nullptr;           // in place of the material's "_MainTex"
        int poses = 0;                        // a place that AddPoses returned
        int posesBefore = 0;                  // the same a picture ago, or its matrix then; 0 for what never moves
        float distance = -1.0f;               // from the eye; that of its origin when below 0
    };
    void Add(const Part& part, std::initializer_list<OwnValue> own = {});

    // All parts with their materials. Where there are more materials, the last part is drawn again with each.
    void Add(Mesh& mesh, const std::vector<Material*>& materials, const Matrix4& toWorld, const ShaderValues& values,
             int poses = 0);

    // Sorts, and writes what shaders read of each object. To be called once, before Upload.
    void Finish();

    void DrawOpaque() const { Draw(0, firstTransparent); }
    void DrawTransparent() const { Draw(firstTransparent, commands.size()); }

    // Poses of bones for all lists of this frame: from a vertex at rest to the world.
    static int AddPoses(const std::vector<Matrix4>& poses);

    // Forgets what was uploaded. Each Generation has its own objects and poses.
    static void Clear();
    static int64_t Generation() { return generation; }
    static void Upload();

    // At the end of the game.
    static void Close();

    // Drawing calls and triangles since Clear.
    static int CallCount() { return calls; }
    static int TriangleCount() { return triangles; }

private:
    struct Item
    {
        Mesh* mesh;
        Material* material;
        const ShaderValues* values;
        Texture* texture;
        float rows[12];
        int part;
        int poses;
        int posesBefore;
        int firstOwn;
        int ownCount;
    };

    struct Command
    {
        Mesh* mesh;
        Material* material;
        const ShaderValues* values; // those that make it a call of its own
        Texture* texture;
        int part;
        int first;
        int count;
        bool isSkinned;
    };

    int AddPosesBefore(const void* renderer, const Mesh& mesh, const Matrix4& toWorld, int poses) const;
    float DistanceTo(const Vector3& point) const;
    uint64_t KeyOf(const Item& item, float distance, bool tellsDistance) const;
    bool NeedsOwnCall(const Item& item) const;
    bool Joins(const Command& command, const Item& item) const;
    void Write(const Item& item) const;
    void Draw(size_t from, size_t to) const;

    static inline int64_t generation = 0;
    static inline int calls = 0;
    static inline int triangles = 0;

    View view;
    std::vector<Frustum> limits;
    std::vector<Item> items;
    std::vector<OwnValue> ownValues;
    std::vector<std::pair<uint64_t, uint32_t>> order;
    std::vector<Command> commands;
    size_t firstTransparent = 0;
};
