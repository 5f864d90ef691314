#include "Global/UIWeaponTestOfferPanel/OfferPrice.h"

#include <gtest/gtest.h>

TEST(OfferPriceTest, AsksRoundSumsOfMoneyAndExactOnesOfGems)
{
    EXPECT_EQ(OfferPrice(2000, 0.25f, false), 1500);
    EXPECT_EQ(OfferPrice(1234, 0.2f, false), 950);
    EXPECT_EQ(OfferPrice(118, 0.2f, false), 90);
    EXPECT_EQ(OfferPrice(45, 0.2f, true), 36);
}
