#pragma once

#include "Common/PanelManager/IView.h"
#include "Engine/Data/NamedEnum.h"

#include <string_view>

// Why somebody doesn't like the game.
NAMED_ENUM(EventRateUs, None = 0, Lags = 1, ManyAds = 2, Bugs = 3, Other = 4)

// Asks the player now and then how the game is.
class IRateUsUIController : public virtual IUIController
{
public:
    virtual void RateUsOnButtonClick() = 0;
    virtual void NoThanksOnButtonClick() = 0;
    virtual void RememberLaterOnButtonClick() = 0;
    virtual void SendComment(std::string_view comment) = 0;
    virtual void SendRateUsEvent(EventRateUs reason) = 0;
    virtual void CloseCommentPanel() = 0;

    // A good moment to ask.
    virtual void QuestComplete(std::string_view questName) = 0;
    virtual int GetGemsReward() const = 0;
};
