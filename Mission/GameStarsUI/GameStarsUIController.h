#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/GameStarsUI/IGameStarsUIController.h"

class ICommonGameView;
class IGameWheelOfFortuneManager;
class ILoadSceneManager;

// Counts the score up and lights one star after the other, while the game stands still.
class GameStarsUIController final : public BaseUIController,
                                    public EventOwner<IGameStarsUIController>,
                                    public IPostResolved,
                                    public ITimeScaleChanger
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    void PostResolved() override;

    int Score() const override { return score; }
    void SetScore(int value) override { score = value; }
    int ActivateStars() const override { return activateStar; }
    void SetActivateStars(int count) override;
    void SetCaption(const std::string& caption) override { gameStarsView->ShowCaption(caption); }

    void OnOpen() override;
    void OnClose() override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    // Set by designers, in seconds that go on while the game stands still
    float activateDelayTime = 0.2f; // from one star to the next
    float scoreShowTime = 1.0f;     // until the whole score is there

    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICommonGameView> commonGameView;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IGameStarsView> gameStarsView;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;

    int score = 0;
    int activateStar = 0; // how many are to light
    int litStars = 0;
    double nextActivateTime = 0.0;
    double scoreStartTime = 0.0;
    int shownScore = -1;
};
