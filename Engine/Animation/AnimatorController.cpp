#include "Engine/Animation/AnimatorController.h"

#include "Engine/Animation/AnimationClip.h"

#include <charconv>
#include <cstdio>

#include <fmt/format.h>

static const AssetClass<AnimatorController> assetClass{"AnimatorController"};

namespace
{
template <class List, class Matches>
int IndexWhere(const List& list, Matches matches)
{
    const auto found = std::find_if(list.begin(), list.end(), matches);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}
}

bool ReadField(const DataValue& value, AnimatorCondition& condition, DataReader& reader)
{
    std::string text;
    if (!ReadField(value, text, reader))
        return false;

    const size_t space = text.find(' ');
    if (space == std::string::npos)
    {
        const bool isNegated = text.starts_with('!');
        condition.parameterName = text.substr(isNegated);
        condition.test = isNegated ? AnimatorCondition::Test::Equal : AnimatorCondition::Test::Different;
        condition.threshold = 0.0f;
        return true;
    }

    char sign[3] = {};
    int read = 0;
    condition.parameterName = text.substr(0, space);
    const bool isWhole = std::sscanf(text.c_str() + space, " %2[<>=!] %n", sign, &read) == 1 && read > 0;
    const std::string_view number = isWhole ? std::string_view(text).substr(space + read) : std::string_view();
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), condition.threshold);
    using Test = AnimatorCondition::Test;
    constexpr std::pair<std::string_view, Test> tests[] = {
        {">", Test::Above}, {"<", Test::Below}, {"=", Test::Equal}, {"!=", Test::Different}};
    for (const auto& [name, test] : tests)
        if (name == sign && error == std::errc() && end == number.data() + number.size())
        {
            condition.test = test;
            return true;
        }
    reader.Error("must be a condition such as \"OnGround\", \"!OnGround\", \"Forward > 0.5\" or \"HitID = 1\"");
    return false;
}

void AnimatorTransition::Describe(Fields& fields)
{
    fields("to", to)("when", when)("after", after)("time", time)("toSelf", toSelf);
}

void AnimatorMotion::Describe(Fields& fields)
{
    fields("clip", clip)("at", at);
}

void AnimatorStateInfo::Describe(Fields& fields)
{
    fields("name", name)("tag", tag)("clip", clip)("mix", mix)("mixX", mixX)("mixY", mixY)("speed", speed);
    fields("speedParameter", speedParameter)("transitions", transitions);
}

void AnimatorLayerInfo::Describe(Fields& fields)
{
    fields("name", name)("weight", weight)("bones", bones)("ik", ik)("states", states)("fromAny", fromAny);
}

int AnimatorLayerInfo::FindState(int nameHash) const
{
    return IndexWhere(states, [=](const AnimatorStateInfo& state) { return state.nameHash == nameHash; });
}

void AnimatorController::Describe(Fields& fields)
{
    fields("floats", floats)("ints", ints)("bools", bools)("triggers", triggers)("clips", clips)("layers", layers);
}

AnimationClip* AnimatorController::Clip(std::string_view slot) const
{
    const int index = Machine()->FindSlot(slot);
    return index < 0 ? nullptr : ClipAt(index);
}

int AnimatorController::FindParameter(int hash) const
{
    return IndexWhere(parameters, [=](const Parameter& parameter) { return parameter.hash == hash; });
}

int AnimatorController::FindSlot(std::string_view name) const
{
    return IndexWhere(slots, [=](const auto& slot) { return slot.first == name; });
}

void AnimatorController::Loaded()
{
    for (const auto& [name, value] : floats)
        AddParameter(name, value, false);
    for (const auto& [name, value] : ints)
        AddParameter(name, static_cast<float>(value), false);
    for (const auto& [name, value] : bools)
        AddParameter(name, value, false);
    for (const std::string& name : triggers)
        AddParameter(name, 0.0f, true);
    slots.assign(clips.begin(), clips.end());
    if (layers.empty())
        throw DataError("a controller needs at least one layer");
    for (AnimatorLayerInfo& layer : layers)
        Link(layer);
}

void AnimatorController::AddParameter(const std::string& name, float value, bool isTrigger)
{
    const int hash = AnimatorHash(name);
    if (FindParameter(hash) >= 0)
        throw DataError(fmt::format("parameter '{}' exists twice, or its hash does", name));
    parameters.push_back({name, hash, value, isTrigger});
}

int AnimatorController::ParameterNamed(const std::string& name, const std::string& user) const
{
    if (name.empty())
        return -1;
    const int index = FindParameter(AnimatorHash(name));
    if (index < 0)
        throw DataError(fmt::format("{}: there is no parameter '{}'", user, name));
    return index;
}

void AnimatorController::Link(AnimatorLayerInfo& layer)
{
    if (layer.states.empty())
        throw DataError(fmt::format("layer '{}' has no states", layer.name));
    layer.mask.fill(layer.bones.empty());
    for (const HumanBone bone : layer.bones)
        layer.mask[static_cast<int>(bone)] = true;
    // Twice, since the upper chest has the last number but carries the arms.
    for (int pass = 0; pass < 2; ++pass)
        for (int bone = 0; bone < HumanBoneCount; ++bone)
            if (layer.mask[static_cast<int>(ParentOf(static_cast<HumanBone>(bone)))])
                layer.mask[bone] = true;

    for (AnimatorStateInfo& state : layer.states)
    {
        state.nameHash = AnimatorHash(state.name);
        state.tagHash = state.tag.empty() ? 0 : AnimatorHash(state.tag);
    }
    for (AnimatorStateInfo& state : layer.states)
    {
        Link(state);
        for (AnimatorTransition& transition : state.transitions)
            Link(transition, layer);
    }
    for (AnimatorTransition& transition : layer.fromAny)
        Link(transition, layer);
}

void AnimatorController::Link(AnimatorStateInfo& state)
{
    state.mixXIndex = ParameterNamed(state.mixX, state.name);
    state.mixYIndex = ParameterNamed(state.mixY, state.name);
    state.speedIndex = ParameterNamed(state.speedParameter, state.name);
    if (!state.clip.empty())
        state.mix.insert(state.mix.begin(), {state.clip, {}});
    for (AnimatorMotion& motion : state.mix)
    {
        motion.slot = FindSlot(motion.clip);
        if (motion.slot < 0)
            throw DataError(fmt::format("{}: \"clips\" has no '{}'", state.name, motion.clip));
        for (const AnimatorMotion& other : state.mix)
            state.mixSize = {std::max(state.mixSize.x, motion.at.x - other.at.x),
                             std::max(state.mixSize.y, motion.at.y - other.at.y)};
    }
}

void AnimatorController::Link(AnimatorTransition& transition, const AnimatorLayerInfo& layer)
{
    transition.state = layer.FindState(AnimatorHash(transition.to));
    if (transition.state < 0)
        throw DataError(fmt::format("layer '{}' has no state '{}'", layer.name, transition.to));
    if (transition.when.empty() && transition.after < 0.0f)
        throw DataError(fmt::format("the transition to '{}' has no condition", transition.to));
    for (AnimatorCondition& condition : transition.when)
        condition.parameter = ParameterNamed(condition.parameterName, transition.to);
}
