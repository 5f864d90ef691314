#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/TreadmillUI/ITreadmillUIController.h"

#include <algorithm>
#include <cmath>
#include <utility>

class TreadmillUIController final : public BaseUIController, public ITreadmillUIController
{
public:
    float CurrentTime() const override { return static_cast<float>(info.time); }
    int TotalCoins() const override { return info.totalCoins; }
    int CurrentCoins() const override { return info.currentCoins; }
    int MultiplyCoef() const override { return info.multiplyCoef; }

    void SetCurrentTime(float time) override
    {
        Set(info.time, std::isfinite(time) && time > 0.0f ? static_cast<int>(time) : 0);
    }
    void SetTotalCoins(int coins) override { Set(info.totalCoins, coins); }
    void SetCurrentCoins(int coins) override { Set(info.currentCoins, coins); }
    void SetMultiplyCoef(int coefficient) override { Set(info.multiplyCoef, coefficient); }

    void ShowAddition(int effectIndex) override
    {
        treadmillView->ShowAddition(static_cast<EffectAddition>(std::clamp(effectIndex, 0, 2)));
    }

    void OnOpen() override
    {
        BaseUIController::OnOpen();
        needUpdateInfo = true;
    }

    void Frame() override
    {
        if (std::exchange(needUpdateInfo, false))
            treadmillView->ShowInfo(info.time, info.totalCoins, info.currentCoins, info.multiplyCoef);
    }

private:
    struct Info
    {
        int time = 0; // seconds
        int totalCoins = 0;
        int currentCoins = 0;
        int multiplyCoef = 0;
    };

    void Set(int& value, int newValue) { needUpdateInfo |= std::exchange(value, newValue) != newValue; }

    Inject<ITreadmillView> treadmillView;

    Info info;
    bool needUpdateInfo = true;
};
static const ComponentClass<TreadmillUIController> componentClass{"TreadmillUIController", Singleton};
