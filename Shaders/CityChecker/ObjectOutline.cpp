/*
 * Outlines things by adding two materials of its own, mask and fill, to the list of each renderer
 * found below the object. Prepare() does the costly part at the first switching on: it collects
 * the renderers, copies the materials and gives the meshes smoothed normals. After that, switching
 * on and off only adds and removes the copies. The setters merely raise needsUpdate, and the next
 * Frame() writes the values into the copies; Frame() also ends an outline that ShowNow() no longer
 * prolongs.
 */
#include "Shaders/CityChecker/ObjectOutline.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <map>

static const ComponentClass<ObjectOutline> componentClass{"ObjectOutline"};

void ObjectOutline::BakedNormals::Describe(Fields& fields)
{
    fields("mesh", mesh)("data", data);
}

void ObjectOutline::Describe(Fields& fields)
{
    fields("outlineMode", outlineMode)("outlineColor", outlineColor)("outlineWidth", outlineWidth);
    fields("bakedNormals", bakedNormals)("maskMaterial", maskMaterial)("fillMaterial", fillMaterial);
}

ObjectOutline::~ObjectOutline()
{
    // The renderers hold plain pointers to the two copies, so these must leave the lists before
    // the members are destroyed. After SwitchedOff() there is nothing left to erase, which does no
    // harm.
    RemoveMaterials();
}

void ObjectOutline::SetOutlineMode(OutlineModes mode)
{
    outlineMode = mode;
    needsUpdate = true;
}

void ObjectOutline::SetOutlineColor(const Colour& colour)
{
    outlineColor = colour;
    needsUpdate = true;
}

void ObjectOutline::SetOutlineWidth(float width)
{
    outlineWidth = width;
    needsUpdate = true;
}

void ObjectOutline::ShowNow()
{
    // Called in frame 10 this allows frame 11, and Frame() switches off in frame 12 unless another
    // call has moved the limit. The limit is not taken back, so from the first call on
    // SetEnabled(true) alone does not keep the outline for long.
    lastFrame = Time::FrameCount() + 1;
    SetEnabled(true);
}

// When it is first seen: most of those who have an outline never need it.
void ObjectOutline::Prepare()
{
    for (Renderer* renderer : Object().GetAllInChildren<Renderer>(true))
        renderers.emplace_back(renderer);
    // Without both materials no copy is made. The two are made together, so SwitchedOn() and
    // RemoveMaterials() test just one of them.
    if (!maskMaterial || !fillMaterial)
        return;
    // Copies, because colour, width and depth tests are set for each object; in the shared
    // materials they would change every outline that uses them.
    outlineMaskMaterial = maskMaterial->Copy("OutlineMask (Instance)");
    outlineFillMaterial = fillMaterial->Copy("OutlineFill (Instance)");
    LoadSmoothNormals();
    needsUpdate = true;
}

// Once for each mesh, since all who show it share them. Figures, which have none, are widened along their own.
void ObjectOutline::LoadSmoothNormals() const
{
    for (const MeshRenderer* renderer : Object().GetAllInChildren<MeshRenderer>(true))
    {
        Mesh* mesh = renderer->SharedMesh();
        if (!mesh || !mesh->Extra().empty())
            continue;
        // Baked data is taken as it is, so it must be laid out like the result of SmoothNormals():
        // one normal for each vertex, in the same order.
        const auto baked = std::ranges::find(bakedNormals, mesh, &BakedNormals::mesh);
        mesh->SetExtra(baked == bakedNormals.end() ? SmoothNormals(*mesh) : baked->data);
    }
}

