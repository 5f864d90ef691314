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

NAMED_ENUM(EffectAddition, Simple = 0, Super = 1, SuperPuper = 2)

class ITreadmillView : public virtual IView
{
public:
    // time: seconds
    virtual void ShowInfo(int time, int totalCoins, int currentCoins, int multiply) = 0;

    // The coins shown last were banked.
    virtual void ShowAddition(EffectAddition effect) = 0;
};
