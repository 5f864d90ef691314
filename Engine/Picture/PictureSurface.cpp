#include "Engine/Picture/PictureSurface.h"

#include "Engine/Picture/Picture.h"
#include "Engine/Picture/PictureSettings.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

PictureSurface& PictureSurface::OfSize(int width, int height)
{
    for (const auto& surface : all)
        if (surface->width == width && surface->height == height)
            return *surface;
    const int samples = PictureSettings::Get().QualityOf(Picture::QualityLevel()).samples;
    return *all.emplace_back(std::make_unique<PictureSurface>(width, height, samples));
}

PictureSurface::PictureSurface(int width, int height, int samples) : width(width), height(height)
{
    glGenFramebuffers(1, &frame);
    glGenRenderbuffers(2, buffers);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    const uint32_t formats[] = {GL_RGBA8, GL_DEPTH24_STENCIL8};
    const uint32_t places[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_STENCIL_ATTACHMENT};
    for (int i = 0; i < 2; ++i)
    {
        glBindRenderbuffer(GL_RENDERBUFFER, buffers[i]);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, formats[i], width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, places[i], GL_RENDERBUFFER, buffers[i]);
    }
}

PictureSurface::~PictureSurface()
{
    if (!Window::IsOpen())
        return;
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(2, buffers);
}

void PictureSurface::Bind() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, width, height);
}

void PictureSurface::Resolve(RenderTexture& target, uint32_t what) const
{
    target.BindTarget();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, what, GL_NEAREST);
}

RenderTexture& PictureSurface::Colour()
{
    if (!colour)
        colour = std::make_unique<RenderTexture>(width, height);
    Resolve(*colour, GL_COLOR_BUFFER_BIT);
    return *colour;
}

RenderTexture& PictureSurface::Depth()
{
    if (!depth)
        depth = std::make_unique<RenderTexture>(width, height, RenderTexture::Content::Depth);
    Resolve(*depth, GL_DEPTH_BUFFER_BIT);
    return *depth;
}

void PictureSurface::CopyTo(RenderTexture* target)
{
    if (target)
        return Resolve(*target, GL_COLOR_BUFFER_BIT);
    Colour().BindTarget();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}
