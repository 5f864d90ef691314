#include "Engine/Picture/RenderFeature.h"

#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/GraphicsObjects.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Picture/Painter.h"
#include "Engine/Picture/RenderTexture.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Testing/PictureTest.h"

namespace
{
// Exchanges red and blue of all that was drawn before.
class ExchangeFeature final : public RenderFeature, public RenderPass
{
public:
    void Collect(const Camera&, std::vector<RenderPass*>& passes) override { passes.push_back(this); }

    void Draw(CameraPicture& picture) override
    {
        static const int source = ShaderValues::IdOf("_Source");
        Material material(Shader::Get("Exchange"));
        material.Values().SetTexture(source, &picture.Colour());
        RenderTexture* target = RenderTexture::Take(picture.Colour().Width(), picture.Colour().Height());
        picture.Fill(target, material);
        picture.SetColour(*target);
        RenderTexture::GiveBack(target);
    }
};

// Draws an object with a projection that reaches further than the camera's.
class FarFeature final : public RenderFeature, public RenderPass
{
public:
    explicit FarFeature(const MeshRenderer& renderer) : renderer(renderer) {}

    void Collect(const Camera& camera, std::vector<RenderPass*>& passes) override
    {
        list.Begin({camera.Object().Position(), camera.Object().Rotation()});
        renderer.Collect(list);
        list.Finish();
        passes.push_back(this);
    }

    void Draw(CameraPicture& picture) override
    {
        const Camera& camera = picture.GetCamera();
        picture.SetMatrices(camera.ViewMatrix(),
                            Matrix4::Perspective(camera.FieldOfView(), camera.Aspect(), 50.0f, 500.0f));
        list.DrawOpaque();
    }

private:
    const MeshRenderer& renderer;
    DrawList list;
};
}

class RenderFeatureTest : public PictureTest
{
protected:
    RenderFeatureTest()
    {
        ContentFiles::Define("Shaders/Exchange.glsl", R"(#include "FullScreen.glsl"
uniform sampler2D _Source;
#fragment
out vec4 colour;
void main() { colour = texture(_Source, uv).bgra; }
)");
        ContentFiles::Define("Shaders/Flat.glsl", R"(object vec4 _Color = 1 1 1 1;
uniform mat4 _ViewProjection;
#vertex
void main() { gl_Position = _ViewProjection * vec4(WorldPosition() + vertexNormal * _Color.a, 1.0); }
#fragment
out vec4 colour;
void main() { colour = vec4(_Color.rgb, 1.0); }
)");
        LoadScene(R"({"objects": [
            {"name": "Eye", "tag": "MainCamera", "components": [{"class": "Camera", "fieldOfView": 90, "farDistance": 100,
                "background": "Colour", "backgroundColour": "#000000"}]},
            {"name": "Box", "position": [0, 0, 10], "components": [{"class": "MeshRenderer",
                "mesh": {"class": "Mesh", "shapes": [{"at": [0, -2, 0], "size": [4, 4, 4]}]},
                "materials": [{"class": "Material", "shader": "/Shaders/Flat.glsl", "values": {"_Color": "#ff000000"}}]}]}]})");
        box = Scenes::Active().Find("Box")->Get<MeshRenderer>();
    }

    // Red, green and blue at a place of the picture, x and y -1..1.
    static std::array<int, 3> At(const Image& image, float x, float y)
    {
        const uint8_t* pixel =
            image.At(static_cast<int>((x * 0.5f + 0.5f) * 159), static_cast<int>((0.5f - y * 0.5f) * 119));
        return {pixel[0], pixel[1], pixel[2]};
    }

    const std::array<int, 3> Black{0, 0, 0}, Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255};
    MeshRenderer* box;
};

TEST_F(RenderFeatureTest, PassesReadAndReplaceWhatWasDrawnBeforeThem)
{
    ExchangeFeature feature;
    feature.SetEvent(RenderPass::Event::AfterOpaque);
    EXPECT_EQ(At(Draw(), 0, 0), Red);
    RenderFeature::Add(feature);
    EXPECT_EQ(At(Draw(), 0, 0), Blue);
    Camera::Main()->SetFeatures(false);
    EXPECT_EQ(At(Draw(), 0, 0), Red);
}

TEST_F(RenderFeatureTest, PassesDrawWithMatricesOfTheirOwn)
{
    box->Object().SetPose({0, 0, 200}, {});
    box->Object().SetLocalScale(Vector3::One * 10.0f);
    EXPECT_EQ(At(Draw(), 0, 0), Black);
    FarFeature feature(*box);
    RenderFeature::Add(feature);
    EXPECT_EQ(At(Draw(), 0, 0), Red);
}

// An outline: the first material marks the object's pixels, the second draws a larger one around them.
TEST_F(RenderFeatureTest, FurtherMaterialsDrawTheObjectAgain)
{
    ContentFiles::Define("Mark", R"({"class": "Material", "shader": "/Shaders/Flat.glsl", "stencil": "Mark", "order": 1,
        "values": {"_Color": "#ff000000"}})");
    ContentFiles::Define("Rim",
                         R"({"class": "Material", "shader": "/Shaders/Flat.glsl", "stencil": "Outside", "order": 2,
        "values": {"_Color": "#00ff00ff"}})");
    box->SetSharedMaterials({box->SharedMaterial(), &Assets::Get<Material>("Mark"), &Assets::Get<Material>("Rim")});
    const Image image = Draw();
    EXPECT_EQ(At(image, 0, 0), Red);
    EXPECT_EQ(At(image, 0.2f, 0), Green);
    EXPECT_EQ(At(image, 0.5f, 0), Black);
}

TEST_F(RenderFeatureTest, CamerasFillTexturesThatOthersShow)
{
    RenderTexture texture(64, 64);
    Camera& camera = SceneObject::Create("Second").Add<Camera>();
    camera.SetTarget(&texture);
    EXPECT_EQ(camera.PixelWidth(), 64);
    camera.DrawNow();
    camera.SetEnabled(false);

    box->SharedMaterial()->Values().SetColour(ShaderValues::IdOf("_Color"), {0, 0, 0, 0});
    Draw();
    PaintMesh all;
    const PaintVertex corners[] = {{{0, 0, 0}, {0, 0}, Colour::White},
                                   {{160, 0, 0}, {1, 0}, Colour::White},
                                   {{160, 120, 0}, {1, 1}, Colour::White},
                                   {{0, 120, 0}, {0, 1}, Colour::White}};
    all.Set(corners, std::array<uint32_t, 6>{0, 1, 2, 0, 2, 3});
    Painter::Draw(all, {.texture = &texture});
    EXPECT_EQ(At(Picture::Capture(), 0, 0), Red);
}

TEST_F(RenderFeatureTest, SteadyFramesMakeNothingAnewHoweverLateACameraCame)
{
    ExchangeFeature feature;
    RenderFeature::Add(feature);
    for (int i = 0; i < 70; ++i)
        Draw();
    RenderTexture texture(64, 64);
    SceneObject::Create("Second").Add<Camera>().SetTarget(&texture);
    Draw();
    const int made = GraphicsObjects::madeCount;
    for (int i = 0; i < 70; ++i)
        Draw();
    EXPECT_EQ(GraphicsObjects::madeCount, made);
}
