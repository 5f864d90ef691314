#pragma once

#include "Mission/Vehicle/Car/ICarPresenter.h"

class ITankPresenter : public virtual ICarPresenter
{
};

class IComplexTankPresenter : public virtual IComplexCarPresenter, public virtual ITankPresenter
{
};

class IDummyPhysicsTankPresenter : public virtual IDummyPhysicsCarPresenter, public virtual ITankPresenter
{
};
