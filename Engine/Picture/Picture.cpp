#include "Engine/Picture/Picture.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/CubeTexture.h"
#include "Engine/Picture/Light.h"
#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/Painter.h"
#include "Engine/Picture/PictureSettings.h"
#include "Engine/Picture/PictureSurface.h"
#include "Engine/Picture/Renderer.h"
#include "Engine/Picture/Shadows.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Picture/StaticBatch.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <utility>

namespace
{
std::vector<std::unique_ptr<CameraPicture>> pictures;
std::unique_ptr<Shadows> shadows;

// Without those whose picture a later one covers, as that of a cutscene does.
const std::vector<Camera*>& SeenCameras()
{
    using enum Camera::Background;
    static std::vector<Camera*> seen;
    const auto covers = [](const Camera* camera)
    { return !camera->Target() && (camera->GetBackground() == Sky || camera->GetBackground() == Colour); };
    seen = Camera::Active();
    const auto last = std::find_if(seen.rbegin(), seen.rend(), covers);
    if (last != seen.rend())
        seen.erase(
            std::remove_if(seen.begin(), last.base() - 1, [](const Camera* camera) { return !camera->Target(); }),
            last.base() - 1);
    return seen;
}
}

Picture::Picture()
{
    isWatched = true;
}

Picture::~Picture()
{
    shadows.reset();
    pictures.clear();
    PictureSurface::CloseAll();
    RenderFeature::added.clear();
    RenderTexture::free.clear();
    DrawList::Close();
    Texture::white.reset();
    CubeTexture::whiteCube.reset();
    Mesh::quad.reset();
    ShaderValues::Global().Clear();
}

void Picture::BeginFrame()
{
    if (Window::IsOpen())
        Window::ReadEvents();
}

void Picture::SetQualityLevel(int level)
{
    quality = std::clamp(level, 0, 3);
    shadows.reset();
    PictureSurface::CloseAll();
}

bool Picture::IsDrawing()
{
    return Window::IsOpen() && (isWatched || !screenshotPath.empty());
}

void Picture::Draw()
{
    if (!IsDrawing())
        return;
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(0.0f, 0.0f, 0.0f, 1.0f);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    DrawCameras(SeenCameras());
    PictureSurface::CloseUnused();

    // What comes after paints onto the screen.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, Screen::Width(), Screen::Height());
    glDisable(GL_DEPTH_TEST);
    Painter::SetProjection(Painter::ScreenProjection());
}

void Picture::DrawCameras(const std::vector<Camera*>& cameras)
{
    StaticBatch::PrepareAll();
    Renderer::NoteAll();
    DrawList::Clear();
    if (!shadows)
    {
        shadows = std::make_unique<Shadows>();
        const PictureSettings::Quality& settings = PictureSettings::Get().QualityOf(quality);
        shadows->SetQuality(settings.shadowSize, settings.shadowReach);
    }
    const Camera* main = Camera::Main();
    const Light* light = Light::Current();
    const bool hasShadows = main && light && std::find(cameras.begin(), cameras.end(), main) != cameras.end();
    if (hasShadows)
        shadows->Collect(*main, *light);
    while (pictures.size() < cameras.size())
        pictures.push_back(std::make_unique<CameraPicture>());
    for (size_t i = 0; i < cameras.size(); ++i)
        pictures[i]->Collect(*cameras[i]);

    DrawList::Upload();
    glFrontFace(GL_CW); // the world is left-handed
    Sky::PublishLatest();
    static const int partOfHour = ShaderValues::IdOf("_PartOfHour");
    ShaderValues::Global().SetFloat(partOfHour, static_cast<float>(std::fmod(Time::Now() / 3600.0, 1.0)));
    hasShadows ? shadows->Draw() : shadows->SetNone();

    for (size_t i = 0; i < cameras.size(); ++i)
        pictures[i]->Draw();
    if (std::any_of(cameras.begin(), cameras.end(), [](const Camera* camera) { return !camera->Target(); }))
        PictureSurface::ShowOnScreen();
    drawingCalls = DrawList::CallCount();
    drawnTriangles = DrawList::TriangleCount();
}

void Picture::EndFrame()
{
    if (!IsDrawing())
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
