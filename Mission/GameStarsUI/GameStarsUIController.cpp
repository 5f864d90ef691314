#include "Mission/GameStarsUI/GameStarsUIController.h"

#include "Engine/Time/Time.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

#include <algorithm>
#include <utility>

static const ComponentClass<GameStarsUIController> componentClass{"GameStarsUIController", Singleton};

void GameStarsUIController::Describe(Fields& fields)
{
    fields("activateDelayTime", activateDelayTime)("scoreShowTime", scoreShowTime);
}

void GameStarsUIController::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
}

void GameStarsUIController::SetActivateStars(int count)
{
    activateStar = std::clamp(count, 0, gameStarsView->StarCount());
    nextActivateTime = Time::UnscaledNow() + activateDelayTime;
}

void GameStarsUIController::OnOpen()
{
    BaseUIController::OnOpen();
    timeScaleManager->Pause(*this);
    commonGameView->Hide(*this);
    score = activateStar = litStars = 0;
    shownScore = -1;
    scoreStartTime = Time::UnscaledNow();
    for (int i = 0; i < gameStarsView->StarCount(); ++i)
        gameStarsView->SetActiveResultStar(i, false);
    Frame();
}

void GameStarsUIController::Frame()
{
    if (!IsOpened())
        return;
    if (litStars < activateStar && Time::UnscaledNow() > nextActivateTime)
    {
        gameStarsView->SetActiveResultStar(litStars++, true);
        nextActivateTime = Time::UnscaledNow() + activateDelayTime;
    }
    const double part = std::clamp((Time::UnscaledNow() - scoreStartTime) / scoreShowTime, 0.0, 1.0);
    const int counted = static_cast<int>(part * score);
    if (std::exchange(shownScore, counted) != counted)
        gameStarsView->ShowResult(counted);
}

void GameStarsUIController::OnClose()
{
    BaseUIController::OnClose();
    SetCaption("");
    commonGameView->Unhide(*this);
    timeScaleManager->Resume(*this);
    eventController.RaiseEvent<CloseGameStarsViewEvent>({});
    gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
}
