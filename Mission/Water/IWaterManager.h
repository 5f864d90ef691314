#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

class IWaterBounds;

// How deep somebody stands.
NAMED_ENUM(WaterInteractionType, None = 0, Walking = 1, Swiming = 2, Underwater = 3)

// Heights of the surface are 0 outside water.
class IWaterManager : public virtual IBean
{
public:
    WaterInteractionType GetWaterInteractionType(const Vector3& position) const
    {
        float waterHeight;
        return GetWaterInteractionType(position, waterHeight);
    }
    virtual WaterInteractionType GetWaterInteractionType(const Vector3& position, float& waterHeight) const = 0;
    virtual bool IsInWater(const Vector3& position) const = 0;

    // Whether somebody whose feet are here has to swim.
    bool IsDeep(const Vector3& position) const
    {
        const WaterInteractionType water = GetWaterInteractionType(position);
        return water == WaterInteractionType::Swiming || water == WaterInteractionType::Underwater;
    }
    virtual void AddBounds(IWaterBounds& bounds) = 0;

    // The height at which a swimmer floats.
    virtual bool GetWaterLevelWithSwimOffset(const Vector3& position, float& waterHeight) const = 0;

    virtual void ToggleUnderwaterEffect(bool status) = 0;

    // So far below the surface one can still climb out.
    virtual float GetOutOffset() const = 0;
};
