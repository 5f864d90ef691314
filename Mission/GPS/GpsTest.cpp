#include "Engine/Data/Assets.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Testing/WorldTest.h"
#include "Mission/GPS/AlgorithmAStar.h"
#include "Mission/GPS/AlgorithmDijkstra.h"
#include "Mission/GPS/GpsCalculator.h"

namespace
{
// Two rows of three crossings, 100 m apart; the street between 1 and 2 is missing.
//
//     3 - 4 - 5
//     |   |   |
//     0 - 1   2      6 (alone)
class GpsTest : public WorldTest
{
protected:
    GpsTest()
    {
        ContentFiles::Define("TestStreets", R"({"class": "GpsMap", "gpsPoints": [
            {"point": [0, 0, 0], "linkedPointIndexes": [1, 3]}, {"point": [100, 0, 0], "linkedPointIndexes": [0, 4]},
            {"point": [200, 0, 0], "linkedPointIndexes": [5]}, {"point": [0, 0, 100], "linkedPointIndexes": [0, 4]},
            {"point": [100, 0, 100], "linkedPointIndexes": [1, 3, 5]}, {"point": [200, 0, 100], "linkedPointIndexes": [2, 4]},
            {"point": [500, 0, 0]}]})");
        map = &Assets::Get<GpsMap>("TestStreets");
    }

    std::vector<Vector3> Path(const Vector3& player, const Vector3& target, bool advanced)
    {
        AlgorithmAStar search(*map);
        std::vector<Vector3> positions;
        GpsCalculator(*map).CalculatePath(player, target, search, advanced, positions);
        return positions;
    }

    const GpsMap* map = nullptr;
};

using Places = std::vector<Vector3>;

TEST_F(GpsTest, RoutesFollowTheStreetsFromTheDestinationToThePlayer)
{
    EXPECT_EQ(Path({95, 0, -5}, {205, 0, 5}, false),
              (Places{{200, 0, 0}, {200, 0, 0}, {200, 0, 100}, {100, 0, 100}, {100, 0, 0}, {100, 0, 0}}));
    EXPECT_EQ(Path({1, 0, 1}, {2, 0, 2}, false), (Places{{0, 0, 0}, {0, 0, 0}, {0, 0, 0}}));
    EXPECT_EQ(Path({0, 0, 0}, {500, 0, 3}, false), Places{}); // nobody gets there
}

TEST_F(GpsTest, AdvancedRoutesBeginAndEndBesideThePlayerAndTheDestination)
{
    // The player stands between 0 and 1, on the way.
    EXPECT_EQ(Path({30, 0, 5}, {195, 0, 70}, true),
              (Places{{200, 0, 70}, {200, 0, 100}, {100, 0, 100}, {100, 0, 0}, {30, 0, 0}, {30, 0, 0}}));

    // Both on the same street.
    EXPECT_EQ(Path({30, 0, 5}, {80, 0, -5}, true), (Places{{80, 0, 0}, {80, 0, 0}, {30, 0, 0}, {30, 0, 0}}));
}

TEST_F(GpsTest, ASearchRemembersItsLastWay)
{
    AlgorithmAStar search(*map);
    EXPECT_EQ(search.GetPath(0, 5), (std::vector<int>{5, 4, 1, 0})); // as long as by 3, but found first
    const std::vector<int>* first = &search.GetPath(6, 0);
    EXPECT_TRUE(first->empty());
    EXPECT_EQ(&search.GetPath(6, 0), first);
    EXPECT_EQ(search.GetPath(5, 5), std::vector<int>{5});
}

TEST_F(GpsTest, BothSearchesFindEquallyShortWays)
{
    const auto& city = Assets::Get<GpsMap>("City/GpsMap");
    AlgorithmAStar aStar(city);
    AlgorithmDijkstra dijkstra(city);
    const GpsCalculator calculator(city);
    std::vector<Vector3> positions;
    const auto length = [&](PathFinderAlgorithm& search, int from, int to)
    {
        calculator.CalculatePath(city[from].point, city[to].point, search, false, positions);
        EXPECT_EQ(positions.back(), city[from].point);
        float sum = 0.0f;
        for (size_t i = 1; i < positions.size(); ++i)
            sum += Distance(positions[i - 1], positions[i]);
        return sum;
    };
    for (int i = 0; i < 200; ++i)
    {
        const int from = i * 37 % city.Count(), to = i * 101 % city.Count();
        EXPECT_NEAR(length(aStar, from, to), length(dijkstra, from, to), 0.1f) << from << " to " << to;
    }
    EXPECT_TRUE(AlgorithmDijkstra(*map).GetPath(0, 6).empty());
}

TEST(BinaryMinHeapTest, TheSmallestItemComesFirst)
{
    BinaryMinHeap<int> heap;
    heap.BuildHeap({5, 3, 9, 3, 1});
    for (int item : {4, 0, 7})
        heap.AddItem(item);
    for (int item : {0, 1, 3, 3, 4, 5, 7, 9})
        EXPECT_EQ(heap.ExtractRootItem(), item);
    EXPECT_THROW(heap.ExtractRootItem(), std::logic_error);
}
}
