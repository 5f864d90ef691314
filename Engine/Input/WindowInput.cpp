#include "Engine/Input/Input.h"
#include "Engine/Input/InputSystem.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

#include <SDL.h>

namespace
{
constexpr int Mouse = -1;
constexpr const char* RightButton = "Right Mouse"; // a key to the game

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
}

InputSystem::InputSystem()
{
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // else each finger would also come as a mouse
    Window::OnEvent.Add({this, &InputSystem::WindowTold});
}

void Input::SetTyping(bool typing)
{
    isTyping = typing;
    if (Window::IsOpen())
        typing ? SDL_StartTextInput() : SDL_StopTextInput();
}

void InputSystem::WindowTold(const SDL_Event& event)
{
    switch (event.type)
    {
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
            Input::Press(Mouse, MousePosition(event.button.windowID, event.button.x, event.button.y));
        else if (event.button.button == SDL_BUTTON_RIGHT)
        {
            SDL_SetRelativeMouseMode(SDL_TRUE); // no edge of the screen stops it
            Input::PressKey(RightButton);
        }
        break;
    case SDL_MOUSEMOTION:
        Input::Move(Mouse, MousePosition(event.motion.windowID, event.motion.x, event.motion.y));
        Input::TravelMouse({static_cast<float>(event.motion.xrel), static_cast<float>(-event.motion.yrel)});
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            Input::Release(Mouse);
        else if (event.button.button == SDL_BUTTON_RIGHT)
        {
            SDL_SetRelativeMouseMode(SDL_FALSE);
            Input::ReleaseKey(RightButton);
        }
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
        Input::PressKey(SDL_GetKeyName(event.key.keysym.sym));
        break;
    case SDL_KEYUP:
        Input::ReleaseKey(SDL_GetKeyName(event.key.keysym.sym));
        break;
    case SDL_TEXTINPUT:
        Input::TypeText(event.text.text);
        break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED || event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            Input::SetFocus(event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED);
        break;
    }
}
