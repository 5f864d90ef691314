#pragma once

#include "Global/Shop/IShopUIController.h"

#include <cstdint>
#include <span>
#include <vector>

// What is on sale today: the same on every device with the same catalogue.
class DailyDiscounts
{
public:
    // The day counts from 1970. Lists are those of the shop, in the order of its buttons.
    void Draw(int64_t day, std::span<const std::vector<const ShopItemInfo*>> lists);

    // In the order of the lists.
    const std::vector<DiscountedItem>& All() const { return items; }

    // The part taken off the price, 0 for what isn't on sale.
    float Of(const ShopItemInfo& item) const;

    // Keeps three digits.
    static int Price(int fullPrice, float discount);

    // What one saves, in whole percent.
    static int Percent(int fullPrice, int price);

private:
    std::vector<DiscountedItem> items;
};
