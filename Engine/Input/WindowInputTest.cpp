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

TEST(WindowInputTest, TheMouseMovesFromThePressOfItsRightButtonOn)
{
    World world;
    struct Traveller : Tracked
    {
        void Travel(Vector2 part) { way += part; }
        Vector2 way;
    } traveller;
    Input::OnMouseTravelled.Add({&traveller, &Traveller::Travel});
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
    const auto push = [](Uint32 type, Uint32 buttons)
    {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION)
            event.motion = {.type = type, .state = buttons, .xrel = 5, .yrel = -3};
        else
            event.button.button = SDL_BUTTON_RIGHT;
        SDL_PushEvent(&event);
    };
    push(SDL_MOUSEBUTTONDOWN, 0);
    push(SDL_MOUSEMOTION, SDL_BUTTON_RMASK);
    push(SDL_MOUSEMOTION, SDL_BUTTON_RMASK);
    push(SDL_MOUSEBUTTONUP, 0);
    push(SDL_MOUSEMOTION, 0);
    for (SDL_Event event; SDL_PollEvent(&event);)
        Window::OnEvent.Raise(event);
    world.RunFrame(0.0f);
    EXPECT_EQ(traveller.way, Vector2(10, 6));
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}
