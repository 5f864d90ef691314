#include "Common/Input/InputManager.h"

#include "Engine/Time/Time.h"
#include "Global/Preference/IPreferenceManager.h"

#include <algorithm>

static const ComponentClass<InputManager> componentClass{"InputManager", Singleton};

namespace
{
constexpr double StrayTapsTime = 0.5;    // seconds
constexpr double LongestStrayTap = 0.25; // seconds; who presses for longer means it
}

void InputManager::SubscribeToInputEvent(InputType type, const Listener& action, bool callWithLastInput)
{
    Input& input = inputs.at(static_cast<size_t>(type));
    input.actions.Add(action);
    if (callWithLastInput)
        action(input.lastValue);
}

void InputManager::UnsubscribeFromInputEvent(InputType type, const Listener& action)
{
    inputs.at(static_cast<size_t>(type)).actions.Remove(action);
}

void InputManager::RaiseInputEvent(InputType type, float value)
{
    Input& input = inputs.at(static_cast<size_t>(type));
    value = std::clamp(value, -1.0f, 1.0f);
    if (value == input.raisedValue)
        return;
    input.raisedValue = value;
    const bool isTrigger = type == InputType::Shoot || type == InputType::Fire2 || type == InputType::Aim;
    if (isTrigger && value > 0.0f && Time::UnscaledNow() < strayTapsEnd)
        input.tellTime = Time::UnscaledNow() + LongestStrayTap;
    else
        Tell(input);
}

void InputManager::Tell(Input& input)
{
    if (input.raisedValue == input.lastValue)
        return;
    input.lastValue = input.raisedValue;
    input.actions.Raise(input.raisedValue);
}

void InputManager::ExpectStrayTaps()
{
    strayTapsEnd = Time::UnscaledNow() + StrayTapsTime;
}

void InputManager::Frame()
{
    for (Input& input : inputs)
        if (Time::UnscaledNow() >= input.tellTime)
            Tell(input);
}
