#pragma once

#include "Bindero/Core/IBean.h"

class SceneObject;

// Objects of the location that quests know by their IDs.
class ISpatialObjectManager : public virtual IBean
{
public:
    virtual SceneObject* GetSpatialObject(int id) const = 0;
    virtual void EnableObjectById(int id, bool status) = 0;
};
