#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/RenderTexture.h"
#include "Engine/Picture/Sky.h"
#include "Shaders/Sky/SkyRenderFeature.h"

// The sun's light that waves gather into lines on the ground of the sea. A mesh around the camera covers the water.
class CausticsRendererFeature final : public SkyRenderFeature
{
public:
    CausticsRendererFeature() : SkyRenderFeature(Event::AfterPostProcessing) {}

    void Describe(Fields& fields) override
    {
        SkyRenderFeature::Describe(fields);
        fields("causticMaterial", causticMaterial)("causticMesh", causticMesh)("size", size);
        fields("activateYPosition", activateYPosition)("yPosition", yPosition);
    }

    void Draw(CameraPicture& picture) override
    {
        static const int sun = ShaderValues::IdOf("_MainLightDir"), water = ShaderValues::IdOf("_WaterLevel"),
                         depth = ShaderValues::IdOf("_Depth");
        ShaderValues& global = ShaderValues::Global();
        global.SetMatrix(sun, Matrix4::FromPose({}, Quaternion::Euler(-45.0f, 45.0f, 0.0f)));
        global.SetFloat(water, yPosition + 0.5f * size);
        global.SetTexture(depth, &picture.Depth());
        picture.BindTarget();
        list.DrawTransparent();
    }

protected:
    bool IsComplete() override
    {
        return Require(causticMaterial && causticMesh,
                       "Please make sure a material or mesh is assigned for this feature on the renderer asset.");
    }

    bool Prepare(const Camera& camera, const Sky&) override
    {
        const Vector3 eye = camera.Object().Position();
        if (eye.y > activateYPosition)
            return false;
        list.Begin({eye, camera.Object().Rotation()});
        list.Add({.mesh = causticMesh,
                  .material = causticMaterial,
                  .toWorld = Matrix4::FromPose({eye.x, yPosition, eye.z}, {}, Vector3::One * size)});
        list.Finish();
        return true;
    }

private:
    // Set by designers
    Material* causticMaterial = nullptr;
    Mesh* causticMesh = nullptr;
    float size = 1.0f;              // metres of a side; the water reaches half of it above the mesh's middle
    float activateYPosition = 0.0f; // the camera must be here or below
    float yPosition = 0.0f;         // of the mesh's middle

    DrawList list;
};
static const AssetClass<CausticsRendererFeature> causticsClass{"CausticsRendererFeature"};
