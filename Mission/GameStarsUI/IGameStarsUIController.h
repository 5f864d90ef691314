#pragma once

#include "Common/EventController/IEventController.h"
#include "Common/PanelManager/IView.h"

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
};

class IGameStarsView : public virtual IView
{
public:
    virtual int StarCount() const = 0;
    virtual void ShowResult(int score) = 0;
    virtual void SetActiveResultStar(int starNumber, bool value) = 0;
};
