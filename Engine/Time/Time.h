#pragma once

#include <cstdint>

// The clocks of the game, in seconds. All of them move between frames only, so a frame sees one moment.
class Time
{
public:
    // Game time: stands still while the game is paused.
    static double Now() { return state.now; }

    // Game time since the last frame; inside a physics step the length of the step.
    static float Delta() { return state.inPhysicsStep ? state.step : state.delta; }

    // Time that goes on while the game is paused.
    static double UnscaledNow() { return state.unscaledNow; }
    static float UnscaledDelta() { return state.inPhysicsStep ? state.step : state.unscaledDelta; }

    // The game time that physics has reached.
    static double PhysicsNow() { return state.physicsNow; }

    // Length of a physics step.
    static float Step() { return state.step; }
    static bool InPhysicsStep() { return state.inPhysicsStep; }

    // 0 pauses the game, 1 is normal speed.
    static float Scale() { return state.scale; }
    static void SetScale(float scale) { state.scale = scale < 0.0f ? 0.0f : scale; }

    // Game time since the last scene was loaded in place of all others.
    static double SinceSceneLoad() { return state.now - state.sceneLoaded; }

    static int64_t FrameCount() { return state.frameCount; }

private:
    friend class World;
    friend class Scenes;

    struct State
    {
        double now = 0.0;
        double unscaledNow = 0.0;
        double physicsNow = 0.0;
        double sceneLoaded = 0.0;
        float delta = 0.0f;
        float unscaledDelta = 0.0f;
        float step = 0.02f;
        float scale = 1.0f;
        int64_t frameCount = 0;
        bool inPhysicsStep = false;
    };
    static State state;
};

inline Time::State Time::state;
