#include "Mission/GPS/AlgorithmAStar.h"

#include <algorithm>
#include <functional>

const std::vector<int>& AlgorithmAStar::GetPath(int start, int goal)
{
    if (start == oldStart && goal == oldGoal)
        return path;
    oldStart = start;
    oldGoal = goal;
    path.clear();
    if (Search(start, goal))
        for (int node = goal; node != -1; node = data[node].cameFromNode)
            path.push_back(node);
    return path;
}

void AlgorithmAStar::AddOpen(int node)
{
    openHeap.push_back({data[node].dist + data[node].cost, data[node].order, node});
    std::ranges::push_heap(openHeap, std::greater());
}

bool AlgorithmAStar::Search(int start, int goal)
{
    ++searchCount;
    openHeap.clear();
    int found = 0;
    data[start] = {.dist = Distance(map[start].point, map[goal].point), .search = searchCount};
    AddOpen(start);
    while (!openHeap.empty())
    {
        std::ranges::pop_heap(openHeap, std::greater());
        const int current = openHeap.back().node;
        openHeap.pop_back();
        if (current == goal)
            return true;
        if (data[current].isClosed)
            continue;
        data[current].isClosed = true;
        for (int next : map[current].linkedPointIndexes)
        {
            AStarData& nextData = data[next];
            const bool isNew = nextData.search != searchCount;
            const float cost = data[current].cost + Distance(map[current].point, map[next].point);
            if (!isNew && (nextData.isClosed || cost >= nextData.cost))
                continue;
            nextData = {.cost = cost,
                        .dist = Distance(map[next].point, map[goal].point),
                        .cameFromNode = current,
                        .order = isNew ? ++found : nextData.order,
                        .search = searchCount};
            AddOpen(next);
        }
    }
    return false;
}
