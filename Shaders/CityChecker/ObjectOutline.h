#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Component.h"

#include <memory>
#include <vector>

class Material;
class Mesh;
class Renderer;

// Draws a line around its object and all below it: a material marks their pixels, another draws them a little larger
// wherever nothing is marked.
class ObjectOutline final : public Component
{
public:
    // Silhouettes fill what other things hide.
    NAMED_MEMBER_ENUM(OutlineModes, OutlineAll = 0, OutlineVisible = 1, OutlineHidden = 2, OutlineAndSilhouette = 3,
                      SilhouetteOnly = 4)

    ~ObjectOutline() override;

    OutlineModes OutlineMode() const { return outlineMode; }
    const Colour& OutlineColor() const { return outlineColor; }
    float OutlineWidth() const { return outlineWidth; }
    void SetOutlineMode(OutlineModes mode);
    void SetOutlineColor(const Colour& colour);
    void SetOutlineWidth(float width);

    // Until the next frame is over. To be called once a frame while the outline shall be seen.
    void ShowNow();

    // One direction for all vertices at the same place, so that the larger shell has no gaps at edges.
    static std::vector<Vector3> SmoothNormals(const Mesh& mesh);

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Frame() override;

private:
    // Normals that were worked out before.
    struct BakedNormals
    {
        Mesh* mesh = nullptr;
        std::vector<Vector3> data;

        void Describe(Fields& fields);
    };

    void Prepare();
    void LoadSmoothNormals() const;
    void UpdateMaterialProperties();
    void RemoveMaterials() const;

    // Set by designers
    OutlineModes outlineMode = OutlineModes::OutlineAll;
    Colour outlineColor;
    float outlineWidth = 2.0f; // 0..10
    std::vector<BakedNormals> bakedNormals;
    Material* maskMaterial = nullptr;
    Material* fillMaterial = nullptr;

    std::vector<Ref<Renderer>> renderers;
    std::unique_ptr<Material> outlineMaskMaterial;
    std::unique_ptr<Material> outlineFillMaterial;
    bool needsUpdate = false;
    int64_t lastFrame = -1; // to be shown in, -1 for ever
};
