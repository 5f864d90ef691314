/*
 * Tests the merging of clothes in a small scene with a combiner and a figure of two bones. Its
 * four parts cover the cases: two that share material A, one of material B, and a watch whose mesh
 * has two parts. Each test asks for a merge, lets the world run and compares the enabled renderers
 * by name.
 */
#include "Engine/Picture/SkinnedMeshRenderer.h"
#include "Engine/Testing/WorldTest.h"
#include "Mission/Player/ICombinableMeshContainer.h"
#include "Mission/SkinnedMeshCombiner/ISkinnedMeshCombiner.h"

#include <algorithm>

namespace
{
class DressedFigure final : public Component, public ICombinableMeshContainer
{
public:
    SceneObject* GetCombinableObject() const override { return &Object(); }
    void OnMeshCombined() override { ++combined; }
    // Counts the callbacks, so that tests can tell one merge from two.
    int combined = 0;
};
const ComponentClass<DressedFigure> figureClass{"DressedFigure"};

class SkinnedMeshCombinerTest : public WorldTest
{
protected:
    // Gives the scene text of one skinned part with all its shapes on one bone. The order of bones
    // fixes their indexes: Hips is 0, Spine is 1.
    static std::string Part(const std::string& name, const std::string& material, const std::string& bone,
                            int parts = 1)
    {
        std::string shapes;
        for (int i = 0; i < parts; ++i)
            shapes += (i ? ", " : "") + (R"({"bone": ")" + bone + R"(", "part": )" + std::to_string(i) + "}");
        return R"({"name": ")" + name + R"(", "SkinnedMeshRenderer": {"rootBone": "Figure/Hips", "materials": ["/)" +
               material +
               R"("], "mesh": {"class": "Mesh", "bones": [{"name": "Hips"}, {"name": "Spine"}], "shapes": [)" + shapes +
               "]}}}";
    }

    void SetUp() override
    {
        for (const char* material : {"A", "B"})
            ContentFiles::Define(material, R"({"class": "Material", "shader": "/Shaders/World.glsl"})");
        LoadScene(
            R"({"objects": [{"name": "Combiner", "SkinnedMeshCombiner": {}}, {"name": "Figure", "DressedFigure": {},
            "children": [{"name": "Hips", "children": [{"name": "Spine"}]}, )" +
            Part("Shirt", "A", "Spine") + ", " + Part("Cape", "B", "Spine") + ", " + Part("Shoes", "A", "Hips") + ", " +
            Part("Watch", "A", "Hips", 2) + "]}]}");
    }

    void Combine() { Scenes::FindComponent<ISkinnedMeshCombiner>()->CombineSkinMeshes(Figure()); }
    static DressedFigure& Figure() { return *Scenes::FindComponent<DressedFigure>(); }

    // The names of all that is seen.
    static std::vector<std::string> Seen()
    {
        std::vector<std::string> names;
        // Parts that were merged are switched off, so they drop out of the list here.
        for (const auto* renderer : Scenes::FindComponents<SkinnedMeshRenderer>())
            if (renderer->IsEnabled())
                names.push_back(renderer->Object().Name());
        return names;
    }
    using Names = std::vector<std::string>;
};
}

TEST_F(SkinnedMeshCombinerTest, OneMeshForEachMaterial)
{
    Combine();
    // Asked twice on purpose; the single callback checked below shows that the second call added
    // no request.
    Combine();
    EXPECT_EQ(Seen(), (Names{"Shirt", "Cape", "Shoes", "Watch"}));
    world.Run(0.1f);
    // Watch stays on its own because of its two parts; Shirt and Shoes became A, Cape became B.
    EXPECT_EQ(Seen(), (Names{"Watch", "A", "B"}));
    EXPECT_EQ(Figure().combined, 1);

    const Mesh& merged = *Scenes::FindObject("Figure/A")->Get<SkinnedMeshRenderer>()->SharedMesh();
    EXPECT_EQ(merged.PartCount(), 1);
    const auto& influences = merged.GetSkin().influences;
    ASSERT_EQ(influences.size(), merged.Vertices().size());
    // Shirt comes first and hangs on Spine, Shoes come last and hang on Hips.
    EXPECT_EQ(influences.front().bones[0], 1);
    EXPECT_EQ(influences.back().bones[0], 0);
    // The two sources share one bone list instead of adding up to four.
    EXPECT_EQ(merged.GetSkin().bones.size(), 2u);
}

TEST_F(SkinnedMeshCombinerTest, DressingAgainBeginsWithTheParts)
{
    Combine();
    world.Run(0.1f);
    // Inactive children are not gathered, so B gets no mesh this time.
    Scenes::FindObject("Figure/Cape")->SetActive(false);
    Combine();
    // The parts must be back on before the new merge runs.
    EXPECT_TRUE(std::ranges::count(Seen(), "Shirt"));
    world.Run(0.1f);
    EXPECT_EQ(Seen(), (Names{"Watch", "A"}));
    EXPECT_EQ(Figure().combined, 2);
}
