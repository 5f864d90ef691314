#pragma once

#include "Common/SpatialBounds/SpatialBounds.h"

// The box of a station in which one has entered it.
class EnterMetroStationBounds final : public SpatialBounds
{
public:
    bool Contains(const Vector3& position) const { return Value().Contains(Object().ToLocalPoint(position)); }
};

// An entrance of the metro in the streets.
class MetroStation final : public Component
{
public:
    bool HasEntered(const Vector3& position) const
    {
        return enterToStationBounds && enterToStationBounds->Contains(position);
    }

    // Where one comes out.
    const SceneObject& ExitPoint() const { return exitPoint ? *exitPoint : Object(); }

    void Describe(Fields& fields) override;

    int Id = -1; // also that of its mark on the map

    // The key of its text.
    const std::string& StationName() const { return stationName; }

private:
    std::string stationName;
    Ref<SceneObject> exitPoint;
    Ref<EnterMetroStationBounds> enterToStationBounds;
};

// All stations of a location.
class MetroStationsHelper final : public Component
{
public:
    const std::vector<Ref<MetroStation>>& MetroStations() const { return metroStations; }

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<MetroStation>> metroStations;
};
