#pragma once

#include "Mission/UniversalDialing/IDialableManager.h"

// The things in the streets that can be knocked over, broken and looted.
class IPDOManager : public virtual IDialableManager
{
};
