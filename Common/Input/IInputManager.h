#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/Input/InputType.h"
#include "Engine/Objects/Delegate.h"

// What the player wants, whichever control says so. Listeners get values from -1 to 1, and only when they change.
class IInputManager : public virtual IBean
{
public:
    using Listener = Delegate<float>;

    virtual bool GetStandaloneInputsStatus() const = 0;
    virtual void SetStandaloneInputsStatus(bool status) = 0;

    // callWithLastInput: calls the new listener at once.
    template <class Receiver, class Class>
    void SubscribeToInputEvent(InputType type, Receiver* receiver, void (Class::*action)(float),
                               bool callWithLastInput = false)
    {
        SubscribeToInputEvent(type, Listener(receiver, action), callWithLastInput);
    }
    template <class Receiver, class Class>
    void UnsubscribeFromInputEvent(InputType type, Receiver* receiver, void (Class::*action)(float))
    {
        UnsubscribeFromInputEvent(type, Listener(receiver, action));
    }
    virtual void SubscribeToInputEvent(InputType type, const Listener& action, bool callWithLastInput) = 0;
    virtual void UnsubscribeFromInputEvent(InputType type, const Listener& action) = 0;

    // Told by the controls: with a value, or as on and off.
    virtual void RaiseInputEvent(InputType type, float value) = 0;
    virtual void RaiseLogicalInputEvent(InputType type, bool value) = 0;
};
