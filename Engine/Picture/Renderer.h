#pragma once

#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/Component.h"
#include "Engine/Picture/Material.h"

#include <vector>

class DrawList;

// Something that cameras see while it is active and enabled.
class Renderer : public Component
{
public:
    // Adds those that are seen to the list.
    static void CollectSeen(const Matrix4& viewProjection, LayerMask layers, DrawList& list);

    // Notes where all are now. To be called before drawing.
    static void NoteAll();

    virtual Bounds WorldBounds() const = 0;

    // Adds what it shows to the list.
    virtual void Collect(DrawList& list) const = 0;

    // One for each part of the mesh. Changing a material changes it for all who use it.
    const std::vector<Material*>& SharedMaterials() const { return materials; }
    void SetSharedMaterials(std::vector<Material*> newMaterials) { materials = std::move(newMaterials); }
    Material* SharedMaterial() const { return materials.empty() ? nullptr : materials.front(); }
    void SetSharedMaterial(Material* material);

    // What differs from the material for this renderer alone.
    ShaderValues& Values() { return values; }
    const ShaderValues& Values() const { return values; }

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

protected:
    Renderer() = default;

    std::vector<Material*> materials;
    ShaderValues values;

private:
    // One of this frame, with what decides whether a camera sees it.
    struct Candidate
    {
        const Renderer* renderer;
        Bounds bounds;
        int layer;
    };

    static inline std::vector<Renderer*> active;
    static inline std::vector<Candidate> candidates;
    int index = -1;
};
