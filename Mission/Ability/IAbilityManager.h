#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/Input/InputType.h"

#include <array>

// The special powers that the player has equipped.
class IAbilityManager : public virtual IBean
{
public:
    // Of the active slots, in their order.
    virtual const std::array<InputType, 3>& GetAbilityInputs() const = 0;

    virtual bool AbilitysNeedCrosshair() const = 0;
};
