/*
 * Draws the registered far scenery in a pass with clip distances of its own. Collect works out the
 * projection and the draw list for a camera and adds the pass only if something is in sight. Draw
 * uses what Collect left in these fields, so it relies on Collect having run for the same camera.
 */
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Settings/BackgroundObjectsRegistry.h"

// Draws far scenery for the main camera with a projection that reaches as far as it needs.
class BackgroundObjectsFeature final : public RenderFeature, public RenderPass
{
public:
    void Describe(Fields& fields) override { fields("nearClip", nearClip)("farClip", farClip); }

    bool IsEffect() const override { return false; }

    void Collect(const Camera& camera, std::vector<RenderPass*>& passes) override
    {
        const auto* registry = BackgroundObjectsRegistry::Instance();
        // A camera with a target draws into a texture, and gets no far scenery even when tagged as
        // the main one.
        if (!registry || registry->Renderers().empty() || camera.Object().Tag() != "MainCamera" || camera.Target())
            return;
        // Field of view and aspect stay the camera's own, so the scenery lines up with the rest of
        // the picture.
        projection = Matrix4::Perspective(camera.FieldOfView(), camera.Aspect(), nearClip, farClip);
        // Built from the longer projection, since the camera's own frustum would reject what lies
        // beyond its far distance.
        const Frustum frustum = FrustumOf(projection * camera.ViewMatrix());
        list.Begin({.eye = camera.Object().Position(), .rotation = camera.Object().Rotation()});
        bool isAnySeen = false;
        for (const Ref<MeshRenderer>& renderer : registry->Renderers())
            if (renderer && renderer->IsActiveAndEnabled() && Intersects(frustum, renderer->WorldBounds()))
            {
                renderer->Collect(list);
                isAnySeen = true;
            }
        list.Finish();
        if (isAnySeen)
            passes.push_back(this);
    }

    void Draw(CameraPicture& picture) override
    {
        picture.SetMatrices(picture.GetCamera().ViewMatrix(), projection, true);
        list.DrawOpaque();
    }

private:
    // Set by designers, in metres
    float nearClip = 150.0f;
    float farClip = 1500.0f;

    Matrix4 projection;
    DrawList list;
};
static const AssetClass<BackgroundObjectsFeature> backgroundClass{"BackgroundObjectsFeature"};
