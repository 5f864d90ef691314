#pragma once

#include "Engine/Objects/Claims.h"
#include "Engine/Objects/Delegate.h"

#include <memory>
#include <string>

union SDL_Event;

// What the game draws on: a window, or a hidden surface of the same kind for pictures without a display. The program
// opens one before the World and closes it after. Without any the game runs the same and draws nothing.
class Window
{
public:
    struct Settings
    {
        std::string title = "Dravon";
        int width = 1280;
        int height = 720;
        bool isHidden = false;
        bool waitsForDisplay = false;   // else any frame rate works, but the picture may tear
        bool waitsInBackground = false; // as a phone does, while another window has the keyboard
    };

    // Fails with a std::runtime_error when there is no way to draw.
    explicit Window(const Settings& settings);
    ~Window();
    Window(const Window&) = delete;

    static bool IsOpen() { return current != nullptr; }

    // Takes what the system has to say. In the background it waits until the picture has to be drawn again. Resizing,
    // focus, background and the wish to close are dealt with here; every event is also told to OnEvent.
    static void ReadEvents();
    static inline Signal<const SDL_Event&> OnEvent;

    // Those who must go on in the background, too.
    static inline Claims busy;

    // Shows what was drawn.
    static void Present();

    // Waits for the display before each picture. At a low target frame rate each stays for several of its refreshes.
    static void SetVerticalSync(bool wait);
    static void KeepAwake(bool awake);

    static void PutIntoBackground();

private:
    static void Deal(const SDL_Event& event);
    static void FocusChanged(bool focused);
    static bool MayWait();
    static void SetWaiting(bool wait);
    static void SwitchFullScreen();
    static void OutliveDisplay();
    [[noreturn]] static void SaveAndEnd();

    static inline Window* current = nullptr;
    static inline bool hasFocus = true;
    static inline bool isWaiting = false;
    static inline double settledTime = 0.0; // when all that was loaded has been seen

    struct Handles;
    const std::unique_ptr<Handles> handles;
    const bool waitsForDisplay;
    const bool waitsInBackground;
};
