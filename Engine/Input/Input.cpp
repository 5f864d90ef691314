#include "Engine/Input/Input.h"

#include "Engine/Input/InputSystem.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Window.h"

#include <algorithm>
#include <array>
#include <utility>
#include <vector>

namespace
{
enum class Happening
{
    Press,
    Move,
    Release,
    Lose,
    PressKey,
    ReleaseKey,
    Type,
    TurnWheel,
    TravelMouse,
    GetFocus,
    LoseFocus
};

struct Told
{
    Happening what;
    int finger = 0;
    Vector2 position;
    std::string text; // keys fit without an allocation
    float notches = 0.0f;
};

struct InputState
{
    std::vector<Told> told;
    std::vector<Told> current; // those that this frame deals with
    std::vector<Told> waiting; // of them, for the next one

    // Records are never given back, so that a control may look at its finger after the release.
    std::array<Pointer, 16> pointers;
    std::vector<Pointer*> touches;
    std::vector<Pointer*> moved;
    std::vector<std::string> keys;
    std::string typed;
    float wheelTurn = 0.0f;
    Vector2 lastPosition;
    bool wasPressed = false;
    bool wasBackPressed = false;
    bool hasFocus = true;
};
InputState inputState;

bool IsBack(std::string_view key)
{
    return key == "Escape" || key == "AC Back";
}

Pointer* FindPointer(int finger)
{
    const auto found = std::ranges::find(inputState.touches, finger, &Pointer::id);
    return found == inputState.touches.end() ? nullptr : *found;
}

void TellMove(Pointer& pointer)
{
    if (std::erase(inputState.moved, &pointer))
        Input::OnMoved.Raise(pointer);
}

void Press(int finger, Vector2 position)
{
    const auto free = std::ranges::find(inputState.pointers, false, &Pointer::isDown);
    if (FindPointer(finger) || free == inputState.pointers.end())
        return;
    *free = {.id = finger, .position = position, .pressPosition = position, .isDown = true, .isNew = true};
    if (inputState.touches.empty())
        inputState.wasPressed = true;
    inputState.touches.push_back(&*free);
    Input::OnPressed.Raise(*free);
}

void Move(int finger, Vector2 position)
{
    if (inputState.touches.empty())
        inputState.lastPosition = position; // a mouse without its button held
    Pointer* pointer = FindPointer(finger);
    if (!pointer || pointer->position == position)
        return;
    pointer->delta = pointer->delta + position - pointer->position;
    pointer->position = position;
    if (std::ranges::find(inputState.moved, pointer) == inputState.moved.end())
        inputState.moved.push_back(pointer);
}

void Release(int finger)
{
    Pointer* pointer = FindPointer(finger);
    if (!pointer)
        return;
    TellMove(*pointer);
    if (pointer == inputState.touches.front())
        inputState.lastPosition = pointer->position;
    pointer->isDown = false;
    std::erase(inputState.touches, pointer);
    Input::OnReleased.Raise(*pointer);
}

void Lose(int finger)
{
    if (Pointer* pointer = FindPointer(finger))
        pointer->isLost = true;
    Release(finger);
}

void ReleaseKey(const std::string& key)
{
    if (std::erase(inputState.keys, key))
        Input::OnKeyReleased.Raise(key);
}

void PressKey(const std::string& key)
{
    if (Input::IsKeyDown(key))
        return;
    inputState.keys.push_back(key);
    inputState.wasBackPressed |= IsBack(key);
    Input::OnKeyPressed.Raise(key);
}

void LoseFocus()
{
    inputState.hasFocus = false;
    while (!inputState.touches.empty())
        Lose(inputState.touches.back()->id);
    while (!inputState.keys.empty())
        ReleaseKey(std::string(inputState.keys.back()));
}

void Deal(const Told& event)
{
    switch (event.what)
    {
    case Happening::Press:
        return Press(event.finger, event.position);
    case Happening::Move:
        return Move(event.finger, event.position);
    case Happening::Release:
        return Release(event.finger);
    case Happening::Lose:
        return Lose(event.finger);
    case Happening::PressKey:
        return PressKey(event.text);
    case Happening::ReleaseKey:
        return ReleaseKey(event.text);
    case Happening::Type:
        inputState.typed += event.text;
        return;
    case Happening::TurnWheel:
        inputState.wheelTurn += event.notches;
        return;
    case Happening::TravelMouse:
        return Input::OnMouseTravelled.Raise(event.position);
    case Happening::GetFocus:
        inputState.hasFocus = true;
        return;
    case Happening::LoseFocus:
        return LoseFocus();
    }
}

void Tell(Told event)
{
    inputState.told.push_back(std::move(event));
}

bool IsUnseen(const Pointer& pointer)
{
    return pointer.isNew || (pointer.waitsForStep && Time::Scale() > 0.0f); // while it is paused, no step comes
}

// Whoever looks once a frame or physics step must see a quick tap, too: its end waits for the next one, and so does all
// that the finger did after it.
bool MustWait(const Told& event)
{
    if (event.what > Happening::Lose)
        return false;
    const Pointer* pointer = FindPointer(event.finger);
    return (event.what == Happening::Release && pointer && IsUnseen(*pointer)) ||
           std::ranges::find(inputState.waiting, event.finger, &Told::finger) != inputState.waiting.end();
}
}

