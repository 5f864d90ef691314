#pragma once

#include "Bindero/Core/IBean.h"

// Brings over what an older release left on the device.
class IOldPrefsConvertManager : public virtual IBean
{
};
