#include "Mission/GPS/AlgorithmDijkstra.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace
{
constexpr double MinDifference = 0.0001; // metres by which equal ways may differ
constexpr int MaxCycleDurability = 1000; // points of a way
}

bool AlgorithmDijkstra::IsCanConstructPath(int start, int goal)
{
    distances.assign(map.Count(), std::numeric_limits<double>::infinity());
    distances[goal] = 0.0;
    labels.Clear();
    labels.AddItem({0.0, goal});
    while (!labels.IsEmpty() && labels.GetRootItem().node != start)
    {
        const Label nearest = labels.ExtractRootItem();
        if (nearest.distance > distances[nearest.node])
            continue; // a shorter way was found since
        for (int next : map[nearest.node].linkedPointIndexes)
        {
            const double distance = nearest.distance + Length(nearest.node, next);
            if (distance >= distances[next])
                continue;
            distances[next] = distance;
            labels.AddItem({distance, next});
        }
    }
    return std::isfinite(distances[start]);
}

// From each point goes on to one that is nearer to the goal by just the way between them.
void AlgorithmDijkstra::ReconstructPath(int start, int goal)
{
    path.push_back(start);
    while (path.back() != goal)
    {
        const int node = path.back();
        const auto& links = map[node].linkedPointIndexes;
        const auto next = std::ranges::find_if(
            links,
            [&](int link) { return std::abs(distances[node] - distances[link] - Length(node, link)) < MinDifference; });
        if (next == links.end() || path.size() >= MaxCycleDurability)
            return path.clear();
        path.push_back(*next);
    }
}
