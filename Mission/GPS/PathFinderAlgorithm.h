#pragma once

#include "Mission/GPS/GpsMap.h"

#include <vector>

// Finds the shortest way from one point of the streets to another. Each route has a search of its own: as long as its
// ends stay, it only remembers the last way.
class PathFinderAlgorithm
{
public:
    explicit PathFinderAlgorithm(const GpsMap& map) : map(map) {}
    virtual ~PathFinderAlgorithm() = default;

    // The points of the way; empty when there is none.
    const std::vector<int>& GetPath(int start, int goal);

    // Whether they run from the goal to the start.
    virtual bool PathIsInverted() const = 0;

protected:
    virtual bool IsCanConstructPath(int start, int goal) = 0;

    // Fills the path after a search that has found one.
    virtual void ReconstructPath(int start, int goal) = 0;

    const GpsMap& map;
    std::vector<int> path;

private:
    int oldStart = -1;
    int oldGoal = -1;
};
