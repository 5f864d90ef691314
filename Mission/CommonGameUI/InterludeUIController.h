#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

// Stands behind a screen that something is told on: the game and its sounds stand still and its displays make room
// until the screen closes, for whatever reason.
class InterludeUIController : public BaseUIController, public ITimeScaleChanger, public ISoundPauseChanger
{
public:
    void OnOpen() override
    {
        BaseUIController::OnOpen();
        soundManager->SetPause(*this, true);
        timeScaleManager->Pause(*this);
        commonGameView->Hide(*this);
    }

    void OnClose() override
    {
        if (!IsOpened())
            return;
        BaseUIController::OnClose();
        commonGameView->Unhide(*this);
        timeScaleManager->Resume(*this);
        soundManager->SetPause(*this, false);
    }

protected:
    Inject<ISoundManager> soundManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICommonGameView> commonGameView;
};
