/*
 * Finds groups of polygons that hang together through links and takes the flags from those whose
 * area, seen from above, stays below a limit. It changes the mesh in place and counts on its tiles
 * being added and linked already, as an island may span several of them.
 */
#include "Engine/Navigation/NavIslands.h"

#include <recastnavigation/DetourNavMesh.h>

#include <cmath>
#include <unordered_set>
#include <vector>

// Seen from above.
static float AreaOf(const dtMeshTile& tile, const dtPoly& polygon)
{
    // Summed around the outline: a square with sides of 2 m gives 8 or -8, depending on its
    // direction, and so 4 square metres.
    float twice = 0.0f;
    for (int i = 0; i < polygon.vertCount; ++i)
    {
        const float* from = &tile.verts[polygon.verts[i] * 3];
        const float* to = &tile.verts[polygon.verts[(i + 1) % polygon.vertCount] * 3];
        twice += from[0] * to[2] - to[0] * from[2];
    }
    return std::abs(twice) * 0.5f;
}

void CloseIslands(dtNavMesh& mesh, float smallestArea)
{
    std::unordered_set<dtPolyRef> known;
    std::vector<dtPolyRef> island;
    const auto visit = [&](dtPolyRef polygon)
    {
        if (known.insert(polygon).second)
            island.push_back(polygon);
    };
    // The getTile that takes an index is public only for a const mesh.
    const dtNavMesh& tiles = mesh;
    for (int i = 0; i < tiles.getMaxTiles(); ++i)
    {
        const dtMeshTile* start = tiles.getTile(i);
        for (int k = 0; start->header && k < start->header->polyCount; ++k)
        {
            // Starting from a polygon that is known already leaves the island empty, so nothing is
            // closed twice.
            island.clear();
            visit(mesh.getPolyRefBase(start) | static_cast<dtPolyRef>(k));
            float area = 0.0f;
            // The island grows during this loop, which would make iterators invalid; an index
            // stays good.
            for (size_t next = 0; next < island.size(); ++next)
            {
                const dtMeshTile* tile = nullptr;
                const dtPoly* polygon = nullptr;
                mesh.getTileAndPolyByRefUnsafe(island[next], &tile, &polygon);
                area += AreaOf(*tile, *polygon);
                for (unsigned link = polygon->firstLink; link != DT_NULL_LINK; link = tile->links[link].next)
                    visit(tile->links[link].ref);
            }
            // A dtQueryFilter wants at least one flag in common, so polygons with 0 are passed
            // over by searches.
            if (area < smallestArea)
                for (const dtPolyRef polygon : island)
                    mesh.setPolyFlags(polygon, 0);
        }
    }
}
