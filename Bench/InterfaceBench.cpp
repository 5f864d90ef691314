/*
 * Measures a frame of a canvas with 300 elements, first with nothing changed, then with a few
 * elements moved and two texts rewritten. Both build the same elements and run one frame before
 * the timing, so that first-time work stays out of the figures.
 */
#include "Bench/Benchmark.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/World.h"

namespace
{
constexpr int ElementCount = 300;

// A third of them texts.
std::vector<SceneObject*> CreateElements()
{
    // Creates objects in the current world, so the callers make a World first.
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.Add<LayoutRect>();
    canvas.Add<Canvas>();
    std::vector<SceneObject*> elements;
    for (int i = 0; i < ElementCount; ++i)
    {
        SceneObject& element = SceneObject::Create("Element", &canvas);
        element.Add<LayoutRect>().SetAnchors({0.0f, 0.0f}, {0.1f, 0.1f});
        // Gives 100 texts and 200 images. BusyFrames relies on the pattern: 0 and 3 are texts,
        // while 1, 4, 7 and so on are images.
        if (i % 3 == 0)
            element.Add<Text>().SetText("Level 12");
        else
            element.Add<SpriteImage>();
        elements.push_back(&element);
    }
    return elements;
}

void UnchangedFrames(benchmark::State& state)
{
    World world;
    CreateElements();
    world.RunFrame(0.016f);
    for (auto _ : state)
        world.RunFrame(0.016f);
}

// Markers that follow the world, a clock and a counter: what a mission changes all the time.
void BusyFrames(benchmark::State& state)
{
    World world;
    const std::vector<SceneObject*> elements = CreateElements();
    world.RunFrame(0.016f); // loads the fonts
    int frame = 0;
    for (auto _ : state)
    {
        ++frame;
        // Indices 1, 4 up to 58 are 20 images; with the two texts below that makes the 22 changes.
        for (int i = 1; i < 60; i += 3)
            elements[i]->SetPosition({static_cast<float>(frame % 500), 100.0f, 0.0f});
        elements[0]->Get<Text>()->SetText("Ammo " + std::to_string(frame % 100));
        elements[3]->Get<Text>()->SetText("00:" + std::to_string(frame % 60));
        world.RunFrame(0.016f);
    }
}

const Benchmark unchanged{"Frame of 300 interface elements, none changed", UnchangedFrames, nullptr,
                          Goal::Microseconds(1.0)};
const Benchmark busy{"Frame of 300 interface elements, 22 changed", BusyFrames, nullptr, Goal::Microseconds(20.0)};
}
