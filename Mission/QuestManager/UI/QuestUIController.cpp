#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/PanelManager/IBlackScreenView.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/QuestManager/IQuestUIController.h"

class QuestUIController final : public BaseUIController, public IQuestUIController, public ITimeScaleChanger
{
public:
    void BeginQuestRestart() override
    {
        commonGameView->Hide(*this);
        blackScreenView->Open();
        timeScaleManager->Pause(*this);
    }

    void CompleteQuestRestart() override
    {
        timeScaleManager->Resume(*this);
        blackScreenView->Close();
        commonGameView->Unhide(*this);
    }

private:
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICommonGameView> commonGameView;
    Inject<IBlackScreenView> blackScreenView;
};
static const ComponentClass<QuestUIController> componentClass{"QuestUIController", Singleton};
