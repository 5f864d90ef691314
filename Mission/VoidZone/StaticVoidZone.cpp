#include "Mission/VoidZone/StaticVoidZone.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/SectorManager/SectorHelper.h"

Matrix4 StaticVoidZone::LocalToWorldMatrix() const
{
    return Object().WorldMatrix();
}

void StaticVoidZone::Describe(Fields& fields)
{
    fields("voidZoneName", voidZoneName, ContentNames::VoidZone);
}

class VoidZoneBox final : public StaticVoidZone, public IBox
{
public:
    Vector3 Size() const override { return size; }
    Quaternion Rotation() const override { return Object().Rotation(); }
    Vector3 Center() const override { return center; }

    void Describe(Fields& fields) override
    {
        StaticVoidZone::Describe(fields);
        fields("size", size)("center", center);
    }

private:
    Vector3 size = Vector3::One;
    Vector3 center;
};
static const ComponentClass<VoidZoneBox> boxClass{"VoidZoneBox"};

class VoidZoneSphere final : public StaticVoidZone, public ISphere
{
public:
    Vector3 Center() const override { return center; }
    float Radius() const override { return radius; }

    void Describe(Fields& fields) override
    {
        StaticVoidZone::Describe(fields);
        fields("radius", radius)("center", center);
    }

private:
    float radius = 1.0f;
    Vector3 center;
};
static const ComponentClass<VoidZoneSphere> sphereClass{"VoidZoneSphere"};

// The zones of a location, by sector.
class VoidZoneHelper final : public SectorHelper<StaticVoidZone>
{
};
static const ComponentClass<VoidZoneHelper> helperClass{"VoidZoneHelper"};
