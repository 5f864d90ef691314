#pragma once

#include "Engine/Data/Assets.h"

#include <vector>

// A place on a street, and where one can go from there.
struct GpsPoint
{
    Vector3 point;
    std::vector<int> linkedPointIndexes;

    void Describe(Fields& fields) { fields("point", point)("linkedPointIndexes", linkedPointIndexes); }
};

// The streets as route lines follow them.
class GpsMap final : public Asset
{
public:
    const GpsPoint& operator[](int index) const { return gpsPoints[index]; }
    int Count() const { return static_cast<int>(gpsPoints.size()); }
    const std::vector<GpsPoint>& Points() const { return gpsPoints; }

    void Describe(Fields& fields) override { fields("gpsPoints", gpsPoints); }

    // It must not be empty, and each link must lead to a point.
    void Loaded() override;

private:
    std::vector<GpsPoint> gpsPoints;
};
