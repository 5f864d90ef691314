#pragma once

#include "Mission/SectorManager/SectorHelper.h"

#include <climits>

// Gives its object a number by which quests know it, unique within the location.
class SpatialObject final : public Component
{
public:
    static constexpr int NonInitializedId = INT_MIN;

    int SpatialObjectId() const { return gameObjectId; }

    void Describe(Fields& fields) override { fields("gameObjectId", gameObjectId); }

private:
    int gameObjectId = NonInitializedId;
};

// How the data of quests names a spatial object.
class SpatialObjectData
{
public:
    int SpatialObjectId() const { return gameObjectId; }
    void SetSpatialObjectId(int id) { gameObjectId = id; }
    void SetSpatialObject(const SpatialObject* spatialObject)
    {
        if (spatialObject)
            gameObjectId = spatialObject->SpatialObjectId();
    }

    void Describe(Fields& fields) { fields("gameObjectId", gameObjectId); }

private:
    int gameObjectId = SpatialObject::NonInitializedId;
};

class SpatialObjectHelper final : public SectorHelper<SpatialObject>
{
};
