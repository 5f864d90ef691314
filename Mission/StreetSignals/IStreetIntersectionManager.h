#pragma once

#include "Bindero/Core/IBean.h"

// Lets the traffic lights of the city change.
class IStreetIntersectionManager : public virtual IBean
{
};
