#include "Engine/Time/Time.h"
#include "Mission/ATMHackingUI/IATMHackingUIController.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/MiniGames/ATMHacking/ATMObject.h"
#include "Mission/QuestManager/MiniGames/ATMHacking/ATMScheme.h"
#include "Mission/QuestManager/MiniGames/ATMHacking/ATMSettings.h"
#include "Mission/QuestManager/MiniGames/MiniGameActor.h"

#include <cmath>

// The player leads a signal through the lock of a cash machine before the alarm goes off.
class ATMHackingActor final : public MiniGameActor<ATMObject, ATMSettings>
{
public:
    void ProcessUpdate() override;

private:
    void BeginGame() override;
    void FailGame(bool force) override;
    void OnStop() override;
    void OnEnd(float value)
    {
        if (value == 1.0f)
            FailGame(false);
    }

    Inject<IPoliceManager> policeManager;
    Inject<IATMHackingView> atmHackingView;
    Inject<IATMHackingUIController> atmHackingUiController;

    float currentTime = 0.0f; // seconds left
};
static const ComponentClass<ATMHackingActor> componentClass{"ATMHackingActor", Singleton};

namespace
{
constexpr float StickSpeed = 320.0f; // of the handle, in units of the canvas a second
}

void ATMHackingActor::BeginGame()
{
    TakePart();
    currentTime = Settings().time;
    Listen(InputType::MiniGameEnd, &ATMHackingActor::OnEnd);
    ListenToMoveInput();
    atmHackingUiController->SetTime(currentTime);
    atmHackingUiController->SetCriticalDistance(Settings().criticalDistance);
    atmHackingView->Open(); // gives it its size
    const ATMScheme* scheme = Settings().scheme;
    const std::vector<Vector2> points =
        scheme ? scheme->CalculateScheme(atmHackingView->Width(), atmHackingView->Height()) : std::vector<Vector2>();
    if (points.empty() || currentTime <= 0.0f)
        return End(false, *defaultPlayerActor);
    atmHackingUiController->SetScheme(points);
}

void ATMHackingActor::ProcessUpdate()
{
    currentTime -= Time::UnscaledDelta();
    if (currentTime < 0.0f)
        return FailGame(false);
    atmHackingUiController->SetTime(currentTime);
    atmHackingView->MoveHandle(moveInput * (StickSpeed * Time::UnscaledDelta()));
    if (!atmHackingUiController->CheckDistance())
    {
        atmHackingUiController->ResetScheme();
        moveInput = {}; // until the player steers anew
    }
    if (!atmHackingUiController->CheckDestination())
        return;
    score = static_cast<int>(std::floor(Settings().score.Evaluate(currentTime / Settings().time)));
    End(true, *defaultPlayerActor);
}

void ATMHackingActor::FailGame(bool)
{
    policeManager->PlayerCreateCriminal(Criminal::ATMHacking, -1, GetPlayerPosition());
    End(false, *defaultPlayerActor);
}

void ATMHackingActor::OnStop()
{
    BaseMiniGameActor::OnStop();
    atmHackingView->Close();
}
