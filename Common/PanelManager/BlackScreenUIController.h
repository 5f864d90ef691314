#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/PanelManager/IBlackScreenView.h"
#include "Global/Sound/ISoundManager.h"

class BlackScreenUIController final : public BaseUIController,
                                      public IBlackScreenUIController,
                                      public ISoundPauseChanger
{
public:
    void OnOpen() override;
    void OnClose() override;

private:
    Inject<ISoundManager> soundManager;
};
