#pragma once

#include "Mission/StreetSignals/StreetIntersection.h"

// All crossings with traffic lights of a location.
class StreetIntersectionContainer final : public Component
{
public:
    const std::vector<Ref<StreetIntersection>>& Intersections() const { return intersections; }

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<StreetIntersection>> intersections;
};
