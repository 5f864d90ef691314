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
    void ExpectStrayTaps() override;

    void Frame() override;

    // What was told last; 0 at first.
    float GetLastValue(InputType type) const { return inputs.at(static_cast<size_t>(type)).lastValue; }

private:
    struct Input
    {
        Signal<float> actions;
        float raisedValue = 0.0f;
        float lastValue = 0.0f; // that listeners heard
        double tellTime = 0.0;  // until then it may be a stray tap; real time
    };

    static void Tell(Input& input);

    std::array<Input, static_cast<size_t>(InputType::DoSelfie) + 1> inputs;
    double strayTapsEnd = 0.0; // real time
    bool useStandaloneInputs = false;
};
