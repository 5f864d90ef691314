#pragma once

#include "Common/Input/IInputManager.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/ComponentClass.h"

#include <array>

class IPreferenceManager;

class InputManager final : public Component, public IInputManager
{
public:
    using PostResolveDependency = Types<IPreferenceManager>;

    using IInputManager::SubscribeToInputEvent;
    using IInputManager::UnsubscribeFromInputEvent;

    bool GetStandaloneInputsStatus() const override { return useStandaloneInputs; }
    void SetStandaloneInputsStatus(bool status) override { useStandaloneInputs = status; }
    void SubscribeToInputEvent(InputType type, const Listener& action, bool callWithLastInput) override;
    void UnsubscribeFromInputEvent(InputType type, const Listener& action) override;
    void RaiseInputEvent(InputType type, float value) override;
    void RaiseLogicalInputEvent(InputType type, bool value) override { RaiseInputEvent(type, value ? 1.0f : 0.0f); }

    // What was told last; 0 at first.
    float GetLastValue(InputType type) const { return inputs.at(static_cast<size_t>(type)).lastValue; }

private:
    struct Input
    {
        Signal<float> actions;
        float lastValue = 0.0f;
    };

    std::array<Input, static_cast<size_t>(InputType::DoSelfie) + 1> inputs;
    bool useStandaloneInputs = false;
};
