#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"

NAMED_ENUM(ShadowPrototype, Debug = 0, Air = 1, Bike0 = 2, Bike1 = 3, Car0 = 4, Car1 = 5, Npc = 6, Player = 7, Tank = 8)

// Where the one who casts the shadow is now.
struct FakeShadowRuntimeData
{
    FakeShadowRuntimeData(const Vector3& targetPos, const Quaternion& targetRot, const Vector3& targetForward)
        : targetPos(targetPos), targetRot(targetRot), targetForward(targetForward)
    {
    }
    explicit FakeShadowRuntimeData(const SceneObject& target)
        : FakeShadowRuntimeData(target.Position(), target.Rotation(), target.Forward())
    {
        caster = &target;
    }

    Vector3 targetPos;
    Quaternion targetRot;
    Vector3 targetForward;
    Ref<const SceneObject> caster; // if it is known: the picture shows it a little elsewhere
};

struct FakeShadowSettings
{
    Vector3 offset; // as the one who casts it is turned
    Vector3 scale;
    float maxAlpha = 0.0f;
    ShadowPrototype prototype = ShadowPrototype::Debug;
    bool fadeByCameraDistance = false;

    void Describe(Fields& fields)
    {
        fields("offset", offset)("scale", scale)("maxAlpha", maxAlpha)("prototype", prototype)("fadeByCameraDistance",
                                                                                               fadeByCameraDistance);
    }
};

// Dark patches on the ground.
class IFakeShadowManager : public virtual IBean
{
public:
    // In each frame, with the entity's ID.
    virtual void DrawShadow(int id, const FakeShadowRuntimeData& runtimeData, const FakeShadowSettings& settings) = 0;
};
