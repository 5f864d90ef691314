#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

// For those who develop the game. In other builds nothing happens.
class ICheatManager : public virtual IPostResolved
{
public:
    virtual void FreezeHp(bool freeze) = 0;
    virtual void FreezeStamina(bool freeze) = 0;
    virtual void GiveMoney() = 0;
    virtual void GiveGems() = 0;
    virtual void GiveSP() = 0;

    // To the ground there, whatever the height.
    virtual void Teleport(const Vector3& position) = 0;

    virtual void CompleteQuest() = 0;
    virtual void FailQuest() = 0;
    virtual void ResetCriminalPoints() = 0;

    // One star more.
    virtual void AddCriminalPoints() = 0;

    virtual void ToggleInfinityAmmo(bool infinite) = 0;

    // 1 shows the frame rate, 2 a profiler, anything else nothing.
    virtual void SelectFpsDebugMode(int index) = 0;
};
