#pragma once

#include "Mission/GPS/GpsMap.h"

#include <vector>

// Finds the shortest way from one point of the streets to another. Each route has a search of its own: as long as its
// ends stay, it only remembers the last way.
class AlgorithmAStar
{
public:
    explicit AlgorithmAStar(const GpsMap& map) : map(map), data(map.Count()) {}

    // The points from the goal back to the start; empty when there is no way.
    const std::vector<int>& GetPath(int start, int goal);

private:
    struct AStarData
    {
        float cost = 0.0f; // metres from the start
        float dist = 0.0f; // straight to the goal
        int cameFromNode = -1;
        int order = 0;  // among the open ones, by when it was found
        int search = 0; // the one in which it was found
        bool isClosed = false;
    };

    // An open point. Of two equally good ones the one found first goes first.
    struct Open
    {
        float pathCost;
        int order;
        int node;

        bool operator>(const Open& other) const
        {
            return pathCost != other.pathCost ? pathCost > other.pathCost : order > other.order;
        }
    };

    bool Search(int start, int goal);
    void AddOpen(int node);

    const GpsMap& map;
    std::vector<AStarData> data; // for each point of the map
    std::vector<Open> openHeap;  // the best one first; those that were improved stay in it with their old cost, too
    std::vector<int> path;
    int oldStart = -1;
    int oldGoal = -1;
    int searchCount = 0;
};
