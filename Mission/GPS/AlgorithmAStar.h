#pragma once

#include "Mission/GPS/BinaryMinHeap.h"
#include "Mission/GPS/PathFinderAlgorithm.h"

// Looks first where the goal lies.
class AlgorithmAStar final : public PathFinderAlgorithm
{
public:
    explicit AlgorithmAStar(const GpsMap& map) : PathFinderAlgorithm(map), data(map.Count()) {}

    bool PathIsInverted() const override { return true; }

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

        bool operator<(const Open& other) const
        {
            return pathCost != other.pathCost ? pathCost < other.pathCost : order < other.order;
        }
    };

    bool IsCanConstructPath(int start, int goal) override;
    void ReconstructPath(int start, int goal) override;
    void AddOpen(int node) { openList.AddItem({data[node].dist + data[node].cost, data[node].order, node}); }

    std::vector<AStarData> data;  // for each point of the map
    BinaryMinHeap<Open> openList; // those that were improved stay in it with their old cost, too
    int searchCount = 0;
};
