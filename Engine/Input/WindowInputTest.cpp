#include "Engine/Data/ContentFiles.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Button.h"
#include "Engine/Objects/Scene.h"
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

// L and R press the buttons of the mouse, l and r let them go, x and o: the window loses the focus and gets it back; a
// second passes at each dot. After them a finger lies on the screen (f), or the mouse looks round (k), or shoots (s),
// or does both (b), or it looks round while the finger stays (w).
TEST(WindowInputTest, BothButtonsOfTheMouseShootWhicheverWasFirst)
{
    struct Case
    {
        const char* events;
        const char* states;
        int clicks;
    };
    for (const auto& [events, states, clicks] : {Case{"Ll", "f.", 1},
                                                 {"Rr", "k.", 0},
                                                 {"RLlr", "kbk.", 0},
                                                 {"RLrl", "kbs.", 0},
                                                 {"LRlr", "fbk.", 0},
                                                 {"LRrl", "fbs.", 0},
                                                 {"LRrRlr", "fbsbk.", 0},
                                                 {"LRlrLl", "fbk.f.", 1},
                                                 {"LxolRr", "f...k.", 0},
                                                 {"LRxorlLl", "fb....f.", 1},
                                                 {"L.RlLlr", "fwkbk.", 1},
                                                 {"LR.rR.lr", "fbsbk.", 0}})
        for (const bool areInOneFrame : {false, true})
        {
            SCOPED_TRACE(std::string(events) + (areInOneFrame ? " in one frame" : ""));
            World world;
            ContentFiles::Define("Scenes/Test", R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [
                {"name": "Button", "Image": {}, "Button": {}}]}]})");
            world.LoadScene("Test");
            struct Listener : Tracked
            {
                void Click() { ++clicks; }
                int clicks = 0;
            } listener;
            Scenes::FindComponents<Button>().front()->onClick.Add({&listener, &Listener::Click});
            std::string seen;
            uint32_t time = 0;
            for (const char what : std::string_view(events))
            {
                if (what == '.')
                {
                    time += 1000;
                    continue;
                }
                SDL_Event event{};
                event.common.timestamp = time;
                event.type = what == 'x' || what == 'o' ? SDL_WINDOWEVENT
                             : what < 'a'               ? SDL_MOUSEBUTTONDOWN
                                                        : SDL_MOUSEBUTTONUP;
                if (event.type == SDL_WINDOWEVENT)
                    event.window.event = what == 'x' ? SDL_WINDOWEVENT_FOCUS_LOST : SDL_WINDOWEVENT_FOCUS_GAINED;
                else
                    event.button.button = what == 'L' || what == 'l' ? SDL_BUTTON_LEFT : SDL_BUTTON_RIGHT;
                Window::OnEvent.Raise(event);
                if (areInOneFrame)
                    continue;
                world.RunFrame(0.01f);
                const bool shoots = Input::IsKeyDown("Left Mouse"), looks = Input::IsKeyDown("Right Mouse");
                const bool touches = !Input::Touches().empty();
                EXPECT_FALSE(touches && shoots);
                seen += touches ? (looks ? 'w' : 'f') : shoots ? (looks ? 'b' : 's') : looks ? 'k' : '.';
            }
            world.Run(0.05f);
            EXPECT_EQ(seen, areInOneFrame ? "" : states);
            EXPECT_EQ(listener.clicks, clicks);
            EXPECT_TRUE(Input::Touches().empty());
        }
}
