#include "Mission/RuntimeID/EntityList.h"

#include "Engine/Testing/WorldTest.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace
{
struct Dog
{
    Dog(int newId, int& count) : id(newId), living(count) { ++living; }
    ~Dog() { --living; }
    int ID() const { return id; }

    int id;
    int& living;
    bool isRemoved = false;
};

class EntityListTest : public WorldTest
{
protected:
    EntityListTest()
    {
        for (int id : {1, 2, 3, 4})
            Add(id);
    }

    Dog& Add(int id) { return dogs.Add(std::make_unique<Dog>(id, living)); }

    std::vector<int> Ids() const
    {
        std::vector<int> ids;
        for (const Dog& dog : dogs)
            ids.push_back(dog.id);
        return ids;
    }

    int living = 0;
    EntityList<Dog> dogs;
};
}

TEST_F(EntityListTest, ALoopMeetsEachOnceWhoeverComesAndGoes)
{
    std::vector<int> met;
    for (Dog& dog : dogs)
    {
        met.push_back(dog.id);
        if (dog.id == 2)
        {
            for (Dog& other : dogs) // one that has had its turn, itself, and one that waits for it
                if (other.id != 4)
                    dogs.Remove(other);
            EXPECT_TRUE(dog.isRemoved);
            EXPECT_EQ(dog.id, 2) << "it is still in memory";
            Add(5);
            Add(2);
        }
    }
    EXPECT_THAT(met, testing::ElementsAre(1, 2, 4));
    EXPECT_THAT(Ids(), testing::ElementsAre(4, 5, 2));
    EXPECT_EQ(dogs.Size(), 3);
    EXPECT_EQ(dogs.Find(1), nullptr);
    EXPECT_EQ(std::ranges::count_if(dogs, [](const Dog& dog) { return dog.id > 3; }), 2);
    EXPECT_THROW(Add(4), std::invalid_argument);
}

TEST_F(EntityListTest, FreesInALaterFrame)
{
    dogs.Remove(*dogs.Find(1));
    dogs.Remove(*dogs.Find(2));
    EXPECT_EQ(living, 4);
    world.Run(0.1f);
    dogs.Remove(*dogs.Find(3));
    EXPECT_EQ(living, 2);
}
