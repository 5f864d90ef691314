#include "Engine/Window/Window.h"

#include "Engine/Log/Log.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Engine/World.h"

#include <GLES3/gl3.h>

#include <GLES2/gl2ext.h>
#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <utility>

struct Window::Handles
{
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
};

namespace
{
[[noreturn]] void Fail(const char* what)
{
    throw std::runtime_error(fmt::format("Cannot {}: {}", what, SDL_GetError()));
}

void StartDisplay()
{
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        Fail("start the display");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
}

bool LoadDriver()
{
    if (SDL_GL_LoadLibrary(nullptr) == 0)
        return true;
    // Some boards have drivers for EGL alone.
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    StartDisplay();
    return SDL_GL_LoadLibrary(nullptr) == 0;
}

void ReadScreen(SDL_Window* window)
{
    int width, height;
    SDL_GL_GetDrawableSize(window, &width, &height);
    Screen::SetSize(width, height);

    const int display = SDL_GetWindowDisplayIndex(window);
    float dpi = 0.0f;
    SDL_GetDisplayDPI(display, nullptr, &dpi, nullptr);
    Screen::SetDpi(dpi);
    SDL_DisplayMode mode;
    if (SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate > 0)
        Screen::SetRefreshRate(static_cast<float>(mode.refresh_rate));
}
}

Window::Window(const Settings& settings)
    : handles(std::make_unique<Handles>()), waitsForDisplay(settings.waitsForDisplay),
      waitsInBackground(settings.waitsInBackground)
{
    if (settings.isHidden)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    StartDisplay();
    // Without a display the library would draw where nobody sees it.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
        throw std::runtime_error("There is no display; --headless plays without one");

    // Keeps the driver loaded until the program ends; what it holds would count as leaked otherwise.
    static const bool isDriverLoaded = LoadDriver();
    if (!isDriverLoaded)
        Fail("load OpenGL ES");
    handles->window =
        SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, settings.width,
                         settings.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!handles->window)
        Fail("open a window");
    handles->context = SDL_GL_CreateContext(handles->window);
    if (!handles->context)
        Fail("draw with OpenGL ES 3");
    // Colours are made for the screen. Some systems would brighten them once more.
    if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control"))
        glDisable(GL_FRAMEBUFFER_SRGB_EXT);
    ReadScreen(handles->window);
    current = this;
    if (SDL_GetCurrentVideoDriver() == std::string_view("x11"))
        OutliveDisplay();
}

Window::~Window()
{
    current = nullptr;
    SDL_GL_DeleteContext(handles->context);
    SDL_DestroyWindow(handles->window);
}

// Left alone, the display's library would end the program in the middle of a frame.
void Window::OutliveDisplay()
{
    using Handler = int (*)(void* display);
    void* library = SDL_LoadObject("libX11.so.6");
    void* setHandler = library ? SDL_LoadFunction(library, "XSetIOErrorHandler") : nullptr;
    if (setHandler)
        reinterpret_cast<Handler (*)(Handler)>(setHandler)([](void*) -> int { SaveAndEnd(); });
}

void Window::SaveAndEnd()
{
    if (std::exchange(current, nullptr)) // or else saving has met the lost display again
    {
        Log::Error("The display is gone");
        World::SetApplicationPaused(true);
    }
    std::fflush(nullptr);
    std::_Exit(EXIT_FAILURE);
}

void Window::ReadEvents()
{
    constexpr int patience = 100; // milliseconds; a signal to end comes without an event
    SetWaiting(MayWait());
    bool mustDraw = !isWaiting;
    SDL_Event event;
    do
        while (mustDraw ? SDL_PollEvent(&event) : SDL_WaitEventTimeout(&event, patience))
        {
            Deal(event);
            OnEvent.Raise(event);
            mustDraw |= !isWaiting || event.type == SDL_WINDOWEVENT; // something lay over it
        }
    while (!mustDraw);
}

void Window::Deal(const SDL_Event& event)
{
    switch (event.type)
    {
    case SDL_QUIT:
        isWaiting = false;
        World::Quit();
        break;
    case SDL_APP_DIDENTERBACKGROUND:
        World::SetApplicationPaused(true);
        break;
    case SDL_APP_DIDENTERFOREGROUND:
        World::SetApplicationPaused(false);
        break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED && current)
            ReadScreen(current->handles->window);
        else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED)
            FocusChanged(true);
        else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            FocusChanged(false);
        break;
    case SDL_KEYDOWN:
        if (event.key.keysym.scancode == SDL_SCANCODE_F11 && !event.key.repeat)
            SwitchFullScreen();
        break;
    }
}

void Window::FocusChanged(bool focused)
{
    World::SetApplicationFocused(focused);
    hasFocus = focused;
    if (focused)
        SetWaiting(false);
}

bool Window::MayWait()
{
    constexpr double settling = 1.0; // seconds
    if (!busy.AreNone())
        settledTime = Time::UnscaledNow() + settling;
    return !hasFocus && current && current->waitsInBackground && Time::UnscaledNow() > settledTime;
}

void Window::SetWaiting(bool wait)
{
    if (std::exchange(isWaiting, wait) != wait)
        World::SetApplicationPaused(wait);
}

void Window::SwitchFullScreen()
{
    if (!current)
        return;
    SDL_Window* window = current->handles->window;
    const bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
    SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Window::Present()
{
    if (current)
        SDL_GL_SwapWindow(current->handles->window);
}

void Window::SetVerticalSync(bool wait)
{
    if (!current)
        return;
    const float refreshes = std::ceil(Screen::RefreshRate() / Screen::TargetFrameRate());
    const int interval = wait && current->waitsForDisplay ? std::max(1, static_cast<int>(refreshes)) : 0;
    // Below 0 a late picture is shown at once, where the driver can do that.
    if (SDL_GL_SetSwapInterval(-interval) != 0)
        SDL_GL_SetSwapInterval(interval);
}

void Window::KeepAwake(bool awake)
{
    if (current)
        awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Window::PutIntoBackground()
{
    if (current)
        SDL_MinimizeWindow(current->handles->window);
}
