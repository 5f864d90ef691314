#include "Demos/Answers.h"

#include "Bindero/Core/SceneContext.h"
#include "Common/PanelManager/IPanelManager.h"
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
template <class T>
T& AnswerBean()
{
    return SceneContext::Instance().GetBean<T>();
}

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

bool AnswerGame()
{
    if (CloseAdvertisement())
        return true;
    if (Scenes::FindObject("Dialogs/YesNo")->IsActive())
        ClickAnswer("Dialogs/YesNo/Panel/Second");
    else if (Scenes::FindObject("Hud/RateUs")->IsActive())
        ClickAnswer("Hud/RateUs/Main/Later");
    else if (AnswerBean<IDialogView>().IsActive())
        AnswerBean<IDialogUIController>().OnContinueClick();
    else if (AnswerBean<IRaceResultsView>().IsActive())
    {
        Log::Info("{}", Scenes::FindObject("Hud/RaceResults/Safe/Panel/Places")->Get<Text>()->GetText());
        AnswerBean<IRaceResultsUIController>().OnContinueClick();
    }
    else if (AnswerBean<IWeaponTestOfferPanelView>().IsActive())
        ClickAnswer("Hud/WeaponOffer/Panel/Exit");
    else if (AnswerBean<IGameStarsView>().IsActive())
        AnswerBean<IGameStarsView>().Close();
    else if (AnswerBean<IPanelManager>().IsHaveOpenedPopup()) // a reward, a wheel, a question
        AnswerBean<IPanelManager>().CloseOpenedPopup();
    else
        return false;
    return true;
}
