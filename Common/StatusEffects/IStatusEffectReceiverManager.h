#pragma once

#include "Mission/UniversalDialing/IDialableManager.h"

#include <string_view>

struct StatusEffectStuff;

class IStatusEffectReceiverManager : public virtual IDialableManager
{
public:
    // Each time the effect acts on its target, and once when it ends.
    virtual void UpdateStatusEffect(const StatusEffectStuff& stuff) = 0;
    virtual void RemoveStatusEffect(const StatusEffectStuff& stuff) = 0;

    virtual bool IsIgnoreStatusEffect(int id, std::string_view effectType) const = 0;
};
