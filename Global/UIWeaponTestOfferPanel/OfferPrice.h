#pragma once

#include <cmath>

// A part of the price, between 0 and 1, is taken off. Money is then asked in round sums.
inline int OfferPrice(int price, float discount, bool isInGems)
{
    const float kept = std::nearbyint((1.0f - discount) * 100.0f) / 100.0f;
    const int result = static_cast<int>(std::ceil(static_cast<float>(price) * kept));
    if (isInGems)
        return result;
    const int step = result > 100 ? 50 : 10;
    return result / step * step;
}
