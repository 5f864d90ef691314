#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

#include <vector>

class SceneObject;

// Knows who stands near enough to be struck. Those who lie on the ground don't count.
class IMeleeTargetManager : public virtual IBean
{
public:
    // Replaces what is in the list.
    virtual void GetTargetsInRange(const Vector3& position, float distance, std::vector<int>& targets) = 0;

    // Infinite when there is no such target.
    virtual float GetDistanceToTarget(int targetId, const Vector3& position) = 0;

    // Whether the target is after somebody, such as the player. Bosses always are.
    virtual bool IsAttacking(int targetId, int victimId) const = 0;

    // Whether somebody who is after the victim lies within range and will get up.
    virtual bool IsAttackerDown(const Vector3& position, float distance, int victimId) = 0;

    // None when nobody owns the ID.
    virtual SceneObject* GetTargetTransform(int targetId) const = 0;
};
