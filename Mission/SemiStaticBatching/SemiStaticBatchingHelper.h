#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"

#include <vector>

// On a root object of a location: its scenery that is drawn together. An entry may hold many things below it.
class SemiStaticBatchingHelper final : public Component
{
public:
    // What matters only from near: those of a sector come and go with it.
    const std::vector<Ref<SceneObject>>& SectorStaticObjects() const { return sectorStaticObjects; }

    // What is always there.
    const std::vector<Ref<SceneObject>>& StaticGlobal() const { return staticGlobal; }

    void Describe(Fields& fields) override
    {
        fields("SectorStaticObjects", sectorStaticObjects)("StaticGlobal", staticGlobal);
    }

private:
    std::vector<Ref<SceneObject>> sectorStaticObjects;
    std::vector<Ref<SceneObject>> staticGlobal;
};
