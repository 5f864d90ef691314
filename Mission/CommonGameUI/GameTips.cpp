#include "Mission/CommonGameUI/GameTips.h"

#include "Global/Preference/IPreferenceManager.h"
#include "Mission/CommonGameUI/BaseTip.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

GameTips::GameTips() = default;

void GameTips::Prepare()
{
    for (BaseTip* tip : view->GetTips())
        tip->Init(IsWaiting(tip->GetTipName()));
}

bool GameTips::IsWaiting(std::string_view tip) const
{
    return preferenceManager->LoadValue(tip, true);
}

void GameTips::Close(std::string_view name)
{
    for (BaseTip* tip : view->GetTips())
        if (tip->GetTipName() == name)
            tip->CloseTip();
}

void GameTips::Show(std::string_view tip)
{
    if (!IsWaiting(tip))
        return;
    view->ActivateTip(tip);
    preferenceManager->SaveValue(tip, false);
}
