#pragma once

#include "Common/PanelManager/IView.h"

class IExchangeUIController : public virtual IUIController
{
public:
    // Turns the chosen gems into money and goes on with what the player had no money for.
    virtual void Exchange() = 0;

    // How many gems; kept between 0 and what the player has.
    virtual void UpdateGemOutValue(int value) = 0;
    virtual void Increase() = 0;
    virtual void Decrease() = 0;

    // Money for one gem.
    virtual int GetExchangeValue() const = 0;
};

// Where gems become money.
class IExchangeView : public virtual IView
{
public:
    struct Numbers
    {
        int gemOutValue = 0;
        int exchangeValue = 0;
        int currentGemValue = 0;
        int currentMoneyValue = 0;
        int exchangeMoneyValue = 0;
        int profitGemValue = 0;
        int profitMoneyValue = 0;
    };

    using IView::Open;
    virtual void Open(int gemOutValue) = 0;
    virtual void UpdateView(const Numbers& numbers) = 0;
};
