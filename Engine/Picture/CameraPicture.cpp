/*
 * Draws the picture of one camera in two phases. Collect fills the draw list with what the camera
 * sees and gathers the passes of render features, sorted by event; Draw then goes through opaque
 * things, sky and transparent things, and lets Run carry out the passes that are due in between.
 * Passes may change target, matrices and depth range, so Run sets these again after each one. Draw
 * relies on the camera, matrices and passes that Collect has left behind.
 */
#include "Engine/Picture/CameraPicture.h"

#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Painter.h"
#include "Engine/Picture/PictureSurface.h"
#include "Engine/Picture/Renderer.h"
#include "Engine/Picture/Shader.h"

#include <GLES3/gl3.h>

#include <algorithm>

// In radians. What looks smaller than these two or three pixels is left out.
static constexpr float SmallestAngle = 0.004f;

// Of the picture's height. Shapes may differ from the truth by as much.
static constexpr float SmallestPart = 1.0f / 400.0f;

// The part of all depths that is for what the camera itself shows, as Seen.glsl has it. Behind that lies far scenery,
// and the sky at 1.
static constexpr float OwnDepths = 0.999f;

DrawList::View CameraPicture::ViewOf(const Camera& camera)
{
    // The height seen at a distance d is 2 * d / m[1][1], of which SmallestPart may be wrong. At
    // 60 degrees m[1][1] is about 1.73, which allows some 0.29 metres at 100 metres. In an
    // orthographic picture distance makes nothing smaller, so both values are 0.
    return {.eye = camera.Object().Position(),
            .rotation = camera.Object().Rotation(),
            .isFlat = camera.IsOrthographic(),
            .sharpness = camera.IsOrthographic() ? 0.0f : SmallestAngle,
            .farCoarseness = camera.IsOrthographic() ? 0.0f : 2.0f * SmallestPart / camera.ProjectionMatrix().m[1][1]};
}

void CameraPicture::Collect(Camera& newCamera)
{
    camera = &newCamera;
    view = camera->ViewMatrix();
    projection = camera->ProjectionMatrix();
    list.Begin(ViewOf(*camera));
    Renderer::CollectSeen(projection * view, camera->SeenLayers(), list);
    list.Finish();

    passes.clear();
    nextPass = 0;
    // Features that are no effects take part even when the camera has its features switched off.
    for (RenderFeature* feature : RenderFeature::All())
        if (camera->HasFeatures() || !feature->IsEffect())
            Guarded("a render feature", [&] { feature->Collect(*camera, passes); });
    // Stable, so that passes of the same event keep the order in which the features added them.
    std::stable_sort(passes.begin(), passes.end(),
                     [](const RenderPass* a, const RenderPass* b) { return a->GetEvent() < b->GetEvent(); });
}

void CameraPicture::Draw()
{
    surface = &PictureSurface::For(*camera);
    BindTarget();
    Clear();
    SetMatrices(view, projection);
    list.DrawOpaque();
    Run(RenderPass::Event::AfterOpaque);
    if (camera->GetBackground() == Camera::Background::Sky)
        DrawSky();
    Run(RenderPass::Event::BeforeTransparents);
    list.DrawTransparent();
    Run(RenderPass::Event::AfterPostProcessing);
    // The narrowed range is state of the context and would otherwise hold for whatever is drawn
    // next.
    glDepthRangef(0.0f, 1.0f);
    if (camera->Target())
        surface->CopyTo(*camera->Target());
}

void CameraPicture::Clear()
{
    const Camera::Background background = camera->GetBackground();
    if (background == Camera::Background::Nothing)
        return;
    // glClear heeds the write masks, and DrawTriangle, for one, leaves that for depth switched
    // off.
    glColorMask(true, true, true, true);
    glDepthMask(true);
    glStencilMask(0xff);
    const ::Colour& colour = camera->BackgroundColour();
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    // Picture keeps the colours that are there and clears only depth and stencil, so that its own
    // things aren't hidden by earlier ones.
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT |
            (background == Camera::Background::Picture ? 0 : GL_COLOR_BUFFER_BIT));
}

void CameraPicture::Run(RenderPass::Event last)
{
    // Takes up where the last call stopped, and also runs passes of earlier events that haven't
    // had their turn. This works only because the passes are sorted.
    for (; nextPass < passes.size() && passes[nextPass]->GetEvent() <= last; ++nextPass)
    {
        BindTarget();
        // Fill switches the test off, so an earlier pass may have left it so.
        glEnable(GL_DEPTH_TEST);
        Guarded("a render pass", [&] { passes[nextPass]->Draw(*this); });
        BindTarget();
        SetMatrices(view, projection);
    }
}

RenderTexture& CameraPicture::Colour()
{
    return surface->Colour();
}

RenderTexture& CameraPicture::Depth()
{
    return surface->Depth();
}

void CameraPicture::BindTarget()
{
    surface->Bind();
}

void CameraPicture::SetMatrices(const Matrix4& newView, const Matrix4& newProjection, bool isBehindAll)
{
    // The two ranges meet at OwnDepths, so scenery drawn as behind all can't cover the camera's
    // own things, whatever its distance in its own matrices.
    isBehindAll ? glDepthRangef(OwnDepths, 1.0f) : glDepthRangef(0.0f, OwnDepths);
    static const int viewProjection = ShaderValues::IdOf("_ViewProjection"), back = ShaderValues::IdOf("_ToWorld"),
                     position = ShaderValues::IdOf("_CameraPosition");
    const Matrix4 matrix = newProjection * newView;
    // The eye is that of the camera, even when a pass brings a view of its own.
    const Vector3 eye = camera->Object().Position();
    ShaderValues& global = ShaderValues::Global();
    global.SetMatrix(viewProjection, matrix);
    global.SetMatrix(back, matrix.Inverse());
    global.SetVector(position, {eye.x, eye.y, eye.z, 1.0f});
    Painter::SetProjection(matrix);
}

void CameraPicture::SetColour(RenderTexture& colour)
{
    static const int source = ShaderValues::IdOf("_Source");
    Material copy(Shader::Get("Copy"));
    copy.Values().SetTexture(source, &colour);
    Fill(nullptr, copy);
}

namespace
{
void UseMaterial(const Material& material, int pass, const ShaderValues* values)
{
    material.GetShader()->Program({.pass = pass}).Use({values, &material.Values(), &ShaderValues::Global()});
    material.ApplyState();
}

// Over the whole picture; see FullScreen.glsl.
void DrawTriangle()
{
    // Set after the material's state, so that this has the last word. The depths stay as they are,
    // and with no vertex array bound the shader has to find the corners by itself.
    glDepthMask(false);
    glDisable(GL_CULL_FACE);
    glBindVertexArray(0);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}
}

void CameraPicture::Fill(RenderTexture* target, const Material& material, int pass, const ShaderValues* values)
{
    // The target stays bound afterwards: a pass that goes on with the camera's picture has to call
    // BindTarget first.
    target ? target->BindTarget() : BindTarget();
    UseMaterial(material, pass, values);
    glDisable(GL_DEPTH_TEST);
    DrawTriangle();
}

void CameraPicture::DrawSky()
{
    UseMaterial(Assets::Get<Material>("Materials/Sky"), 0, nullptr);
    // Opened up to 1, where the sky lies, behind OwnDepths. Unlike Fill this leaves the depth test
    // alone, so that what is nearer can hide the sky. The range is narrowed again for the
    // transparent things.
    glDepthRangef(0.0f, 1.0f);
    DrawTriangle();
    glDepthRangef(0.0f, OwnDepths);
}
