#include "Mission/RuntimeID/EntityMap.h"

#include "Engine/Maths/Random.h"

#include <gtest/gtest.h>

#include <map>

// IDs of a narrow range collide in the small table, so that removals must close gaps.
TEST(EntityMapTest, BehavesLikeAMapThroughManyChanges)
{
    RandomGenerator random(7);
    EntityMap<int> entities;
    std::map<int, int> expected;
    for (int step = 0; step < 20000; ++step)
    {
        const int id = random.Range(-5, 60) * random.Range(1, 9);
        if (random.Range(0, 2) == 0)
            EXPECT_EQ(entities.Remove(id), expected.erase(id) == 1);
        else
            entities[id] = expected[id] = step;

        const int asked = random.Range(-5, 60);
        const auto found = expected.find(asked);
        const int* value = entities.Find(asked);
        ASSERT_EQ(value != nullptr, found != expected.end());
        ASSERT_TRUE(!value || *value == found->second);
    }
    EXPECT_EQ(entities.Size(), static_cast<int>(expected.size()));
}
