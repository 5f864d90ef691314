#include "Demos/Answers.h"

#include "Common/PanelManager/IPanelManager.h"
#include "Demos/Bean.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/GameStarsUI/IGameStarsUIController.h"
#include "Mission/Races/IRaceResultsUIController.h"

namespace
{
void ClickAnswer(std::string_view control)
{
    Scenes::FindObject(control)->Get<Button>()->Click();
}
}

bool CloseAdvertisement()
{
    constexpr const char* control = "TestAdvertisement(Clone)/Picture/Top/Close";
    const SceneObject* button = Scenes::FindObject(control);
    if (!button || !button->IsActiveInHierarchy())
        return false;
    ClickAnswer(control);
    return true;
}

bool DeclineOffer()
{
    if (!Scenes::FindObject("Dialogs/YesNo")->IsActive())
        return false;
    ClickAnswer("Dialogs/YesNo/Panel/Second");
    return true;
}

bool AnswerGame()
{
    if (CloseAdvertisement() || DeclineOffer())
        return true;
    if (Scenes::FindObject("Hud/RateUs")->IsActive())
        ClickAnswer("Hud/RateUs/Main/Later");
    else if (Bean<IDialogView>().IsActive())
        Bean<IDialogUIController>().OnContinueClick();
    else if (Bean<IRaceResultsView>().IsActive())
    {
        Log::Info("{}", Scenes::FindObject("Hud/RaceResults/Safe/Panel/Places")->Get<Text>()->GetText());
        Bean<IRaceResultsUIController>().OnContinueClick();
    }
    else if (Bean<IWeaponTestOfferPanelView>().IsActive())
        ClickAnswer("Hud/WeaponOffer/Panel/Close");
    else if (Bean<IGameStarsView>().IsActive())
        Bean<IGameStarsView>().Close();
    else if (Bean<IPanelManager>().IsHaveOpenedPopup()) // a reward, a wheel, a question
        Bean<IPanelManager>().CloseOpenedPopup();
    else
        return false;
    return true;
}
