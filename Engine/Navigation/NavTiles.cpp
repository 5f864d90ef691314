/*
 * Holds a Detour mesh with its query, and builds, saves, loads and searches it. Build has the
 * tiles made by several threads, adds them on one and closes small islands; Save and Load carry
 * the result over as bytes with a digest. A path takes StartPath, then ContinuePath until it
 * returns true, then TakePath. Its ends and the state of the search live in the object, so there
 * can be one path at a time.
 */
#include "Engine/Navigation/NavTiles.h"

#include "Engine/Navigation/NavGeometry.h"
#include "Engine/Navigation/NavIslands.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <atomic>
#include <bit>
#include <cstring>
#include <thread>

namespace
{
constexpr int MostNodes = 32768;   // looked at for one path
constexpr int MostPolygons = 2048; // on one path
constexpr int MostCorners = 256;
constexpr float PathEndRadius = 2.0f; // m, how far from the mesh a path may begin

// Static because Detour keeps the pointer to the filter from initSlicedFindPath until the search
// is over. Rough ground stays open but dear: 10 m of it cost as much as 60 m elsewhere, so a
// detour of 50 m is still worth it.
const dtQueryFilter& Everywhere()
{
    constexpr float roughCost = 6.0f; // as long as so many metres elsewhere
    static const dtQueryFilter filter = []
    {
        dtQueryFilter result;
        result.setAreaCost(NavTiles::RoughArea, roughCost);
        return result;
    }();
    return filter;
}

// Gives 0, and leaves the point as it was, when no open polygon touches the box around the
// position.
dtPolyRef Nearest(const dtNavMeshQuery& query, const Vector3& position, float radius, Vector3& nearest)
{
    dtPolyRef polygon = 0;
    const float extents[] = {radius, radius, radius};
    query.findNearestPoly(&position.x, extents, &Everywhere(), &polygon, &nearest.x);
    return polygon;
}

void Append(std::string& text, const void* data, size_t size)
{
    text.append(static_cast<const char*>(data), size);
}

// Takes a value off the front of a text; false when there isn't enough.
template <class T>
bool Take(std::string_view& text, T& value)
{
    if (text.size() < sizeof(T))
        return false;
    std::memcpy(&value, text.data(), sizeof(T));
    text.remove_prefix(sizeof(T));
    return true;
}
}

void NavTiles::Deleter::operator()(dtNavMesh* mesh) const
{
    dtFreeNavMesh(mesh);
}
void NavTiles::Deleter::operator()(dtNavMeshQuery* query) const
{
    dtFreeNavMeshQuery(query);
}
// The mesh is declared before the query, so the query, which points to it, is destroyed first.
NavTiles::~NavTiles() = default;

NavTiles::NavTiles(const Vector3& origin, float tileSize, int tileCount)
    : mesh(dtAllocNavMesh()), query(dtAllocNavMeshQuery())
{
    // References to polygons have 22 bits for tile and polygon together.
    const int tileBits = std::bit_width(static_cast<unsigned>(std::max(tileCount, 2) - 1));
    dtNavMeshParams values{};
    values.orig[0] = origin.x;
    values.orig[1] = origin.y;
    values.orig[2] = origin.z;
    values.tileWidth = values.tileHeight = tileSize;
    // For 5 tiles, bit_width(4) gives 3 bits: 8 slots, and 19 bits for polygons. Load passes the 8
    // as its tile count and gets 3 bits again, so a loaded mesh has the same layout.
    values.maxTiles = 1 << tileBits;
    values.maxPolys = 1 << std::max(22 - tileBits, 1);
    mesh->init(&values);
    query->init(mesh.get(), MostNodes);
}

// An empty tile counts as added. With DT_TILE_FREE_DATA the mesh owns the copy once addTile
// succeeds and frees it with dtFree, so it must come from dtAlloc; after a failure it is still
// ours.
bool NavTiles::AddTile(std::span<const unsigned char> data)
{
    if (data.empty())
        return true;
    auto* copy = static_cast<unsigned char*>(dtAlloc(data.size(), DT_ALLOC_PERM));
    std::memcpy(copy, data.data(), data.size());
    if (dtStatusSucceed(mesh->addTile(copy, static_cast<int>(data.size()), DT_TILE_FREE_DATA, 0, nullptr)))
        return true;
    dtFree(copy);
    return false;
}

std::unique_ptr<NavTiles> NavTiles::Build(const NavGeometry& geometry, const NavBody& body)
{
    const NavTileBuilder builder(geometry, body);
    std::unique_ptr<NavTiles> tiles(new NavTiles(builder.Origin(), builder.TileSize(), builder.TileCount()));

    std::vector<std::vector<unsigned char>> built(builder.TileCount());
    std::atomic<int> next = 0;
    // Threads draw tile numbers from the counter until none is left. Each number is given out once
    // and has its own slot in the result, so no lock is needed.
    const auto work = [&]
    {
        for (int tile = next++; tile < builder.TileCount(); tile = next++)
            built[tile] = builder.Build(tile);
    };
    {
        std::vector<std::jthread> helpers;
        // This thread works too, hence one less. When the number of cores is unknown and given as
        // 0, there are no helpers and it does everything.
        const int helperCount = std::min<int>(std::thread::hardware_concurrency(), builder.TileCount()) - 1;
        for (int i = 0; i < helperCount; ++i)
            helpers.emplace_back(work);
        work();
    }
    // The helpers have been joined at the end of the block above, so all results are there. Adding
    // changes the shared mesh and stays on one thread.
    for (const auto& data : built)
        tiles->AddTile(data);
    constexpr float smallestIsland = 50.0f; // times the square of the radius
    // A radius of 0.35 m asks for about 6 square metres, one of 1.5 m for 112.5.
    CloseIslands(*tiles->mesh, smallestIsland * body.radius * body.radius);
    return tiles;
}

