#pragma once

#include "Engine/World.h"

class Animator;

// Runs the animators that are switched on, in the order in which they were.
class AnimationSystem final : public EngineSystem
{
public:
    static void Add(Animator& animator);
    static void Remove(Animator& animator);

    // Before the bodies move: they take over the speed of their animations.
    void Simulate(float step) override;
    void Animate(float delta) override;

private:
    template <class Call>
    static void ForEach(Call call);

    static inline std::vector<Animator*> animators; // none where one was removed
};
