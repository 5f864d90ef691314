#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"

#include <vector>

// On a root object of a location: its objects of one kind, sorted by sector.
template <class T>
class SectorHelper : public Component
{
public:
    struct SectorContainer
    {
        int sector = 0;
        std::vector<Ref<T>> elements;

        void Describe(Fields& fields) { fields("sector", sector)("elements", elements); }
    };

    const std::vector<SectorContainer>& SectorContainers() const { return sectorContainers; }

    void Describe(Fields& fields) override { fields("sectorContainers", sectorContainers); }

private:
    std::vector<SectorContainer> sectorContainers;
};
