#pragma once

#include "Common/EventController/IEventController.h"
#include "Common/PanelManager/IView.h"

#include <string>

class CloseGameStarsViewEvent : public BaseEvent
{
};

struct GameStarsViewEventParametrs
{
};

// How well a quest was done. Open the view first, then set the stars and the score.
class IGameStarsUIController : public virtual IUIController,
                               public IEventController<CloseGameStarsViewEvent, GameStarsViewEventParametrs>
{
public:
    virtual int Score() const = 0;
    virtual void SetScore(int score) = 0;
    virtual int ActivateStars() const = 0;
    virtual void SetActivateStars(int count) = 0;

    // A line below the score, until the view is closed. It may be set before the view opens.
    virtual void SetCaption(const std::string& caption) = 0;
};

class IGameStarsView : public virtual IView
{
public:
    virtual int StarCount() const = 0;
    virtual void ShowResult(int score) = 0;
    virtual void ShowCaption(const std::string& caption) = 0;
    virtual void SetActiveResultStar(int starNumber, bool value) = 0;
};
