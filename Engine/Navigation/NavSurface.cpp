/*
 * Turns the standing colliders of a scene into a navigation mesh for one kind of body. Tiles()
 * collects them and looks for a kept mesh under a digest of body and geometry; if there is none
 * that can be read, it builds one and saves it. Surfaces enter the shared list when they are
 * created, so one can be asked for its mesh before it has started.
 */
#include "Engine/Navigation/NavSurface.h"

#include "Engine/Device/Application.h"
#include "Engine/Log/Log.h"
#include "Engine/Navigation/NavGeometry.h"
#include "Engine/Navigation/NavObstacle.h"
#include "Engine/Navigation/NavRough.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Storage/SafeFile.h"

#include <filesystem>
#include <fstream>
#include <iterator>

static const ComponentClass<NavSurface> componentClass{"NavSurface"};

namespace
{
// Another number makes what earlier versions kept on disk useless.
constexpr uint64_t FormatVersion = 3;

// Triggers and colliders with a body are left out. A NavRough counts only for surfaces of its own
// area: a lawn marked for Drive stays plain ground for Walk.
NavGeometry Collect(const Scene& scene, NavArea area, LayerMask layers, LayerMask ground)
{
    NavGeometry geometry;
    for (const auto& root : scene.Roots())
        root->Visit(
            [&](SceneObject& object)
            {
                if (object.Get<NavObstacle>())
                    return false;
                const auto* rough = object.Get<NavRough>();
                const bool isRough = rough && rough->Area() == area;
                if (layers.Has(object.Layer()))
                    for (const Collider* collider : object.GetAll<Collider>())
                        if (!collider->IsTrigger() && !collider->Body())
                            geometry.Add(*collider, ground.Has(object.Layer()), isRough);
                return true;
            });
    return geometry;
}

std::string ReadFile(const std::filesystem::path& path)
{
    // A file that cannot be opened gives an empty text, which NavTiles::Load turns down.
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}
}

void NavSurface::Describe(Fields& fields)
{
    fields("area", area)("radius", body.radius)("height", body.height)("step", body.step)("slope", body.slope);
    fields("lowest", body.lowest);
    fields("size", size)("layers", layers)("ground", ground);
}

void NavSurface::Created()
{
    all.push_back(this);
}

void NavSurface::Started()
{
    Tiles();
}

NavSurface::~NavSurface()
{
    std::erase(all, this);
}

NavTiles& NavSurface::Tiles()
{
    if (tiles)
        return *tiles;
    NavGeometry geometry = Collect(*Object().GetScene(), area, layers, ground);
    const Vector3 reach{size.x * 0.5f, 0.0f, size.y * 0.5f};
    // The builder cuts by x and z alone, so the height in these two corners doesn't matter.
    geometry.low = Object().Position() - reach;
    geometry.high = Object().Position() + reach;
    // The digest becomes the file name: with another body, geometry or format, another file is
    // looked for.
    const uint64_t digest = Digest(&body, sizeof(body), geometry.Digest() + FormatVersion);
    const std::filesystem::path file =
        std::filesystem::path(Application::CacheFolder()) / "Navigation" / fmt::format("{:016x}.nav", digest);

    const bool isKept = !Application::CacheFolder().empty();
    if (isKept)
        tiles = NavTiles::Load(ReadFile(file));
    if (tiles)
        return *tiles;
    tiles = NavTiles::Build(geometry, body);
    if (!isKept)
        return *tiles;
    try
    {
        SafeFile::Write(file, tiles->Save());
    }
    catch (const std::filesystem::filesystem_error& error)
    {
        // The mesh in memory serves all the same; it just has to be built again next time.
        Log::Warning("The navigation mesh cannot be kept: {}", error.what());
    }
    return *tiles;
}
