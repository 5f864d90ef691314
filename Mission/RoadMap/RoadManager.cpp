#include "Mission/RoadMap/RoadMap.h"

#include "Engine/Objects/ComponentClass.h"
#include "Mission/RoadMap/IRoadManager.h"

static const AssetClass<RoadMap> roadMapClass{"RoadMap"};

void RoadMap::Loaded()
{
    for (int i = 0; i < Count(); ++i)
        for (int link : points[i].linkedPointIndexes)
            if (link < 0 || link >= Count())
                throw DataError("Point " + std::to_string(i) + " has a link to " + std::to_string(link) +
                                ", which does not exist");
}

// Answers from the two maps of the city.
class RoadManager final : public Component, public IRoadManager
{
public:
    void PostResolved() override
    {
        if (!carMap || !pedestrianMap)
            throw DataError(ToText() + ": carMap and pedestrianMap must be set");
    }

    const RoadPoint& GetRoadPoint(int index, RoadMapType type) const override { return (*MapOf(type))[index]; }
    int GetCountRoadPoints(RoadMapType type) const override { return MapOf(type)->Count(); }

    void Describe(Fields& fields) override { fields("carMap", carMap)("pedestrianMap", pedestrianMap); }

private:
    const RoadMap* MapOf(RoadMapType type) const { return type == RoadMapType::CAR ? carMap : pedestrianMap; }

    // Set by designers
    RoadMap* carMap = nullptr;
    RoadMap* pedestrianMap = nullptr;
};
static const ComponentClass<RoadManager> componentClass{"RoadManager", Singleton};
