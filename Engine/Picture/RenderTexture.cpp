#include "Engine/Picture/RenderTexture.h"

#include "Engine/Picture/GraphicsObjects.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

#include <algorithm>

static const AssetClass<RenderTexture> assetClass{"RenderTexture"};

RenderTexture::RenderTexture(int newWidth, int newHeight, Content content) : content(content)
{
    width = std::max(newWidth, 1);
    height = std::max(newHeight, 1);
    CreateTarget();
}

RenderTexture::~RenderTexture()
{
    if (frame && Window::IsOpen())
        glDeleteFramebuffers(1, &frame);
}

void RenderTexture::Describe(Fields& fields)
{
    fields("width", width)("height", height);
}

void RenderTexture::Loaded()
{
    width = std::max(width, 1);
    height = std::max(height, 1);
    CreateTarget();
}

void RenderTexture::CreateTarget()
{
    if (!Window::IsOpen())
        return;
    const bool isDepth = content == Content::Depth || content == Content::Shadow;
    const uint32_t colours = content == Content::Numbers ? GL_RGBA16F : GL_RGBA8;
    ++GraphicsObjects::madeCount;
    glGenTextures(1, &handle);
    BindHandle(WorkUnit);
    glTexStorage2D(GL_TEXTURE_2D, 1, isDepth ? GL_DEPTH24_STENCIL8 : colours, width, height);
    isSmooth = content != Content::Depth;
    ApplySettings();
    if (content == Content::Shadow)
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);

    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, isDepth ? GL_DEPTH_STENCIL_ATTACHMENT : GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D,
                           handle, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void RenderTexture::BindTarget()
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, width, height);
}

void RenderTexture::UseDepth(const RenderTexture& depth)
{
    BindTarget();
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, depth.handle, 0);
}

RenderTexture* RenderTexture::Take(int width, int height, Content content)
{
    if (!Window::IsOpen())
        return nullptr;
    const auto fits = [&](const auto& texture)
    { return texture->width == width && texture->height == height && texture->content == content; };
    const auto found = std::find_if(free.begin(), free.end(), fits);
    if (found == free.end())
        return new RenderTexture(width, height, content);
    RenderTexture* texture = found->release();
    free.erase(found);
    return texture;
}

void RenderTexture::GiveBack(RenderTexture* texture)
{
    constexpr size_t MostKept = 8;
    if (texture)
        free.emplace_back(texture);
    if (free.size() > MostKept)
        free.erase(free.begin());
}
