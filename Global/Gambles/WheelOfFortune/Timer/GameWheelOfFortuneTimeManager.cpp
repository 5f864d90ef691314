#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/Tutorial/ITutorialManager.h"

class GameWheelOfFortuneTimeManager final : public Component, public IGameWheelOfFortuneTimeManager
{
public:
    using PostResolveDependency = Types<ITutorialManager>;

    void PostResolved() override
    {
        if (!tutorialManager->IsTutorialActive())
            ResetWheelTimer();
    }

    bool FirstGamePlayed() const override { return firstGamePlayed; }
    void SetFirstGamePlayed(bool played) override { firstGamePlayed = played; }
    float GetWheelTimer() const override
    {
        return isTimerActive ? static_cast<float>(Time::UnscaledNow() - lastWheelPlayingTime) : 0.0f;
    }
    void ResetWheelTimer() override { AddExtraTime(0.0f); }
    void AddExtraTime(float extraTime) override
    {
        isTimerActive = true;
        lastWheelPlayingTime = Time::UnscaledNow() - extraTime;
    }

private:
    Inject<ITutorialManager> tutorialManager;

    double lastWheelPlayingTime = 0.0;
    bool isTimerActive = false;
    bool firstGamePlayed = false;
};
static const ComponentClass<GameWheelOfFortuneTimeManager> componentClass{"GameWheelOfFortuneTimeManager", Singleton};
