#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Objects/Component.h"

// What all controls on the screen have in common: they tell the input bus what the player does with them.
class InputCaller : public Component, public virtual IBean
{
public:
    // Lets go, as if no finger touched it.
    virtual void ResetToDefaultState() {}

    void Describe(Fields& fields) override;

protected:
    float Sensitivity() const { return sensitivity; }
    IInputManager& Bus() const { return *inputManager; }

    virtual void RaiseInput(InputType type, float value);
    virtual void RaiseInput(InputType type, bool value);

    // Whether it is mute while keyboard and mouse play.
    virtual bool DisableInStandaloneInputs() const { return true; }

private:
    bool IsMute() const { return inputManager->GetStandaloneInputsStatus() && DisableInStandaloneInputs(); }

    // Set by designers
    float sensitivity = 1.0f; // multiplies all but on and off

    Inject<IInputManager> inputManager;
};
