/*
 * Declares an interface that adds no calls to those of IPostResolved.
 */
#pragma once

#include "Bindero/Core/IBean.h"

class IFPSMetricManager : public virtual IPostResolved
{
};
