#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/SceneObject.h"

#include <string>
#include <string_view>

// What is wanted of an effect. Callers keep one for each effect and fill it anew each time.
class VFXParameters
{
public:
    VFXParameters() = default;
    explicit VFXParameters(std::string_view type, int identificator = 0) : type(type), identificator(identificator) {}
    virtual ~VFXParameters() = default;

    // "None", empty and unknown types show nothing.
    const std::string& Type() const { return type; }

    // Chooses among the running instances of one effect.
    int Identificator() const { return identificator; }

    void Set(std::string_view newType) { type = newType; }
    void Set(std::string_view newType, int newIdentificator) { type = newType, identificator = newIdentificator; }

private:
    std::string type = "None";
    int identificator = 0;
};

// Somewhere, in a direction.
class SimpleDirectedVFXParameters : public VFXParameters
{
public:
    using VFXParameters::Set;
    using VFXParameters::VFXParameters;
    void Set(const Vector3& newPosition, const Vector3& newDirection)
    {
        position = newPosition, direction = newDirection;
    }

    Vector3 position;
    Vector3 direction;
};

class ShotTracerVFXParameters : public VFXParameters
{
public:
    using VFXParameters::Set;
    using VFXParameters::VFXParameters;
    void Set(const Vector3& newPosition, const Vector3& newDirection, float newLength, SceneObject* newMuzzle)
    {
        position = newPosition, direction = newDirection, length = newLength, muzzle = newMuzzle;
    }

    Vector3 position;
    Vector3 direction;
    float length = 0.0f;
    Ref<SceneObject> muzzle; // the start follows it
};

class SimplePointVFXParameters : public VFXParameters
{
public:
    SimplePointVFXParameters() = default;
    explicit SimplePointVFXParameters(std::string_view type) : VFXParameters(type, 1) {}
    using VFXParameters::Set;
    void Set(const Vector3& newPosition) { position = newPosition; }

    Vector3 position;
};

class SizedExplosionParametrs : public SimplePointVFXParameters
{
public:
    using SimplePointVFXParameters::Set;
    void Set(const Vector3& newPosition, float newRadius) { position = newPosition, radius = newRadius; }

    float radius = 0.0f;
};

NAMED_ENUM(VoidZonePlacementType, Round = 0, Box = 1)

class VoidZoneEffectParametrs : public SimplePointVFXParameters
{
public:
    using SimplePointVFXParameters::Set;
    void Set(const Vector3& newPosition, float newRadius)
    {
        placementType = VoidZonePlacementType::Round;
        position = newPosition, radius = newRadius;
    }
    void Set(const Vector3& newPosition, const Quaternion& newRotation, const Vector3& newSize)
    {
        placementType = VoidZonePlacementType::Box;
        position = newPosition, rotation = newRotation, size = newSize;
    }

    VoidZonePlacementType placementType = VoidZonePlacementType::Round;
    Quaternion rotation;
    float radius = 0.0f;
    Vector3 size;
};

// Attached to an object, which has one running instance of the effect.
class ParentedVFXParameters : public VFXParameters
{
public:
    ParentedVFXParameters() = default;
    ParentedVFXParameters(std::string_view type, SceneObject* parent, const Vector3& offset)
    {
        Set(type, parent, offset);
    }

    // Does nothing without a parent.
    void Set(std::string_view newType, SceneObject* newParent, const Vector3& newOffset = {})
    {
        if (!newParent)
            return;
        VFXParameters::Set(newType, newParent->InstanceId());
        parent = newParent, offset = newOffset;
    }
    using VFXParameters::Set;

    Ref<SceneObject> parent;
    Vector3 offset; // as the parent is turned
};

// Fills a box on its parent.
class SizedBoxEffectParametrs : public ParentedVFXParameters
{
public:
    using ParentedVFXParameters::Set;
    void Set(std::string_view newType, SceneObject* newParent, const Vector3& positionOffset,
             const Vector3& newDimensions)
    {
        ParentedVFXParameters::Set(newType, newParent, positionOffset);
        dimensions = newDimensions;
    }

    Vector3 dimensions;
};
