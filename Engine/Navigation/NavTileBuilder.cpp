/*
 * Makes the data of single navigation tiles out of triangles and solid boxes. The constructor lays
 * a grid of tiles over the geometry and notes for each tile which triangles matter to it. Build
 * then takes one tile through the steps of Recast: a field of solid columns, the open space above
 * them, areas, regions, outlines, polygons, and at last the bytes that Detour reads. Each step
 * uses what the one before left, so their order is fixed. An empty result means that there is no
 * ground.
 */
#include "Engine/Navigation/NavGeometry.h"
#include "Engine/Navigation/NavTiles.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <cmath>

namespace
{
constexpr float CellHeight = 0.1f;

// So that a body beside it doesn't touch it either.
void MarkRough(rcContext& context, const NavGeometry::Solid& solid, const NavBody& body, rcCompactHeightfield& space)
{
    Vector3 corners[4];
    for (int i = 0; i < 4; ++i)
    {
        // Each corner moves outwards by the radius along both of its edges, which must therefore
        // follow one another around the box. With a radius of 1.5, the corner (10, 0) of a box
        // from (0, 0) to (10, 10) goes to (11.5, -1.5). Adding 3 instead of taking 1 keeps the
        // index from getting negative.
        const Vector3 &before = solid.corners[(i + 3) % 4], &own = solid.corners[i],
                      &after = solid.corners[(i + 1) % 4];
        corners[i] = own + ((own - before).Normalised() + (own - after).Normalised()) * body.radius;
    }
    rcMarkConvexPolyArea(&context, &corners[0].x, 4, solid.bottom, solid.top + body.step, NavTiles::RoughArea, space);
}

int Cells(float metres, float cell)
{
    return static_cast<int>(std::ceil(metres / cell));
}

// Frees a Recast object on every way out of a function, early returns included. Copies are
// forbidden since two of them would free the same object.
template <class T>
struct Freed
{
    explicit Freed(T* (*allocate)(), void (*release)(T*)) : object(allocate()), release(release) {}
    ~Freed() { release(object); }
    Freed(const Freed&) = delete;
    T& operator*() const { return *object; }
    T* operator->() const { return object; }

    T* object;
    void (*release)(T*);
};

// What is solid in the columns of a field, and where one can stand on it.
void FillField(rcContext& context, const NavGeometry& geometry, const std::vector<int>& chosen, const NavBody& body,
               rcHeightfield& field)
{
    // Height is rounded up and step down, so that a body gets neither too little headroom nor too
    // high a step: 1.8 m are 18 cells, and a step of 0.45 m would be 4.
    const int height = Cells(body.height, CellHeight);
    const int step = static_cast<int>(body.step / CellHeight);
    std::vector<int> indexes;
    for (const int triangle : chosen)
        indexes.insert(indexes.end(), &geometry.triangles[triangle * 3], &geometry.triangles[triangle * 3] + 3);
    std::vector<unsigned char> areas(chosen.size(), RC_NULL_AREA);
    const int triangleCount = static_cast<int>(chosen.size());
    const int pointCount = static_cast<int>(geometry.points.size());
    rcMarkWalkableTriangles(&context, body.slope, &geometry.points[0].x, pointCount, indexes.data(), triangleCount,
                            areas.data());
    // What isn't ground still goes into the field as something solid, but nobody can stand on it.
    for (size_t i = 0; i < chosen.size(); ++i)
        if (!geometry.isGround[chosen[i]])
            areas[i] = RC_NULL_AREA;
    rcRasterizeTriangles(&context, &geometry.points[0].x, pointCount, indexes.data(), areas.data(), triangleCount,
                         field, step);
    // This filter can make spans walkable, while the next two only take some away. It comes first
    // so that they judge its results as well.
    rcFilterLowHangingWalkableObstacles(&context, step, field);
    rcFilterLedgeSpans(&context, height, step, field);
    rcFilterWalkableLowHeightSpans(&context, height, field);
}

// The data of a tile as the library reads it.
std::vector<unsigned char> Pack(const rcPolyMesh& polygons, const rcPolyMeshDetail& details, const NavBody& body, int x,
                                int z)
{
    dtNavMeshCreateParams values{};
    values.verts = polygons.verts;
    values.vertCount = polygons.nverts;
    values.polys = polygons.polys;
    values.polyAreas = polygons.areas;
    values.polyFlags = polygons.flags;
    values.polyCount = polygons.npolys;
    values.nvp = polygons.nvp;
    values.detailMeshes = details.meshes;
    values.detailVerts = details.verts;
    values.detailVertsCount = details.nverts;
    values.detailTris = details.tris;
    values.detailTriCount = details.ntris;
    values.walkableHeight = body.height;
    values.walkableRadius = body.radius;
    values.walkableClimb = body.step;
    values.tileX = x;
    // Detour counts its rows of tiles as y, which is z here.
    values.tileY = z;
    std::copy_n(polygons.bmin, 3, values.bmin);
    std::copy_n(polygons.bmax, 3, values.bmax);
    values.cs = polygons.cs;
    values.ch = polygons.ch;
    values.buildBvTree = true;

    unsigned char* data = nullptr;
    int dataSize = 0;
    if (!dtCreateNavMeshData(&values, &data, &dataSize))
        return {};
    // The library allocated the data, so it is copied and given back with dtFree.
    std::vector<unsigned char> result(data, data + dataSize);
    dtFree(data);
    return result;
}
}

