#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/Gambles/WheelOfFortune/UI/IWheelOfFortuneView.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"

class GameWheelOfFortuneUiController final : public BaseUIController,
                                             public IGameWheelOfFortuneUiController,
                                             public ITimeScaleChanger,
                                             public ISoundPauseChanger
{
public:
    void StartWheel() override { gameWheelOfFortuneManager->StartWheel(); }
    bool IsRewardReady() const override { return gameWheelOfFortuneManager->IsRewardReady(); }
    void GetReward(bool doubleReward) override { gameWheelOfFortuneManager->GetReward(doubleReward); }

    void OnOpen() override
    {
        timeScaleManager->Pause(*this);
        soundManager->SetPause(*this, true);
        BaseUIController::OnOpen();
    }
    void OnClose() override
    {
        BaseUIController::OnClose();
        gameWheelOfFortuneManager->CloseWheel();
        timeScaleManager->Resume(*this);
        soundManager->SetPause(*this, false);
    }

private:
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ISoundManager> soundManager;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;
};
static const ComponentClass<GameWheelOfFortuneUiController> componentClass{"GameWheelOfFortuneUiController", Singleton};
