#include "Engine/Picture/Picture.h"

#include "Engine/Log/Log.h"
#include "Engine/Picture/Painter.h"
#include "Engine/Picture/ShaderValues.h"
#include "Engine/Picture/Texture.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <utility>

Picture::Picture() = default;

Picture::~Picture()
{
    Texture::white.reset();
    ShaderValues::Global().Clear();
}

void Picture::BeginFrame()
{
    if (Window::IsOpen())
        Window::ReadEvents();
}

void Picture::Draw()
{
    if (!Window::IsOpen())
        return;
    glViewport(0, 0, Screen::Width(), Screen::Height());
    glClearColor(0.35f, 0.6f, 0.9f, 1.0f);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);

    // What comes after paints onto the screen.
    glDisable(GL_DEPTH_TEST);
    Painter::SetProjection(Painter::ScreenProjection());
}

void Picture::EndFrame()
{
    if (!Window::IsOpen())
        return;
    if (!screenshotPath.empty())
    {
        const std::string path = std::exchange(screenshotPath, {});
        try
        {
            Capture().Save(path);
        }
        catch (const std::exception& error)
        {
            Log::Error("{}", error.what());
        }
    }
    Window::Present();
}

Image Picture::Capture()
{
    if (!Window::IsOpen())
        return {};
    // OpenGL begins with the lowest row.
    Image upsideDown(Screen::Width(), Screen::Height());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(0, 0, upsideDown.width, upsideDown.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.pixels.data());
    Image image(upsideDown.width, upsideDown.height);
    for (int y = 0; y < image.height; ++y)
        std::copy_n(upsideDown.At(0, y), size_t(image.width) * 4, image.At(0, image.height - 1 - y));
    return image;
}

void Picture::SaveScreenshot(std::string path)
{
    screenshotPath = std::move(path);
}
