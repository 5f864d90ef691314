#pragma once

#include <vector>

class Animator;
class AnimatorOverrideController;
class PedestrianAnimationSetInfo;

// Lets a pedestrian stand and walk in another way now and then. Its animator knows two pairs of clips; the new ones go
// to the pair that isn't seen.
class AnimatorHandler final
{
public:
    // The animator must play a controller of its own.
    AnimatorHandler(Animator& animator, std::vector<const PedestrianAnimationSetInfo*> animSet);

    void DoUpdate();

    // Leaves the animator as it was.
    void Deinit();

private:
    void Apply(int set);

    Animator& animator;
    AnimatorOverrideController& overrideController;
    std::vector<const PedestrianAnimationSetInfo*> animSet;
    std::vector<int> indexes; // of those that may come next
    int currentSetIndex = 0;
    double nextAnimChangeTime = 0.0; // game time
};