// Cells follow the radius within limits: 0.35 m gives cells of 0.2275 m and tiles of 58.24 m,
// while 1.5 m is held at 0.6 m and gives 153.6 m. Without points there are no columns or rows, and
// TileCount() is 0.
NavTileBuilder::NavTileBuilder(const NavGeometry& geometry, const NavBody& body)
    : geometry(geometry), body(body), cell(std::clamp(body.radius * 0.65f, 0.1f, 0.6f))
{
    if (geometry.points.empty())
        return;
    low = high = geometry.points.front();
    for (const Vector3& point : geometry.points)
    {
        low = Min(low, point);
        high = Max(high, point);
    }
    low = {std::max(low.x, geometry.low.x), low.y, std::max(low.z, geometry.low.z)};
    high = {std::min(high.x, geometry.high.x), high.y, std::min(high.z, geometry.high.z)};
    columns = std::max(1, static_cast<int>(std::ceil((high.x - low.x) / TileSize())));
    rows = std::max(1, static_cast<int>(std::ceil((high.z - low.z) / TileSize())));

    triangles.resize(TileCount());
    // At least as wide as the border in Build, which is the radius rounded up to cells plus 3
    // more. For 0.35 m that is 5 cells or 1.14 m, against 1.26 m here, so no triangle of the
    // border is missed.
    const float border = body.radius + 4.0f * cell;
    // What lies beyond the grid is counted to the tiles at its edge.
    const auto column = [&](float x) { return std::clamp(static_cast<int>((x - low.x) / TileSize()), 0, columns - 1); };
    const auto row = [&](float z) { return std::clamp(static_cast<int>((z - low.z) / TileSize()), 0, rows - 1); };
    for (int triangle = 0; triangle < static_cast<int>(geometry.isGround.size()); ++triangle)
    {
        const int* index = &geometry.triangles[triangle * 3];
        const Vector3 &a = geometry.points[index[0]], &b = geometry.points[index[1]], &c = geometry.points[index[2]];
        const Vector3 from = Min(a, Min(b, c)), to = Max(a, Max(b, c));
        for (int z = row(from.z - border); z <= row(to.z + border); ++z)
            for (int x = column(from.x - border); x <= column(to.x + border); ++x)
                triangles[z * columns + x].push_back(triangle);
    }
}

// Only reads members and works on objects of its own, which is why several threads may call it at
// once.
std::vector<unsigned char> NavTileBuilder::Build(int tile) const
{
    const std::vector<int>& chosen = triangles[tile];
    if (chosen.empty())
        return {};

    rcContext context(false);
    const int radius = Cells(body.radius, cell);
    // Tiles are worked out with a strip of their surroundings, so that erosion at the edge sees
    // what lies beyond and outlines of neighbours fit together.
    const int border = radius + 3;
    const int height = Cells(body.height, CellHeight);
    const int step = static_cast<int>(body.step / CellHeight);
    const int x = tile % columns;
    const int z = tile / columns;
    const float edge = static_cast<float>(border) * cell;
    const Vector3 tileLow{low.x + static_cast<float>(x) * TileSize(), low.y,
                          low.z + static_cast<float>(z) * TileSize()};
    const Vector3 from = tileLow - Vector3{edge, 0.0f, edge};
    const Vector3 to{tileLow.x + TileSize() + edge, high.y + body.height, tileLow.z + TileSize() + edge};
    const int size = TileCells + border * 2;

    const Freed<rcHeightfield> field(rcAllocHeightfield, rcFreeHeightField);
    rcCreateHeightfield(&context, *field, size, size, &from.x, &to.x, cell, CellHeight);
    FillField(context, geometry, chosen, body, *field);

    const Freed<rcCompactHeightfield> space(rcAllocCompactHeightfield, rcFreeCompactHeightfield);
    rcBuildCompactHeightfield(&context, height, step, *field, *space);
    for (const NavGeometry::Solid& solid : geometry.solids)
        if (solid.isRough)
            MarkRough(context, solid, body, *space);
    // Closes the inside of boxes but not their tops. In a hut from 0 to 4 m, heights from -0.1 to
    // 3.9 are closed: the floor within is lost, the roof stays.
    for (const NavGeometry::Solid& solid : geometry.solids)
        rcMarkConvexPolyArea(&context, &solid.corners[0].x, 4, solid.bottom - CellHeight, solid.top - CellHeight,
                             RC_NULL_AREA, *space);
    const Vector3 bottom{to.x, body.lowest, to.z};
    rcMarkBoxArea(&context, &from.x, &bottom.x, RC_NULL_AREA, *space);
    // Keeps the middle of a body its radius away from all that was closed, so it has to follow the
    // marks above. Rough ground isn't closed, hence MarkRough widens it by itself.
    rcErodeWalkableArea(&context, radius, *space);

    // Its outlines, as polygons
    rcBuildDistanceField(&context, *space);
    // Both sizes are in cells: with cells of 0.2275 m, 40 of them are about 2 square metres.
    rcBuildRegions(&context, *space, border, 40, 400);
    const Freed<rcContourSet> contours(rcAllocContourSet, rcFreeContourSet);
    rcBuildContours(&context, *space, 1.3f, static_cast<int>(12.0f / cell), *contours);
    const Freed<rcPolyMesh> polygons(rcAllocPolyMesh, rcFreePolyMesh);
    rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons);
    if (polygons->npolys == 0)
        return {};
    // Any flag will do to let the query filter pass; CloseIslands sets it to 0 later.
    std::fill_n(polygons->flags, polygons->npolys, static_cast<unsigned short>(1));
    const Freed<rcPolyMeshDetail> details(rcAllocPolyMeshDetail, rcFreePolyMeshDetail);
    rcBuildPolyMeshDetail(&context, *polygons, *space, cell * 6.0f, CellHeight * 2.0f, *details);

    return Pack(*polygons, *details, body, x, z);
}
