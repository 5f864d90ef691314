#pragma once

#include "Engine/Animation/AnimatedFields.h"
#include "Engine/Objects/Component.h"

// Plays a cutscene once: its clip switches and moves the objects below this one, cameras and sources of sound among
// them. It runs in real time, so also while the game is paused.
class Timeline final : public Component
{
public:
    // From the start. Its object must be active.
    void Play();

    // Puts everything below back to where it was.
    void Stop();

    // False once the end is reached; what it shows stays until Stop.
    bool IsPlaying() const { return isStarted && time < Duration(); }

    // In seconds; 0 without a clip.
    float Duration() const;

    void Describe(Fields& fields) override;
    void SwitchedOff() override { Stop(); }
    void Frame() override;

private:
    void Show();

    AnimationClip* clip = nullptr; // set by designers

    AnimatedFields fields;
    float time = 0.0f;
    bool isStarted = false;
};
