#pragma once

#include "Mission/Aerostat/AerostatController.h"
#include "Mission/Aerostat/IAerostatManager.h"

// Passes on what happens to a balloon to its controller. A base for those who own things that hang from balloons.
class AerostatMover : public virtual IAerostatMover
{
public:
    void MoveAerostatToPoint(int attachedObjectId, const Vector3& point) override
    {
        if (AerostatController* balloon = BalloonOf(attachedObjectId))
            balloon->MoveToPoint(point);
    }

    void StopFollow(int attachedObjectId) override
    {
        if (AerostatController* balloon = BalloonOf(attachedObjectId))
            balloon->StopFollow();
    }

    SceneObject* GetAttachPoint(int attachedObjectId, Vector3& localPoint) const override
    {
        localPoint = {};
        const AerostatController* balloon = BalloonOf(attachedObjectId);
        return balloon ? balloon->GetAttachPoint(localPoint) : nullptr;
    }

protected:
    // None when nothing is tied to it.
    virtual AerostatController* BalloonOf(int id) const = 0;
};
