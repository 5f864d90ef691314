#include "Mission/GPS/PathFinderAlgorithm.h"

const std::vector<int>& PathFinderAlgorithm::GetPath(int start, int goal)
{
    if (start == oldStart && goal == oldGoal)
        return path;
    oldStart = start;
    oldGoal = goal;
    path.clear();
    if (IsCanConstructPath(start, goal))
        ReconstructPath(start, goal);
    return path;
}
