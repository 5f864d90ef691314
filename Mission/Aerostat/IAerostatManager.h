#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

class Ballon;
class SceneObject;

// How high above the player a towed balloon is held, in metres.
namespace AerostatHeights
{
constexpr float CarHeight = 10.0f;
constexpr float PDOHeight = 7.0f;
constexpr float NPCHeight = 7.0f;
}

// Whoever owns things that hang from balloons.
class IAerostatMover : public virtual Tracked
{
public:
    virtual void MoveAerostatToPoint(int attachedObjectId, const Vector3& point) = 0;
    virtual void StopFollow(int attachedObjectId) = 0;

    // What the balloon is tied to, and where on it. None when there is no balloon.
    virtual SceneObject* GetAttachPoint(int attachedObjectId, Vector3& localPoint) const = 0;

    virtual void BlowBallon(int attachedObjectId) = 0;

    // One of AerostatHeights.
    virtual float GetBallonHeight() const = 0;
};

class IAerostatManager : public virtual IBean
{
public:
    // The balloon of that object, new if it had none.
    virtual Ballon& RegisterAerostat(int attachedToId, IAerostatMover& mover) = 0;

    // Bursts it.
    virtual void RemoveBallon(Ballon& ballon) = 0;
    virtual void ForceBlow(int attachedObjectId) = 0;

    // The player lets go of his rope.
    virtual void BreakBind() = 0;
};
