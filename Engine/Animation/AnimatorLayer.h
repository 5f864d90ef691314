#pragma once

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/AnimatorController.h"

#include <optional>

// Part of a state: one clip, how much of it, and what moments it went through in this frame.
struct PlayingClip
{
    const AnimationClip* clip;
    float weight;       // of its pose
    float travelWeight; // of its way over ground
    double from;        // normalised
    double to;
};

// Where a layer of a controller stands, and how it goes on.
class AnimatorLayer
{
public:
    struct Play
    {
        int state = -1;
        double time = 0.0; // normalised
        double lastTime = 0.0;
        float length = 1.0f;            // s, as mixed and sped up at last
        std::optional<Vector2> posedAt; // the place in its mix that the pose has reached
    };

    float weight = 1.0f;

    // The state that is being left during a transition.
    const Play& Current() const { return current; }

    // The one that is being entered then; else the same.
    const Play& Coming() const { return IsInTransition() ? next : current; }
    bool IsInTransition() const { return next.state >= 0; }

    void Start(const AnimatorLayerInfo& info);
    void CrossFade(int state, float seconds);

    // Goes on by a time and lists what plays now. Uses up the triggers of a transition that it starts.
    void Update(const AnimatorController& controller, const AnimatorLayerInfo& info, std::vector<float>& parameters,
                float delta, std::vector<PlayingClip>& playing);

private:
    void Advance(Play& play, const AnimatorController& controller, const AnimatorLayerInfo& info,
                 const std::vector<float>& parameters, float delta, float share, std::vector<PlayingClip>& playing);
    bool TryTransitions(const std::vector<AnimatorTransition>& transitions, bool fromAny,
                        const AnimatorController& controller, std::vector<float>& parameters);

    Play current;
    Play next;
    float faded = 0.0f; // 0..1
    float fadeTime = 0.0f;
};
