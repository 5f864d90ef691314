#include "Common/Texts/Texts.h"

#include <gtest/gtest.h>

#include <climits>

TEST(TextsTest, NumbersAreShort)
{
    const std::pair<int, const char*> cases[] = {
        {0, "0"},          {9999, "9999"},        {10'000, "10K"},      {12'340, "12.34K"},      {99'999, "100K"},
        {150'000, "150K"}, {999'999, "1000K"},    {1'234'567, "1.23M"}, {987'654'321, "987.7M"}, {-50'000, "-50000"},
        {120'000, "120K"}, {100'000'000, "100M"}, {INT_MAX, "2147.5M"},
    };
    for (const auto& [number, text] : cases)
        EXPECT_EQ(FormatNumber(number), text);
}

TEST(TextsTest, WordsAndTailsAreFound)
{
    const std::string words[] = {"CAR", "red"};
    EXPECT_TRUE(ContainsWords("Red car", words));
    EXPECT_FALSE(ContainsWords("Blue car", words));
    EXPECT_TRUE(ContainsAnyWords("Blue car", words));
    EXPECT_FALSE(ContainsAnyWords("Bus", words));
    EXPECT_FALSE(ContainsWords("Bus", {}));

    EXPECT_EQ(GetTail("abcdef", 2), "ef");
    EXPECT_EQ(GetTail("ab", 5), "ab");
    EXPECT_EQ(GetTail("кто это", 3), "это");
}

TEST(TextsTest, AddressesAreRecognised)
{
    std::string address;
    EXPECT_TRUE(IsIPv4("192.168.0.1\n", address));
    EXPECT_EQ(address, "192.168.0.1");
    for (const char* wrong : {"", "  ", "1.2.3", "1.2.3.", "1.2.3.256", "1.2.3.4.5", "1.2.3.4 ", "a.b.c.d", "1.-2.3.4"})
        EXPECT_FALSE(IsIPv4(wrong, address)) << wrong;
    EXPECT_EQ(address, "");
}
