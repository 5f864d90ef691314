#pragma once

#include "Common/Input/IInputManager.h"
#include "Mission/Tutorial/BaseTutorialAgent.h"

// Asks the player to use controls, each for some time that may be made up of several touches.
class InputTutorialAgent final : public BaseTutorialAgent
{
public:
    void ActivateAgent() override;
    void DisableAgent() override;

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    class InputTracker : public Tracked
    {
    public:
        explicit InputTracker(InputType inputType) : inputType(inputType) {}
        void ProcessInput(float value) { isHeld = value != 0.0f; }

        InputType inputType;
        bool isHeld = false;
        float currentHoldTime = 0.0f; // seconds of game time
    };

    // Set by designers
    std::vector<InputType> trackedInputs;
    float trackTime = 1.0f; // seconds

    Inject<IInputManager> inputManager;

    std::vector<std::unique_ptr<InputTracker>> trackers; // of what is still to be done
};
