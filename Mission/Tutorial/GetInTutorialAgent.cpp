#include "Engine/Objects/ComponentClass.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Tutorial/BaseTutorialAgent.h"

#include <utility>

// Asks the player to take a vehicle. Its button also gets him onto his skateboard, so that it is only shown while it
// means a vehicle.
class GetInTutorialAgent final : public BaseTutorialAgent
{
public:
    void PostResolved() override
    {
        BaseTutorialAgent::PostResolved();
        currentActorProcessor->AddListener<PlayerActorChangeEvent>(this, &GetInTutorialAgent::OnActor);
    }

    void ActivateAgent() override
    {
        BaseTutorialAgent::ActivateAgent();
        OnActor({});
    }

    bool IsAgentActive() const override
    {
        return BaseTutorialAgent::IsAgentActive() &&
               defaultUIController->GetInteractButtonType() == InteractButtonType::Car;
    }

    void Frame() override
    {
        if (const bool shows = IsAgentActive(); std::exchange(showedVehicle, shows) != shows)
            shows ? SwitchedOn() : SwitchedOff();
    }

private:
    void OnActor(const PlayerActorEventParametrs&)
    {
        if (currentActorProcessor->IsCurrentActorHasVehicle())
            AgentProcesed();
    }

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IDefaultUIController> defaultUIController;

    bool showedVehicle = false;
};
static const ComponentClass<GetInTutorialAgent> componentClass{"GetInTutorialAgent"};
