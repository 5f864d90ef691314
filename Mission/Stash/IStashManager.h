#pragma once

#include "Bindero/Core/IBean.h"

// Puts scenery away where no sector is active.
class IStashManager : public virtual IBean
{
};
