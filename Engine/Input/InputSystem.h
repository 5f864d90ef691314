#pragma once

#include "Engine/World.h"

union SDL_Event;

// Makes what was told to Input since the last frame come true. The mouse counts as a finger.
class InputSystem final : public EngineSystem
{
public:
    InputSystem();
    ~InputSystem() override;

    void BeginFrame() override;

private:
    void WindowTold(const SDL_Event& event);
};
