#pragma once

#include "Common/PanelManager/IView.h"

class ITreadmillUIController : public virtual IUIController
{
public:
    // Seconds.
    virtual float CurrentTime() const = 0;
    virtual void SetCurrentTime(float time) = 0;

    virtual int TotalCoins() const = 0;
    virtual void SetTotalCoins(int coins) = 0;
    virtual int CurrentCoins() const = 0;
    virtual void SetCurrentCoins(int coins) = 0;
    virtual int MultiplyCoef() const = 0;
    virtual void SetMultiplyCoef(int coefficient) = 0;

    // 0 is the simplest.
    virtual void ShowAddition(int effectIndex) = 0;
};

class ITreadmillView : public virtual IView
{
};
