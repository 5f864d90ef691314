#pragma once

#include "Bindero/Core/IBean.h"

// Brings the stored data to the present format. Beans that read it start after this one.
class IPreferenceVersionManager : public virtual IBean
{
};
