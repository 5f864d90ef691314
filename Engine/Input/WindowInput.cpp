#include "Engine/Input/Input.h"
#include "Engine/Input/InputSystem.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

#include <SDL.h>

#include <algorithm>
#include <utility>

namespace
{
constexpr int Mouse = -1;
constexpr const char* RightButton = "Right Mouse"; // a key to the game
constexpr const char* LeftButton = "Left Mouse";   // while the right one looks round

SDL_Point placeOfPointer; // before it was hidden

// SDL counts from the upper left corner, and in a window's own units rather than pixels.
Vector2 MousePosition(uint32_t windowId, int x, int y)
{
    int width = Screen::Width();
    int height = Screen::Height();
    if (SDL_Window* window = SDL_GetWindowFromID(windowId))
        SDL_GetWindowSize(window, &width, &height);
    return {(x + 0.5f) / width * Screen::Width(), (1.0f - (y + 0.5f) / height) * Screen::Height()};
}

Vector2 FingerPosition(const SDL_TouchFingerEvent& finger)
{
    return {finger.x * Screen::Width(), (1.0f - finger.y) * Screen::Height()};
}

Vector2 WayOfMouse(const SDL_MouseMotionEvent& motion)
{
    return {static_cast<float>(motion.xrel), static_cast<float>(-motion.yrel)};
}

// Then no edge of the screen stops the mouse. Returns how far it has gone since the press, which SDL would forget.
Vector2 HidePointer(const SDL_MouseButtonEvent& press)
{
    Vector2 way;
    SDL_Event event;
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_MOUSEMOTION, SDL_MOUSEMOTION) == 1)
        if (event.motion.state & SDL_BUTTON_RMASK)
            way += WayOfMouse(event.motion);
    placeOfPointer = {press.x, press.y};
    SDL_SetRelativeMouseMode(SDL_TRUE);
    return way;
}

void ShowPointer()
{
    SDL_SetRelativeMouseMode(SDL_FALSE);
    SDL_WarpMouseInWindow(nullptr, placeOfPointer.x, placeOfPointer.y);
}
}

InputSystem::InputSystem()
{
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // else each finger would also come as a mouse
    Input::SetTyping(false); // SDL begins with it on: an input method would take the letters
    Window::OnEvent.Add({this, &InputSystem::WindowTold});
}

void Input::SetTyping(bool typing)
{
    isTyping = typing;
    if (Window::IsOpen())
        typing ? SDL_StartTextInput() : SDL_StopTextInput();
}

std::string InputSystem::SignOnKey(const std::string& key)
{
    const std::string sign = SDL_GetKeyName(SDL_GetKeyFromScancode(SDL_GetScancodeFromName(key.c_str())));
    const bool isLatin = std::ranges::all_of(sign, [](char letter) { return (letter & 0x80) == 0; });
    return isLatin && !sign.empty() ? sign : key;
}

// The left button is a finger, but a key while the right one looks round. Whoever presses both at once can't tell which
// was first. A finger that was there before goes on: it may hold the stick.
void InputSystem::PressMouse(const SDL_MouseButtonEvent& button)
{
    constexpr uint32_t atOnce = 250; // milliseconds
    if (button.button == SDL_BUTTON_LEFT)
    {
        isLeftHeld = true;
        leftPressTime = button.timestamp;
        if (isRightHeld)
            Input::PressKey(LeftButton);
        else
            Input::Press(Mouse, MousePosition(button.windowID, button.x, button.y));
    }
    else if (button.button == SDL_BUTTON_RIGHT)
    {
        isRightHeld = true;
        const Vector2 way = HidePointer(button);
        Input::PressKey(RightButton);
        Input::TravelMouse(way);
        if (!isLeftHeld || button.timestamp - leftPressTime > atOnce)
            return;
        Input::Lose(Mouse);
        Input::PressKey(LeftButton);
    }
}

void InputSystem::ReleaseMouse(const SDL_MouseButtonEvent& button)
{
    if (button.button == SDL_BUTTON_LEFT)
    {
        isLeftHeld = false;
        Input::ReleaseKey(LeftButton);
        Input::Release(Mouse);
    }
    else if (button.button == SDL_BUTTON_RIGHT)
    {
        if (std::exchange(isRightHeld, false))
            ShowPointer();
        Input::ReleaseKey(RightButton);
    }
}

void InputSystem::WindowTold(const SDL_Event& event)
{
    switch (event.type)
    {
    case SDL_MOUSEBUTTONDOWN:
        PressMouse(event.button);
        break;
    case SDL_MOUSEMOTION:
        if (!isRightHeld)
            Input::Move(Mouse, MousePosition(event.motion.windowID, event.motion.x, event.motion.y));
        Input::TravelMouse(WayOfMouse(event.motion));
        break;
    case SDL_MOUSEBUTTONUP:
        ReleaseMouse(event.button);
        break;
    case SDL_MOUSEWHEEL:
        Input::TurnWheel(event.wheel.preciseY);
        break;
    case SDL_FINGERDOWN:
        Input::Press(static_cast<int>(event.tfinger.fingerId), FingerPosition(event.tfinger));
        break;
    case SDL_FINGERMOTION:
        Input::Move(static_cast<int>(event.tfinger.fingerId), FingerPosition(event.tfinger));
        break;
    case SDL_FINGERUP:
        Input::Release(static_cast<int>(event.tfinger.fingerId));
        break;
    case SDL_KEYDOWN:
        Input::PressKey(SDL_GetScancodeName(event.key.keysym.scancode));
        break;
    case SDL_KEYUP:
        Input::ReleaseKey(SDL_GetScancodeName(event.key.keysym.scancode));
        break;
    case SDL_KEYMAPCHANGED:
        Input::OnLayoutChanged.Raise();
        break;
    case SDL_TEXTINPUT:
        Input::TypeText(event.text.text);
        break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED)
            Input::SetFocus(true);
        else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
        {
            SDL_SetRelativeMouseMode(SDL_FALSE);
            isLeftHeld = isRightHeld = false;
            Input::SetFocus(false);
        }
        break;
    }
}
