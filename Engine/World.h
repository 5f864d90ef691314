#pragma once

#include <memory>
#include <string>
#include <vector>

// A part of the engine that takes its turn in each frame: physics, animation, drawing, ...
class EngineSystem
{
public:
    virtual ~EngineSystem() = default;

    // Before everything else: input.
    virtual void BeginFrame() {}

    // After the PhysicsStep callbacks: simulation, then contacts and triggers.
    virtual void Simulate([[maybe_unused]] float step) {}

    // After the Frame callbacks, before the LateFrame ones.
    virtual void Animate([[maybe_unused]] float delta) {}

    // After the LateFrame callbacks: what any picture may need.
    virtual void BeforeDraw() {}

    virtual void Draw() {}

    // After everything that waited for the picture.
    virtual void EndFrame() {}
};

// The running engine. There is one at a time; when it ends, all scenes, templates and assets go with it.
class World
{
public:
    World();
    ~World();
    World(const World&) = delete;

    // One frame of so many seconds of real time. No clock of the game counts those for which the player was away.
    void RunFrame(float seconds);

    // Frames of 1/60 s.
    void Run(float seconds);

    // Loads a scene and runs the frame that brings it. Fails with a DataError.
    void LoadScene(const std::string& name);

    // The game wants to end.
    static void Quit() { quitting = true; }
    static bool IsQuitting() { return quitting; }

    // Told by the window: ApplicationPaused and ApplicationFocused callbacks. All time stands still in a paused one.
    static void SetApplicationPaused(bool paused);
    static void SetApplicationFocused(bool focused);

private:
    std::vector<std::unique_ptr<EngineSystem>> systems;
    static inline bool quitting = false;
    static inline bool isAway = false;
};
