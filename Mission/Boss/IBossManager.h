#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Quaternion.h"

#include <map>
#include <string_view>

class IBaseNPCPresenter;
class SceneObject;

// Single strong enemies.
class IBossManager : public virtual IBean
{
public:
    // Returns the ID.
    virtual int SpawnBoss(std::string_view bossName, const Vector3& position, const Quaternion& rotation) = 0;
    virtual void RemoveBoss(int id) = 0;

    // Of the living. Replaces what is in the map.
    virtual void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const = 0;

    // Where others aim at it; none when there is no such boss.
    virtual SceneObject* GetTargetTransform(int id) const = 0;
};
