#pragma once

#include "Mission/GPS/BinaryMinHeap.h"
#include "Mission/GPS/PathFinderAlgorithm.h"

// Measures the way to the goal from all points that are nearer to it than the start. All streets must lead both ways.
class AlgorithmDijkstra final : public PathFinderAlgorithm
{
public:
    using PathFinderAlgorithm::PathFinderAlgorithm;

    bool PathIsInverted() const override { return false; }

private:
    struct Label
    {
        double distance; // metres to the goal
        int node;

        bool operator<(const Label& other) const { return distance < other.distance; }
    };

    bool IsCanConstructPath(int start, int goal) override;
    void ReconstructPath(int start, int goal) override;
    double Length(int from, int to) const { return Distance(map[from].point, map[to].point); }

    std::vector<double> distances; // for each point of the map; infinite where it is not known
    BinaryMinHeap<Label> labels;
};
