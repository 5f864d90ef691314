#pragma once

#include "Engine/Input/Input.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"

#include <string>

// Touches elements of the interface in tests.
class Finger
{
public:
    static Vector2 MiddleOf(const std::string& path)
    {
        const auto corners = Scenes::FindObject(path)->Get<LayoutRect>()->WorldCorners();
        return Vector2{corners[0].x + corners[2].x, corners[0].y + corners[2].y} * 0.5f;
    }

    static void Hold(World& world, const std::string& path, float seconds)
    {
        Input::Press(0, MiddleOf(path));
        world.Run(seconds);
        Input::Release(0);
        world.RunFrame(0.02f);
    }
};
