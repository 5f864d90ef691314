#include "Common/Input/InputManager.h"

#include "Global/Preference/IPreferenceManager.h"

#include <algorithm>

static const ComponentClass<InputManager> componentClass{"InputManager", Singleton};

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
    if (value == input.lastValue)
        return;
    input.lastValue = value;
    input.actions.Raise(value);
}
