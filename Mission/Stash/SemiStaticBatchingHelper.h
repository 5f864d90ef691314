#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"

#include <vector>

// On a root object of a location: its scenery that matters only from near. Each entry may hold all the things of a
// sector.
class SemiStaticBatchingHelper final : public Component
{
public:
    const std::vector<Ref<SceneObject>>& SectorStaticObjects() const { return sectorStaticObjects; }

    void Describe(Fields& fields) override { fields("SectorStaticObjects", sectorStaticObjects); }

private:
    std::vector<Ref<SceneObject>> sectorStaticObjects;
};
