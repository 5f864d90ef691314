/*
 * Keeps the wheel of fortune out of play: no reward is ready, the wheel is not active, and
 * starting it changes neither answer. No time is counted, so blocking it or adding extra time has
 * no effect.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"

// Never comes up.
class StandinGameWheelOfFortuneManager final : public Component, public IGameWheelOfFortuneManager
{
public:
    void PostResolved() override {}
    bool IsRewardReady() const override { return false; }
    void GetReward(bool) override {}
    void StopFortuneWheel() override {}
    void StartWheel() override {}
    void CloseWheel() override {}
    bool IsFirstPlayed() const override { return false; }
    bool IsInterstitialShowed() const override { return false; }
    void SetBlockStatus(bool) override {}
    void AddExtraTimeIfNeeded() override {}
    bool IsWheelActive() const override { return false; }
};
static const ComponentClass<StandinGameWheelOfFortuneManager> componentClass{"GameWheelOfFortuneManager", Singleton};
