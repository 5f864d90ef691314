#include "Mission/Pedestrian/AnimatorHandler.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Maths/Random.h"
#include "Engine/Time/Time.h"
#include "Mission/Pedestrian/PedestrianAnimationSetInfo.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace
{
constexpr float minAnimChangeTime = 10.0f; // seconds, as the next
constexpr float maxAnimChangeTime = 30.0f;

constexpr const char* idleName1 = "Idle1";
constexpr const char* idleName2 = "Idle2";
constexpr const char* walkName1 = "Walk1";
constexpr const char* walkName2 = "Walk2";
constexpr int switchHash = AnimatorHash("Switch");
constexpr int secondHash = AnimatorHash("Second");
}

AnimatorHandler::AnimatorHandler(Animator& animator, std::vector<const PedestrianAnimationSetInfo*> sets)
    : animator(animator), overrideController(dynamic_cast<AnimatorOverrideController&>(*animator.Controller())),
      animSet(std::move(sets)), indexes(animSet.size())
{
    std::iota(indexes.begin(), indexes.end(), 0);
    if (animSet.size() == 1)
        Apply(0);
}

void AnimatorHandler::DoUpdate()
{
    if (animSet.size() <= 1 || Time::Now() < nextAnimChangeTime)
        return;
    nextAnimChangeTime = Time::Now() + Random::Range(minAnimChangeTime, maxAnimChangeTime);
    Apply(indexes[Random::Range(0, static_cast<int>(indexes.size()))]);
}

void AnimatorHandler::Apply(int set)
{
    // Behind the view nobody moves, so the last exchange may still be to come.
    const bool showsSecond = animator.ComingState().nameHash == secondHash;
    overrideController.SetClip(showsSecond ? idleName1 : idleName2, animSet[set]->idleClip);
    overrideController.SetClip(showsSecond ? walkName1 : walkName2, animSet[set]->walkClip);
    animator.SetTrigger(switchHash);
    *std::ranges::find(indexes, set) = std::exchange(currentSetIndex, set);
}

void AnimatorHandler::Deinit()
{
    for (const char* slot : {idleName1, idleName2, walkName1, walkName2})
        overrideController.SetClip(slot, nullptr);
}
