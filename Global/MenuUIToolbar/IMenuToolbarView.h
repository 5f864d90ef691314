#pragma once

#include "Common/PanelManager/IView.h"

class IQuestManager;

NAMED_ENUM(ToolbarType, Default = 0, QuestPreparation = 1)

class IMenuToolbarView : public virtual IView
{
public:
    using IView::Open;
    virtual void Open(ToolbarType type) = 0;

    // From any other screen to the first one. Whoever prepares for a quest gives it up.
    virtual void GoBack() = 0;

    virtual void SetGoToMenuButtonStatus(bool status) = 0;
    virtual void ChangeOpenMoneyIAPButton(bool isOpened) = 0;
    virtual void ChangeOpenGemsIAPButton(bool isOpened) = 0;
    virtual void SetSocialLoginButtonStatus(bool status) = 0;

    // Told by the quests of a mission at their start.
    virtual void SetQuestManager(IQuestManager& questManager) = 0;
};
