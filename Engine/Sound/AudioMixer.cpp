#include "Engine/Sound/AudioMixer.h"

namespace
{
const AssetClass<AudioMixer> assetClass{"AudioMixer"};
}

void AudioMixer::Group::Describe(Fields& fields)
{
    fields("name", name)("above", above)("parameter", parameter)("volume", volume);
}

void AudioMixer::Snapshot::Describe(Fields& fields)
{
    fields("name", name)("volumes", volumes);
}

void AudioMixer::Describe(Fields& fields)
{
    fields("groups", groups)("snapshots", snapshots);
}

void AudioMixer::Loaded()
{
    states.resize(groups.size());
    for (size_t i = 0; i < groups.size(); ++i)
    {
        states[i].above = FindGroup(groups[i].above);
        if (states[i].above >= static_cast<int>(i))
            throw DataError(FileName() + ": group '" + groups[i].name + "' must stand after the one above it");
        states[i].current = states[i].to = groups[i].volume;
    }
}

int AudioMixer::FindGroup(std::string_view name) const
{
    const auto place =
        std::find_if(groups.begin(), groups.end(), [&](const Group& group) { return group.name == name; });
    return place == groups.end() ? -1 : static_cast<int>(place - groups.begin());
}

AudioMixer::State* AudioMixer::FindParameter(std::string_view name)
{
    for (size_t i = 0; i < groups.size(); ++i)
        if (groups[i].parameter == name && !name.empty())
            return &states[i];
    return nullptr;
}

bool AudioMixer::SetParameter(std::string_view name, float decibels)
{
    State* state = FindParameter(name);
    if (!state)
        return false;
    state->isSetByGame = true;
    state->current = decibels;
    return true;
}

bool AudioMixer::GetParameter(std::string_view name, float& decibels)
{
    const State* state = FindParameter(name);
    if (!state)
        return false;
    decibels = state->current;
    return true;
}

const AudioMixer::Snapshot* AudioMixer::FindSnapshot(std::string_view name) const
{
    for (const Snapshot& snapshot : snapshots)
        if (snapshot.name == name)
            return &snapshot;
    return nullptr;
}

void AudioMixer::TransitionTo(const Snapshot& snapshot, float seconds)
{
    for (size_t i = 0; i < groups.size(); ++i)
    {
        const auto volume = snapshot.volumes.find(groups[i].name);
        states[i].from = states[i].current;
        states[i].to = volume == snapshot.volumes.end() ? groups[i].volume : volume->second;
    }
    transitionLength = seconds;
    transitionProgress = 0.0f;
    Update(0.0f);
}

void AudioMixer::Update(float seconds)
{
    if (transitionProgress == 1.0f)
        return;
    transitionProgress = transitionLength > 0.0f ? Clamp01(transitionProgress + seconds / transitionLength) : 1.0f;
    for (State& state : states)
        if (!state.isSetByGame)
            state.current = Lerp(state.from, state.to, transitionProgress);
}

float AudioMixer::Gain(int group) const
{
    float decibels = 0.0f;
    for (; group >= 0; group = states[group].above)
    {
        if (states[group].current <= -80.0f)
            return 0.0f;
        decibels += states[group].current;
    }
    return std::pow(10.0f, decibels / 20.0f);
}
