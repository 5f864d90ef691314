#include "Engine/Objects/ComponentClass.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Tutorial/BaseTutorialAgent.h"

// Asks the player to take a vehicle. Its button alone can't tell: it also gets him onto his skateboard.
class GetInTutorialAgent final : public BaseTutorialAgent
{
public:
    void PostResolved() override
    {
        BaseTutorialAgent::PostResolved();
        currentActorProcessor->AddListener<PlayerActorChangeEvent>(this, &GetInTutorialAgent::OnActor);
    }

private:
    void OnActor(const PlayerActorEventParametrs&)
    {
        if (currentActorProcessor->IsCurrentActorHasVehicle())
            AgentProcesed();
    }

    Inject<ICurrentActorProcessor> currentActorProcessor;
};
static const ComponentClass<GetInTutorialAgent> componentClass{"GetInTutorialAgent"};
