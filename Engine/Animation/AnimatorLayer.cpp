#include "Engine/Animation/AnimatorLayer.h"

namespace
{
constexpr float ShortestState = 0.01f; // s
constexpr float MixTime = 0.2f;        // s, at least, from one end of a mix to the other

bool Holds(const AnimatorCondition& condition, const std::vector<float>& parameters)
{
    const float value = parameters[condition.parameter];
    switch (condition.test)
    {
    case AnimatorCondition::Test::Above:
        return value > condition.threshold;
    case AnimatorCondition::Test::Below:
        return value < condition.threshold;
    case AnimatorCondition::Test::Equal:
        return value == condition.threshold;
    case AnimatorCondition::Test::Different:
        return value != condition.threshold;
    }
    return false;
}

// How much of each clip plays at a point: all of one whose place it is, nothing of one that lies behind another's
// place. Between two places on a line this is a plain mix of both.
float ShareOf(const std::vector<AnimatorMotion>& mix, size_t index, Vector2 point)
{
    const Vector2 own = mix[index].at;
    float share = 1.0f;
    for (size_t i = 0; i < mix.size(); ++i)
    {
        const Vector2 way = mix[i].at - own;
        const float length = way.x * way.x + way.y * way.y;
        if (i != index && length > 0.0f)
            share = std::min(share, 1.0f - Dot(point - own, way) / length);
    }
    return std::max(share, 0.0f);
}

// Parameters may jump, limbs may not.
Vector2 Follow(Vector2 place, Vector2 goal, Vector2 step)
{
    return {MoveTowards(place.x, goal.x, step.x), MoveTowards(place.y, goal.y, step.y)};
}
}

void AnimatorLayer::Start(const AnimatorLayerInfo& info)
{
    *this = {};
    weight = info.weight;
    current.state = 0;
}

void AnimatorLayer::CrossFade(int state, float seconds)
{
    // From whichever of both shows more.
    if (IsInTransition() && faded >= 0.5f)
        current = next;
    next = {state};
    faded = 0.0f;
    fadeTime = seconds;
    if (!(seconds > 0.0f))
    {
        current = next;
        next = {};
    }
}

void AnimatorLayer::Update(const AnimatorController& controller, const AnimatorLayerInfo& info,
                           std::vector<float>& parameters, float delta, std::vector<PlayingClip>& playing)
{
    if (IsInTransition())
    {
        faded += delta / fadeTime;
        if (faded >= 1.0f)
        {
            current = next;
            next = {};
        }
    }
    Advance(current, controller, info, parameters, delta, IsInTransition() ? 1.0f - faded : 1.0f, playing);
    if (IsInTransition())
        Advance(next, controller, info, parameters, delta, faded, playing);
    if (TryTransitions(info.fromAny, true, controller, parameters) ||
        TryTransitions(info.states[Coming().state].transitions, false, controller, parameters))
    {
        // One without fading shows at once.
        if (!IsInTransition())
        {
            playing.clear();
            Advance(current, controller, info, parameters, 0.0f, 1.0f, playing);
        }
    }
}

void AnimatorLayer::Advance(Play& play, const AnimatorController& controller, const AnimatorLayerInfo& info,
                            const std::vector<float>& parameters, float delta, float share,
                            std::vector<PlayingClip>& playing)
{
    const AnimatorStateInfo& state = info.states[play.state];
    const size_t first = playing.size();
    const auto parameter = [&](int index) { return index < 0 ? 0.0f : parameters[index]; };
    const Vector2 point{parameter(state.mixXIndex), parameter(state.mixYIndex)};
    const Vector2 posedAt = Follow(play.posedAt.value_or(point), point, state.mixSize * (delta / MixTime));
    play.posedAt = posedAt;
    float sum = 0.0f;
    float travelSum = 0.0f;
    for (size_t i = 0; i < state.mix.size(); ++i)
    {
        const float part = ShareOf(state.mix, i, posedAt);
        const float travelPart = posedAt == point ? part : ShareOf(state.mix, i, point);
        const AnimationClip* clip = part + travelPart > 0.0f ? controller.ClipAt(state.mix[i].slot) : nullptr;
        if (clip)
            playing.push_back({clip, part, travelPart, 0.0, 0.0});
        sum += part;
        travelSum += travelPart;
    }

    // Mixed clips keep step with each other: all are equally far at any moment.
    float length = 0.0f;
    float weight = 0.0f;
    for (size_t i = first; i < playing.size(); ++i)
    {
        length += playing[i].clip->Length() * playing[i].travelWeight;
        weight += playing[i].travelWeight;
    }
    const float speed = state.speed * (state.speedIndex < 0 ? 1.0f : parameters[state.speedIndex]);
    play.length = weight > 0.0f ? std::max(length / weight, ShortestState) : 1.0f;
    play.lastTime = play.time;
    play.time += delta * speed / play.length;

    for (size_t i = first; i < playing.size(); ++i)
    {
        playing[i].weight *= share / sum;
        playing[i].travelWeight *= share / travelSum;
        playing[i].from = play.lastTime;
        playing[i].to = play.time;
    }
}

bool AnimatorLayer::TryTransitions(const std::vector<AnimatorTransition>& transitions, bool fromAny,
                                   const AnimatorController& controller, std::vector<float>& parameters)
{
    const Play& play = Coming();
    for (const AnimatorTransition& transition : transitions)
    {
        if (transition.after >= 0.0f && play.time < transition.after)
            continue;
        if (fromAny && transition.state == play.state && !transition.toSelf)
            continue;
        if (!std::all_of(transition.when.begin(), transition.when.end(),
                         [&](const AnimatorCondition& condition) { return Holds(condition, parameters); }))
            continue;

        for (const AnimatorCondition& condition : transition.when)
            if (controller.Machine()->Parameters()[condition.parameter].isTrigger)
                parameters[condition.parameter] = 0.0f;
        CrossFade(transition.state, transition.time);
        return true;
    }
    return false;
}
