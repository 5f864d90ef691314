#include "Mission/GPS/AlgorithmAStar.h"

bool AlgorithmAStar::IsCanConstructPath(int start, int goal)
{
    ++searchCount;
    openList.Clear();
    int found = 0;
    data[start] = {.dist = Distance(map[start].point, map[goal].point), .search = searchCount};
    AddOpen(start);
    while (!openList.IsEmpty())
    {
        const int current = openList.ExtractRootItem().node;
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

void AlgorithmAStar::ReconstructPath(int, int goal)
{
    for (int node = goal; node != -1; node = data[node].cameFromNode)
        path.push_back(node);
}
