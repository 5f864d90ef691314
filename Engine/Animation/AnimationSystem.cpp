#include "Engine/Animation/AnimationSystem.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Time/Time.h"

#include <algorithm>

void AnimationSystem::Add(Animator& animator)
{
    animators.push_back(&animator);
}

void AnimationSystem::Remove(Animator& animator)
{
    std::replace(animators.begin(), animators.end(), &animator, static_cast<Animator*>(nullptr));
}

template <class Call>
void AnimationSystem::ForEach(Call call)
{
    // Callbacks may switch animators on and off.
    const size_t count = animators.size();
    for (size_t i = 0; i < count; ++i)
        if (animators[i])
            call(*animators[i]);
    std::erase(animators, nullptr);
}

void AnimationSystem::Simulate(float step)
{
    ForEach(
        [=](Animator& animator)
        {
            if (animator.UpdateMode() == AnimatorUpdateMode::Physics)
                animator.Update(step);
            animator.PushBody(step);
        });
}

void AnimationSystem::Animate(float delta)
{
    ForEach(
        [=](Animator& animator)
        {
            if (animator.UpdateMode() != AnimatorUpdateMode::Physics)
                animator.Update(animator.UpdateMode() == AnimatorUpdateMode::Unscaled ? Time::UnscaledDelta() : delta);
        });
}
