#pragma once

#include "Engine/Maths/Vector.h"

#include <string>

class IUniversalDialer;
class StatusEffectInfo;

// One effect while it lasts on one target, as its manager drives it.
class IStatusEffectController
{
public:
    virtual ~IStatusEffectController() = default;

    virtual int TargetID() const = 0;
    virtual int OwnerID() const = 0;
    virtual const StatusEffectInfo& Info() const = 0;
    virtual bool IsComplete() const = 0;

    virtual void InitStatusEffect(int targetID, int ownerID, const StatusEffectInfo& info, IUniversalDialer& dialer,
                                  const Vector3& effectPos) = 0;

    // The same effect came once more.
    virtual void ResetStatusEffect() = 0;

    // In each frame and physics step.
    virtual void UpdateStatusEffect() = 0;
    virtual void FixedUpdateStatusEffect() = 0;

    // Tells the target's owner that the effect ends.
    virtual void RemoveStatusEffect() = 0;

    virtual const std::string& GetStatusEffectType() const = 0;
};
