#include "Common/SelectiveStrings/SelectiveStringTagsContainer.h"

#include <gtest/gtest.h>

#include <set>

// Only the list of sounds names some keys twice.
TEST(SelectiveStringTagsContainerTest, ListsEachKeyOnceInItsCategory)
{
    size_t count = 0;
    for (const auto& [category, keys] : SelectiveStringTagsContainer::All())
    {
        const std::set<std::string> distinct(keys.begin(), keys.end());
        EXPECT_EQ(distinct.size(), keys.size() - (category == "SoundTypes" ? 5 : 0)) << category;
        EXPECT_FALSE(distinct.contains("")) << category;
        count += keys.size();
    }
    EXPECT_GE(SelectiveStringTagsContainer::All().size(), 44u);
    EXPECT_GE(count, 987u);
    EXPECT_EQ(SelectiveStringTagsContainer::Of("StatSkill")[5], "Stat/HPRegen/lvl1");
}