// First the parameters, then size and bytes of each tile, last a digest of all that. Closed
// islands are kept with the flags in the tiles, so Load needn't look for them again.
std::string NavTiles::Save() const
{
    std::string text;
    Append(text, mesh->getParams(), sizeof(dtNavMeshParams));
    const dtNavMesh& tiles = *mesh;
    for (int i = 0; i < tiles.getMaxTiles(); ++i)
        if (const dtMeshTile* tile = tiles.getTile(i); tile->header)
        {
            Append(text, &tile->dataSize, sizeof(tile->dataSize));
            Append(text, tile->data, tile->dataSize);
        }
    const uint64_t digest = Digest(text.data(), text.size());
    Append(text, &digest, sizeof(digest));
    return text;
}

std::unique_ptr<NavTiles> NavTiles::Load(std::string_view text)
{
    uint64_t digest = 0;
    if (text.size() < sizeof(digest))
        return nullptr;
    std::memcpy(&digest, text.data() + text.size() - sizeof(digest), sizeof(digest));
    text.remove_suffix(sizeof(digest));
    dtNavMeshParams values;
    // The digest is checked before any of the values is used.
    if (Digest(text.data(), text.size()) != digest || !Take(text, values))
        return nullptr;

    std::unique_ptr<NavTiles> tiles(
        new NavTiles({values.orig[0], values.orig[1], values.orig[2]}, values.tileWidth, values.maxTiles));
    int size = 0;
    while (Take(text, size) && size > 0 && static_cast<size_t>(size) <= text.size())
    {
        if (!tiles->AddTile({reinterpret_cast<const unsigned char*>(text.data()), static_cast<size_t>(size)}))
            return nullptr;
        text.remove_prefix(size);
    }
    // The loop also ends at a size that doesn't fit; only a text that was used up to its end makes
    // a mesh.
    return text.empty() ? std::move(tiles) : nullptr;
}

std::optional<Vector3> NavTiles::NearestPoint(const Vector3& position, float radius) const
{
    Vector3 nearest;
    // The search looks into a box, whose corners are 1.73 times the radius away, so the distance
    // is checked as well.
    if (!Nearest(*query, position, radius, nearest) || Distance(nearest, position) > radius)
        return std::nullopt;
    return nearest;
}

Vector3 NavTiles::MoveAlong(const Vector3& from, const Vector3& to) const
{
    Vector3 start;
    const dtPolyRef polygon = Nearest(*query, from, PathEndRadius, start);
    if (!polygon)
        return from;
    Vector3 end = start;
    dtPolyRef visited[16];
    int count = 0;
    query->moveAlongSurface(polygon, &start.x, &to.x, &Everywhere(), &end.x, visited, &count, 16);
    // moveAlongSurface doesn't follow the height of the ground; that is taken from the last
    // polygon it came to.
    if (count > 0)
        query->getPolyHeight(visited[count - 1], &end.x, &end.y);
    return end;
}

bool NavTiles::StartPath(const Vector3& from, const Vector3& to)
{
    const dtPolyRef start = Nearest(*query, from, PathEndRadius, pathStart);
    // The far end may lie on a roof or in a house: then the path leads to its foot.
    dtPolyRef end = 0;
    // Tries 2, 8 and 32 m.
    for (float radius = PathEndRadius; !end && radius < 50.0f; radius *= 4.0f)
        end = Nearest(*query, to, radius, pathEnd);
    if (!start || !end)
        return false;
    endPolygon = end;
    return !dtStatusFailed(query->initSlicedFindPath(start, end, &pathStart.x, &pathEnd.x, &Everywhere()));
}

bool NavTiles::ContinuePath(int& effort)
{
    int used = 0;
    const dtStatus status = query->updateSlicedFindPath(effort, &used);
    // At least 1 is taken off, so that a caller who loops until the effort is used up comes to an
    // end.
    effort -= std::max(used, 1);
    return !dtStatusInProgress(status);
}

void NavTiles::TakePath(std::vector<Vector3>& corners, bool& isPartial)
{
    // Shared by all meshes, so paths may be taken by one thread at a time. Corners beyond
    // MostCorners are cut off.
    static dtPolyRef polygons[MostPolygons];
    static Vector3 points[MostCorners];
    int count = 0;
    corners.clear();
    if (dtStatusFailed(query->finalizeSlicedFindPath(polygons, &count, MostPolygons)) || count == 0)
        return;
    isPartial = polygons[count - 1] != endPolygon;
    Vector3 end = pathEnd;
    // The wanted end lies outside the last polygon reached, so the path ends at the point of that
    // polygon nearest to it.
    if (isPartial)
        query->closestPointOnPoly(polygons[count - 1], &pathEnd.x, &end.x, nullptr);
    int cornerCount = 0;
    query->findStraightPath(&pathStart.x, &end.x, polygons, count, &points[0].x, nullptr, nullptr, &cornerCount,
                            MostCorners);
    corners.assign(points, points + cornerCount);
}
