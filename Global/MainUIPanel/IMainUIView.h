#pragma once

#include "Common/PanelManager/IView.h"

class AnimationClip;
class IQuestManager;
enum class ShopPreviewAnimationType;

class IMainUIController : public virtual IUIController
{
public:
    virtual void Exit() = 0;

    // Told by the quests of a mission at their start.
    virtual void SetQuestManager(IQuestManager& questManager) = 0;

    // Both ask first.
    virtual void RestartCurrentQuest() = 0;
    virtual void AbortCurrentQuest() = 0;
};

class IMainUIView : public virtual IView
{
public:
    virtual void AnimatePreviewModel(AnimationClip* clip, ShopPreviewAnimationType type) = 0;
    virtual void EnableShopButton(bool enable) = 0;
    virtual void EnableMapButton(bool enable) = 0;

    // Numbers on the buttons, hidden at 0.
    virtual void SetRewardsCount(int count) = 0;
    virtual void SetDiscountedItems(int count) = 0;
    virtual void SetSkillPoints(int count) = 0;
    virtual void SetDailyTaskCount(int count) = 0;

    virtual void ViewQuestButtons(bool hasQuest) = 0;
    virtual void ContinueGameButtonClick() = 0;
};
