/*
 * Keeps the number of gems the player wants to give and turns them into money. Slider and buttons
 * all end in UpdateGemOutValue, which limits the number and sends the view a full set of figures.
 * Exchange then moves the currency in storage, closes the view and lets the shop go on with its
 * purchase. The choice goes back to 0 on opening, on closing and on exchange.
 */
#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Global/ExchangeUIPanel/IExchangeView.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"

#include <algorithm>
#include <limits>

class ExchangeUIController final : public BaseUIController, public IExchangeUIController
{
public:
    void OnOpen() override
    {
        BaseUIController::OnOpen();
        gemOutValue = 0;
    }
    void OnClose() override
    {
        BaseUIController::OnClose();
        gemOutValue = 0;
    }

    // Counts what the player has now: a reward may have come since the window opened.
    void Exchange() override
    {
        // If 30 gems were chosen but only 20 are left, 20 are given, for 1000 money at a rate of
        // 50.
        const int gems = std::min(gemOutValue, storageManager->Gems());
        if (gems <= 0)
            return;
        // Cleared before anything is given, so a second press finds 0 and returns above.
        gemOutValue = 0;
        storageManager->SetItemCount("Currency/Gems", storageManager->Gems() - gems);
        // The sum is made in 64 bits and then cut to the int maximum: 2,147,483,000 plus 1000
        // becomes 2,147,483,647 instead of overflowing.
        storageManager->SetItemCount("Currency/Money", Limited(int64_t{storageManager->Money()} + MoneyFor(gems)));
        exchangeView->Close();
        // Has to come last, as the purchase needs the money stored above.
        shopUiController->BuyItemAfterExchange();
    }

    void UpdateGemOutValue(int value) override
    {
        const int gems = storageManager->Gems();
        const int money = storageManager->Money();
        // With 80 gems a request for 120 becomes 80, and one for -1 becomes 0. Increase and
        // Decrease rely on this and check no bounds themselves.
        gemOutValue = std::clamp(value, 0, gems);
        exchangeView->UpdateView({.gemOutValue = gemOutValue,
                                  .exchangeValue = exchangeValue,
                                  .currentGemValue = gems,
                                  .currentMoneyValue = money,
                                  .exchangeMoneyValue = Limited(MoneyFor(gemOutValue)),
                                  .profitGemValue = gems - gemOutValue,
                                  .profitMoneyValue = Limited(money + MoneyFor(gemOutValue))});
    }
    void Increase() override { UpdateGemOutValue(gemOutValue + stepValue); }
    void Decrease() override { UpdateGemOutValue(gemOutValue - stepValue); }
    int GetExchangeValue() const override { return exchangeValue; }

    void Describe(Fields& fields) override { fields("exchangeValue", exchangeValue)("stepValue", stepValue); }

private:
    int64_t MoneyFor(int gems) const { return int64_t{gems} * exchangeValue; }
    static int Limited(int64_t count)
    {
        return static_cast<int>(std::min<int64_t>(count, std::numeric_limits<int>::max()));
    }

    Inject<IExchangeView> exchangeView;
    Inject<IStorageManager> storageManager;
    Inject<IShopUIController> shopUiController;

    // Set by designers
    int exchangeValue = 50; // money for a gem
    int stepValue = 1;      // gems that plus and minus add and take

    int gemOutValue = 0; // that the player gives
};
static const ComponentClass<ExchangeUIController> componentClass{"ExchangeUIController", Singleton};
