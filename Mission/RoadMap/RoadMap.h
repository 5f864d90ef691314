#pragma once

#include "Engine/Data/Assets.h"
#include "Mission/RoadMap/RoadPoint.h"

// All places on the roads of one kind, and where one can go from each.
class RoadMap final : public Asset
{
public:
    // Fails when there is no such point.
    const RoadPoint& operator[](int index) const { return points.at(index); }
    int Count() const { return static_cast<int>(points.size()); }

    void Describe(Fields& fields) override { fields("points", points); }

    // Each link must lead to a point.
    void Loaded() override;

private:
    std::vector<RoadPoint> points;
};
