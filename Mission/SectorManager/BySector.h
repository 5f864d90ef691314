#pragma once

#include "Engine/Log/Log.h"
#include "Mission/SectorManager/ISectorManager.h"

#include <ranges>
#include <span>
#include <vector>

// Things that stay in their places, by the sector in which they lie. T is what one keeps of them, such as a `Ref<Lamp>`
// or a `const RoadPoint*`.
//
//     BySector<Ref<Lamp>> lamps;
//     lamps.Add(&lamp, lamp.Object().Position(), *sectorManager);   // once, when the location has come
//     for (const Ref<Lamp>& lamp : lamps.In(sector))                // of one sector, in the order in which they came
//     for (const Ref<Lamp>& lamp : lamps.In(event.sectors))         // of several
template <class T>
class BySector
{
public:
    // What lies outside the city is reported and left out.
    void Add(T thing, const Vector3& position, const ISectorManager& sectorManager)
    {
        if (!sectorManager.IsInCity(position))
            Log::Error("Something lies outside the city, at ({:.1f}, {:.1f}, {:.1f}), and is left out", position.x,
                       position.y, position.z);
        else
            Add(std::move(thing), sectorManager.GetSector(position));
    }

    // For those whose sector is known. It is 0 or more.
    void Add(T thing, int sector)
    {
        if (sector >= std::ssize(sectors))
            sectors.resize(sector + 1);
        sectors[sector].push_back(std::move(thing));
        ++count;
    }

    // Empty for a sector that has none, and for one that doesn't exist.
    std::span<const T> In(int sector) const
    {
        return sector >= 0 && sector < std::ssize(sectors) ? std::span<const T>(sectors[sector]) : std::span<const T>();
    }

    // The list of sectors has to last as long as the loop.
    auto In(std::span<const int> wanted) const
    {
        return wanted | std::views::transform([this](int sector) { return In(sector); }) | std::views::join;
    }

    int Size() const { return count; }
    bool IsEmpty() const { return count == 0; }
    void Clear() { *this = {}; }

private:
    std::vector<std::vector<T>> sectors; // by ID
    int count = 0;
};
