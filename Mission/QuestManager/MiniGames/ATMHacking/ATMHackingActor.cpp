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
    void DrawPath();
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

    float currentTime = 0.0f;  // seconds left
    std::vector<Vector2> path; // in an area of one by one
    Vector2 area;              // that it was drawn for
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
    path = scheme ? scheme->CalculateScheme(1.0f, 1.0f) : std::vector<Vector2>();
    if (path.empty() || currentTime <= 0.0f)
        return End(false, *defaultPlayerActor);
    DrawPath();
}

void ATMHackingActor::DrawPath()
{
    area = {atmHackingView->Width(), atmHackingView->Height()};
    std::vector<Vector2> points = path;
    for (Vector2& point : points)
        point = point * area;
    atmHackingUiController->SetScheme(points);
}

void ATMHackingActor::ProcessUpdate()
{
    currentTime -= Time::UnscaledDelta();
    if (currentTime < 0.0f)
        return FailGame(false);
    atmHackingUiController->SetTime(currentTime);
    if (area != Vector2{atmHackingView->Width(), atmHackingView->Height()}) // the phone was turned
        DrawPath();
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
