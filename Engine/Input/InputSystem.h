#pragma once

#include "Engine/World.h"

#include <cstdint>
#include <string>

struct SDL_MouseButtonEvent;
union SDL_Event;

// Makes what was told to Input since the last frame come true. The mouse counts as a finger.
class InputSystem final : public EngineSystem
{
public:
    InputSystem();
    ~InputSystem() override;

    void BeginFrame() override;
    void Simulate(float step) override;

    // What the player's keyboard has in the place where an American one has this key. Where letters aren't Latin, Latin
    // ones stand beside them.
    static std::string SignOnKey(const std::string& key);

private:
    void WindowTold(const SDL_Event& event);
    void PressMouse(const SDL_MouseButtonEvent& button);
    void ReleaseMouse(const SDL_MouseButtonEvent& button);

    bool isLeftHeld = false; // buttons of the mouse
    bool isRightHeld = false;
    uint32_t leftPressTime = 0; // milliseconds
};
