#pragma once

#include "Bindero/Core/IBean.h"

// The birds and fish of the city.
class IFlockManager : public virtual IBean
{
};
