#pragma once

#include "Engine/Picture/Camera.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/RenderFeature.h"

#include <memory>
#include <vector>

class PictureSurface;

// The picture of one camera while it is drawn. Passes of render features work on it.
class CameraPicture
{
public:
    // Gathers what the camera sees; then, once that is uploaded, draws it.
    void Collect(Camera& newCamera);
    void Draw();

    const Camera& GetCamera() const { return *camera; }
    static DrawList::View ViewOf(const Camera& camera);

    // What has been drawn so far, to be read by shaders. Valid until the next call.
    RenderTexture& Colour();
    RenderTexture& Depth();

    // Goes on with another picture of the same size in place of what has been drawn.
    void SetColour(RenderTexture& colour);

    // The next triangles go into the camera's picture. That is so when a pass begins.
    void BindTarget();

    // For the next triangles, which may lie behind all that the camera itself shows. Its own are back when the pass
    // ends.
    void SetMatrices(const Matrix4& view, const Matrix4& projection, bool isBehindAll = false);

    // Draws a material over all of a target, or of the camera's picture where there is none. Its shader gets the uv of
    // each pixel from FullScreen.glsl.
    void Fill(RenderTexture* target, const Material& material, int pass = 0, const ShaderValues* values = nullptr);

private:
    void Clear();
    void DrawSky();
    void Run(RenderPass::Event last);

    Camera* camera = nullptr;
    PictureSurface* surface = nullptr;
    Matrix4 view;
    Matrix4 projection;
    DrawList list;
    std::vector<RenderPass*> passes;
    size_t nextPass = 0;
};
