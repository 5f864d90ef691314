/*
 * Checks that the first value of a key leads, that the others keep their order, and that removal
 * works from the end.
 */
#include "Bindero/Core/MultiMap.h"

#include <gmock/gmock.h>

#include <string>

using testing::ElementsAre;

TEST(MultiMapTest, TheFirstValueStandsForAll)
{
    MultiMap<std::string, char> map;
    for (char value : {'A', 'B', 'C'})
        map.Add("key", value);
    map.Add("other", 'X');
    EXPECT_EQ(map["key"], 'A');
    EXPECT_EQ(map.Count(), 2);
    EXPECT_THAT(map.ValuesByKey("key"), ElementsAre('A', 'B', 'C'));
    EXPECT_TRUE(map.Contains("key", 'C'));
    EXPECT_FALSE(map.Contains("key", 'X'));
    EXPECT_FALSE(map.Contains("missing", 'A'));

    map.Set("key", 'D');
    EXPECT_THAT(map.ValuesByKey("key"), ElementsAre('D', 'B', 'C'));

    // Each call drops the newest value: D, B, C becomes D, B, then D, then the key goes.
    EXPECT_TRUE(map.Remove("key"));
    EXPECT_THAT(map.ValuesByKey("key"), ElementsAre('D', 'B'));
    EXPECT_TRUE(map.Remove("key"));
    EXPECT_TRUE(map.Remove("key"));
    EXPECT_FALSE(map.Remove("key"));
    EXPECT_FALSE(map.ContainsKey("key"));
    EXPECT_TRUE(map.ValuesByKey("key").empty());
    EXPECT_THROW(map["key"], std::out_of_range);
    // Its entry moved from index 1 to 0, so the stored index had to follow.
    EXPECT_EQ(map["other"], 'X');
}
