#include "Global/Shop/DailyDiscounts.h"

#include "Engine/Maths/Random.h"

#include <algorithm>

void DailyDiscounts::Draw(int64_t day, std::span<const std::vector<const ShopItemInfo*>> lists)
{
    constexpr int fewest = 3;
    constexpr int most = 5;
    constexpr double smallest = 0.1;
    constexpr double largest = 0.6;

    items.clear();
    int total = 0;
    for (const auto& list : lists)
        total += static_cast<int>(list.size());
    RandomGenerator random(static_cast<uint64_t>(day));
    const int count = std::min(random.Range(fewest, most + 1), total);

    std::vector<int> picks;
    while (static_cast<int>(picks.size()) < count)
    {
        int pick = random.Range(0, total - static_cast<int>(picks.size()));
        while (std::ranges::find(picks, pick) != picks.end())
            ++pick;
        picks.push_back(pick);
    }
    std::ranges::sort(picks);

    for (int pick : picks)
        for (const auto& list : lists)
        {
            if (pick < static_cast<int>(list.size()))
            {
                items.push_back(
                    {list[pick], static_cast<float>(smallest + (largest - smallest) * random.NextDouble())});
                break;
            }
            pick -= static_cast<int>(list.size());
        }
}

float DailyDiscounts::Of(const ShopItemInfo& item) const
{
    const auto found = std::ranges::find(items, &item, &DiscountedItem::item);
    return found == items.end() ? 0.0f : found->discount;
}

int DailyDiscounts::Price(int fullPrice, float discount)
{
    const int price = static_cast<int>((1.0f - discount) * static_cast<float>(fullPrice));
    int unit = 1;
    while (price / unit >= 1000)
        unit *= 10;
    return price / unit * unit;
}

int DailyDiscounts::Percent(int fullPrice, int price)
{
    return fullPrice > 0 ? static_cast<int>(int64_t{fullPrice - price} * 100 / fullPrice) : 0;
}