std::vector<Vector3> ObjectOutline::SmoothNormals(const Mesh& mesh)
{
    // Positions are compared exactly, so vertices that lie even a little apart are not joined.
    const auto isBefore = [](const Vector3& a, const Vector3& b)
    { return std::tie(a.x, a.y, a.z) < std::tie(b.x, b.y, b.z); };
    std::map<Vector3, std::vector<size_t>, decltype(isBefore)> places(isBefore);
    std::vector<Vector3> normals;
    for (const MeshVertex& vertex : mesh.Vertices())
    {
        // The size before the normal is added is this vertex's index.
        places[vertex.position].push_back(normals.size());
        normals.push_back(vertex.normal);
    }
    for (const auto& [place, indexes] : places)
    {
        if (indexes.size() < 2)
            continue;
        Vector3 sum;
        for (const size_t index : indexes)
            sum += normals[index];
        // At a cube's corner the normals (1, 0, 0), (0, 1, 0) and (0, 0, 1) add up to (1, 1, 1),
        // and all three vertices get about (0.58, 0.58, 0.58).
        for (const size_t index : indexes)
            normals[index] = sum.Normalised();
    }
    return normals;
}

void ObjectOutline::SwitchedOn()
{
    if (renderers.empty())
        Prepare();
    if (!outlineMaskMaterial)
        return;
    for (const Ref<Renderer>& renderer : renderers)
    {
        if (!renderer)
            continue;
        std::vector<Material*> materials = renderer->SharedMaterials();
        // Without this entry the mask would take the first place in the list, that of the thing's
        // own material. It stays when the copies are removed, so it is not added twice.
        if (materials.empty())
            materials.push_back(nullptr); // the standard one
        materials.insert(materials.end(), {outlineMaskMaterial.get(), outlineFillMaterial.get()});
        renderer->SetSharedMaterials(std::move(materials));
    }
}

void ObjectOutline::SwitchedOff()
{
    RemoveMaterials();
}

void ObjectOutline::RemoveMaterials() const
{
    if (!outlineMaskMaterial)
        return;
    for (const Ref<Renderer>& renderer : renderers)
    {
        if (!renderer)
            continue;
        std::vector<Material*> materials = renderer->SharedMaterials();
        std::erase(materials, outlineMaskMaterial.get());
        std::erase(materials, outlineFillMaterial.get());
        renderer->SetSharedMaterials(std::move(materials));
    }
}

void ObjectOutline::Frame()
{
    // The flag is cleared even if there are no copies; Prepare() raises it again when it makes
    // them.
    if (std::exchange(needsUpdate, false) && outlineFillMaterial)
        UpdateMaterialProperties();
    if (lastFrame >= 0 && Time::FrameCount() > lastFrame)
        SetEnabled(false);
}

void ObjectOutline::UpdateMaterialProperties()
{
    static const int colourId = ShaderValues::IdOf("_OutlineColor"), widthId = ShaderValues::IdOf("_OutlineWidth"),
                     testId = ShaderValues::IdOf("_ZTest");
    using Test = Material::DepthTest;
    struct Tests
    {
        Test mask;
        Test fill;
    };
    // Indexed by the value of OutlineModes, so the rows must keep its order. OutlineHidden, 2,
    // marks the whole shape but fills only behind other things. With OutlineAndSilhouette, 3, the
    // mask marks just what is visible, so the fill also covers the hidden part of the shape.
    constexpr Tests tests[] = {{Test::Always, Test::Always},
                               {Test::Always, Test::LessOrEqual},
                               {Test::Always, Test::Greater},
                               {Test::LessOrEqual, Test::Always},
                               {Test::LessOrEqual, Test::Greater}};
    const Tests& test = tests[static_cast<int>(outlineMode)];
    ShaderValues& fill = outlineFillMaterial->Values();
    fill.SetColour(colourId, outlineColor);
    outlineMaskMaterial->Values().SetFloat(testId, static_cast<float>(test.mask));
    fill.SetFloat(testId, static_cast<float>(test.fill));
    // Without width the fill is no larger than the shape, so only its hidden part can show.
    fill.SetFloat(widthId, outlineMode == OutlineModes::SilhouetteOnly ? 0.0f : outlineWidth);
}
