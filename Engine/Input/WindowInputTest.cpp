#include "Engine/Input/Input.h"
#include "Engine/Window/Window.h"
#include "Engine/World.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <optional>

TEST(WindowInputTest, EventsCountOnceInASecondWorld)
{
    std::optional<World> world;
    world.emplace();
    world.reset();
    world.emplace();
    SDL_Event event{};
    event.type = SDL_MOUSEWHEEL;
    event.wheel.preciseY = 1.0f;
    Window::OnEvent.Raise(event);
    world->RunFrame(0.0f);
    EXPECT_EQ(Input::WheelTurn(), 1.0f);
}

TEST(WindowInputTest, KeysCountByTheirPlace)
{
    World world;
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.scancode = SDL_SCANCODE_W;
    event.key.keysym.sym = 0x446; // a Russian letter
    Window::OnEvent.Raise(event);
    world.RunFrame(0.0f);
    EXPECT_TRUE(Input::IsKeyDown("W"));
}
