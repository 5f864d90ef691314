#pragma once

#include "Engine/Maths/Vector.h"

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class dtNavMesh;
class dtNavMeshQuery;
struct NavGeometry;

// For whom a navigation mesh is made. In metres and degrees.
struct NavBody
{
    float radius = 0.35f;
    float height = 1.8f;
    float step = 0.4f; // what it gets over
    float slope = 45.0f;
    float lowest = -1000.0f; // it goes nowhere below this height, such as the bottom of the sea
};

// One navigation mesh, in tiles, and the questions to it.
class NavTiles
{
public:
    // How the mesh marks polygons that one had better not go on.
    static constexpr unsigned char RoughArea = 1;

    static std::unique_ptr<NavTiles> Build(const NavGeometry& geometry, const NavBody& body);

    // None when the text is not what Save gave.
    static std::unique_ptr<NavTiles> Load(std::string_view text);
    std::string Save() const;

    ~NavTiles();

    std::optional<Vector3> NearestPoint(const Vector3& position, float radius) const;

    // From a point of the mesh towards another one, as far as one gets.
    Vector3 MoveAlong(const Vector3& from, const Vector3& to) const;

    // A path is worked out in stretches; one at a time. False when an end lies too far from the mesh.
    bool StartPath(const Vector3& from, const Vector3& to);

    // Uses up some of the effort that is left. True once the path is there.
    bool ContinuePath(int& effort);
    void TakePath(std::vector<Vector3>& corners, bool& isPartial);

private:
    struct Deleter
    {
        void operator()(dtNavMesh* mesh) const;
        void operator()(dtNavMeshQuery* query) const;
    };

    NavTiles(const Vector3& origin, float tileSize, int tileCount);
    bool AddTile(std::span<const unsigned char> data);

    std::unique_ptr<dtNavMesh, Deleter> mesh;
    std::unique_ptr<dtNavMeshQuery, Deleter> query;
    Vector3 pathStart;
    Vector3 pathEnd;
    uint32_t endPolygon = 0;
};

// Makes the data of one tile, which may be empty.
class NavTileBuilder
{
public:
    static constexpr int TileCells = 256;

    NavTileBuilder(const NavGeometry& geometry, const NavBody& body);

    int TileCount() const { return columns * rows; }
    float TileSize() const { return cell * TileCells; }
    const Vector3& Origin() const { return low; }

    // May be called from several threads.
    std::vector<unsigned char> Build(int tile) const;

private:
    const NavGeometry& geometry;
    NavBody body;
    float cell;
    Vector3 low;
    Vector3 high;
    int columns = 0;
    int rows = 0;
    std::vector<std::vector<int>> triangles; // by tile, those that touch it or its border
};