std::span<Pointer* const> Input::Touches()
{
    return inputState.touches;
}

bool Input::WasPressed()
{
    return inputState.wasPressed;
}

Vector2 Input::PointerPosition()
{
    return inputState.touches.empty() ? inputState.lastPosition : inputState.touches.front()->position;
}

bool Input::WasBackPressed()
{
    return inputState.wasBackPressed;
}

bool Input::TakeBackPress()
{
    return std::exchange(inputState.wasBackPressed, false);
}

bool Input::IsKeyDown(std::string_view key)
{
    return std::ranges::find(inputState.keys, key) != inputState.keys.end();
}

float Input::WheelTurn()
{
    return inputState.wheelTurn;
}

const std::string& Input::TypedText()
{
    return inputState.typed;
}

bool Input::HasFocus()
{
    return inputState.hasFocus;
}

void Input::Press(int finger, Vector2 position)
{
    Tell({Happening::Press, finger, position});
}

void Input::Move(int finger, Vector2 position)
{
    Tell({Happening::Move, finger, position});
}

void Input::Release(int finger)
{
    Tell({Happening::Release, finger});
}

void Input::Lose(int finger)
{
    Tell({Happening::Lose, finger});
}

void Input::PressKey(std::string_view key)
{
    Tell({.what = Happening::PressKey, .text = std::string(key)});
}

void Input::ReleaseKey(std::string_view key)
{
    Tell({.what = Happening::ReleaseKey, .text = std::string(key)});
}

void Input::TypeText(std::string_view text)
{
    Tell({.what = Happening::Type, .text = std::string(text)});
}

void Input::TurnWheel(float notches)
{
    Tell({.what = Happening::TurnWheel, .notches = notches});
}

void Input::TravelMouse(Vector2 way)
{
    Tell({.what = Happening::TravelMouse, .position = way});
}

void Input::SetFocus(bool focused)
{
    Tell({focused ? Happening::GetFocus : Happening::LoseFocus});
}

void InputSystem::BeginFrame()
{
    inputState.wasPressed = false;
    inputState.wasBackPressed = false;
    inputState.typed.clear();
    inputState.wheelTurn = 0.0f;
    for (Pointer* pointer : inputState.touches)
    {
        pointer->delta = Vector2::Zero;
        pointer->isNew = false;
    }

    // Who hears of one may tell another at once: keys and the mouse move fingers.
    while (!inputState.told.empty())
    {
        std::swap(inputState.told, inputState.current);
        for (const Told& event : inputState.current)
            MustWait(event) ? inputState.waiting.push_back(event) : Deal(event);
        inputState.current.clear();
    }
    std::swap(inputState.told, inputState.waiting);
    while (!inputState.moved.empty())
        TellMove(*inputState.moved.front());
    Input::OnRead.Raise();
}

void InputSystem::Simulate(float)
{
    for (Pointer* pointer : inputState.touches)
        pointer->waitsForStep = false;
}

InputSystem::~InputSystem()
{
    Window::OnEvent.Remove({this, &InputSystem::WindowTold});
    inputState = {};
}
