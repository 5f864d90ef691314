#include "Mission/Tutorial/InputTutorialAgent.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"

static const ComponentClass<InputTutorialAgent> componentClass{"InputTutorialAgent"};

void InputTutorialAgent::Describe(Fields& fields)
{
    BaseTutorialAgent::Describe(fields);
    fields("trackedInputs", trackedInputs)("trackTime", trackTime);
}

void InputTutorialAgent::ActivateAgent()
{
    BaseTutorialAgent::ActivateAgent();
    trackers.clear();
    for (InputType type : trackedInputs)
    {
        trackers.push_back(std::make_unique<InputTracker>(type));
        inputManager->SubscribeToInputEvent(type, trackers.back().get(), &InputTracker::ProcessInput);
    }
}

void InputTutorialAgent::DisableAgent()
{
    BaseTutorialAgent::DisableAgent();
    for (const auto& tracker : trackers)
        inputManager->UnsubscribeFromInputEvent(tracker->inputType, tracker.get(), &InputTracker::ProcessInput);
    trackers.clear();
}

void InputTutorialAgent::Frame()
{
    if (trackers.empty())
        return;
    for (size_t i = trackers.size(); i-- > 0;)
    {
        InputTracker& tracker = *trackers[i];
        if (!tracker.isHeld)
            continue;
        tracker.currentHoldTime += Time::Delta();
        if (tracker.currentHoldTime < trackTime)
            continue;
        inputManager->UnsubscribeFromInputEvent(tracker.inputType, &tracker, &InputTracker::ProcessInput);
        trackers.erase(trackers.begin() + static_cast<ptrdiff_t>(i));
    }
    if (trackers.empty())
        AgentProcesed();
}
