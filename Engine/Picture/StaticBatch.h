#pragma once

#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/Renderer.h"

#include <memory>
#include <span>
#include <utility>
#include <vector>

class MeshRenderer;

// Draws many objects that never move as few. Each can still be switched on and off. In a data file it joins all that is
// below its object.
class StaticBatch final : public Renderer
{
public:
    // Joins these objects under a root. Those with values of their own or on another layer than the root stay alone.
    static void Combine(std::span<SceneObject* const> objects, SceneObject& root);
    static void CombineChildren(SceneObject& root);

    // Pictures are the first to need them, so a game without a window never joins anything.
    static void PrepareAll();

    Bounds WorldBounds() const override { return bounds; }
    void Collect(DrawList& list) const override;

    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class MeshRenderer;

    struct Member
    {
        Ref<MeshRenderer> renderer;
        std::vector<uint32_t> triangles;
        bool isShown = false;
    };

    // Members with one material and level of detail in a square of the map, so that what is out of sight isn't drawn.
    // Small things have groups of their own, since they aren't drawn from afar.
    struct Group
    {
        Material* material;
        bool isSmall;
        int level;
        std::pair<int, int> cell;
        std::unique_ptr<Mesh> mesh;
        std::vector<Member> members;
    };

    // One of many that show the same mesh. They are drawn as such, each with as much detail as one sees.
    struct Copy
    {
        Ref<MeshRenderer> renderer;
        Mesh* mesh;
        Matrix4 toWorld;
        Bounds bounds;
        bool isSmall;
        bool isShown = false;
    };

    void Join();
    void AddMember(MeshRenderer& renderer, int level, bool isSmall, std::vector<std::vector<MeshVertex>>& vertices);
    static void AddPart(MeshRenderer& renderer, const std::vector<MeshVertex>& source,
                        std::span<const uint32_t> triangles, std::vector<MeshVertex>& vertices, Group& group);
    void ShowActiveMembers();
    static bool NoteActiveMembers(Group& group);

    static inline std::vector<StaticBatch*> active;

    std::vector<Group> groups;
    std::vector<Copy> copies;
    Bounds bounds;
    std::vector<Ref<SceneObject>> chosen; // what to join; all below the object when empty
    bool isJoined = false;
    bool hasChanged = false; // a member was switched on or off
};
