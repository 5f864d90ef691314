#include "Mission/RuntimeID/RuntimeGeneratorID.h"

#include <gtest/gtest.h>

#include <climits>

TEST(RuntimeGeneratorIDTest, CountsFromOneAndFailsOnceAtTheEndOfAllNumbers)
{
    RuntimeGeneratorID generator;
    EXPECT_EQ(generator.GetUniqueID(), 1);
    EXPECT_EQ(generator.GetUniqueID(), 2);

    generator.id = INT_MAX - 2;
    EXPECT_THROW(generator.GetUniqueID(), std::runtime_error);
    EXPECT_EQ(generator.GetUniqueID(), 0);
    EXPECT_EQ(generator.GetUniqueID(), 1);
}
