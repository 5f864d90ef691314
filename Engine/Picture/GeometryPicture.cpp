/*
 * Draws a camera's opaque shapes once more into a texture of numbers, which hold either normals or
 * movement. Collect has to come first: it fills the list, keeps the view-projection of this
 * picture and the one before, and makes the targets that Draw binds. Both kinds of picture share
 * one target, so drawing one replaces the other.
 */
#include "Engine/Picture/GeometryPicture.h"

#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/PictureSurface.h"
#include "Engine/Picture/Renderer.h"

#include <GLES3/gl3.h>

void GeometryPicture::Collect(const Camera& camera)
{
    const Matrix4 now = camera.ProjectionMatrix() * camera.ViewMatrix();
    // The first picture has none before it, so the present matrix stands in and the camera counts
    // as unmoved.
    viewProjectionBefore = viewProjection.value_or(now);
    viewProjection = now;

    history.BeginPicture();
    DrawList::View view = CameraPicture::ViewOf(camera);
    view.history = &history;
    list.Begin(view);
    Renderer::CollectSeen(now, camera.SeenLayers(), list);
    list.Finish();

    // The targets are made again only when the surface has another size.
    const PictureSurface& surface = PictureSurface::For(camera);
    if (numbers && numbers->Width() == surface.Width() && numbers->Height() == surface.Height())
        return;
    numbers = std::make_unique<RenderTexture>(surface.Width(), surface.Height(), RenderTexture::Content::Numbers);
    depth = std::make_unique<RenderTexture>(surface.Width(), surface.Height(), RenderTexture::Content::Depth);
    numbers->UseDepth(*depth);
}

RenderTexture& GeometryPicture::Draw(bool showsMotion)
{
    static const int before = ShaderValues::IdOf("_ViewProjectionBefore"), motion = ShaderValues::IdOf("_ShowsMotion");
    ShaderValues::Global().SetMatrix(before, viewProjectionBefore);
    ShaderValues::Global().SetFloat(motion, showsMotion ? 1.0f : 0.0f);

    numbers->BindTarget();
    // glClear leaves depth alone while the mask is off, as the last material may have left it.
    glDepthMask(true);
    glClearColor(0.0f, 0.0f, 0.0f, 0.0f);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_BLEND);
    glDisable(GL_STENCIL_TEST);
    glDisable(GL_CULL_FACE); // some materials have two sides
    list.DrawOpaque();
    return *numbers;
}
