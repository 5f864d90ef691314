#include "Engine/Picture/PictureSurface.h"

#include "Engine/Picture/Camera.h"
#include "Engine/Picture/GraphicsObjects.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/PictureSettings.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace
{
const PictureSettings::Quality& CurrentQuality()
{
    return PictureSettings::Get().QualityOf(Picture::QualityLevel());
}

// As many as wanted, or as the card can do.
int SampleCount()
{
    int most = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    return std::min(CurrentQuality().samples, most);
}
}

PictureSurface& PictureSurface::For(const Camera& camera)
{
    return camera.Target() ? OfSize(camera.PixelWidth(), camera.PixelHeight()) : OfScreen();
}

PictureSurface& PictureSurface::OfScreen()
{
    const auto scaled = [](int size)
    { return std::max(1, RoundToInt(static_cast<float>(size) * CurrentQuality().scale)); };
    return OfSize(scaled(Screen::Width()), scaled(Screen::Height()));
}

PictureSurface& PictureSurface::OfSize(int width, int height)
{
    for (const auto& surface : all)
        if (surface->width == width && surface->height == height)
        {
            surface->lastUsed = Time::FrameCount();
            return *surface;
        }
    return *all.emplace_back(std::make_unique<PictureSurface>(width, height, SampleCount()));
}

void PictureSurface::CloseUnused()
{
    std::erase_if(all, [](const auto& surface) { return surface->lastUsed < Time::FrameCount() - 60; });
}

PictureSurface::PictureSurface(int width, int height, int samples)
    : lastUsed(Time::FrameCount()), width(width), height(height)
{
    ++GraphicsObjects::madeCount;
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

void PictureSurface::CopyTo(RenderTexture& target) const
{
    Resolve(target, GL_COLOR_BUFFER_BIT);
}

void PictureSurface::ShowOnScreen()
{
    PictureSurface& surface = OfScreen();
    surface.Colour().BindTarget();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, surface.width, surface.height, 0, 0, Screen::Width(), Screen::Height(), GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}
