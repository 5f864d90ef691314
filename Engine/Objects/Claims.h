#pragma once

#include "Engine/Objects/Ref.h"

#include <algorithm>
#include <vector>

// Those who want something at the moment, such as an empty screen. Whoever is gone wants nothing any more.
class Claims
{
public:
    void Add(Tracked& claimant)
    {
        Remove(claimant);
        claimants.emplace_back(&claimant);
    }

    void Remove(Tracked& claimant)
    {
        std::erase_if(claimants, [&](const auto& other) { return !other || other == &claimant; });
    }

    bool AreNone() const { return AreNoneBut(nullptr); }
    bool AreNoneBut(const Tracked* claimant) const
    {
        return std::ranges::all_of(claimants, [=](const auto& other) { return !other || other == claimant; });
    }

private:
    std::vector<Ref<Tracked>> claimants;
};
