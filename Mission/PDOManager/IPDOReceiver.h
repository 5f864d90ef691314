#pragma once

#include "Engine/Data/NamedEnum.h"

class PseudoDynamicObject;

NAMED_ENUM(PDOType, Simple = 0, Hittable = 1, Explosive = 2, Lootable = 3)

// Told by the things in the streets.
class IPDOReceiver
{
public:
    virtual ~IPDOReceiver() = default;

    // Switched on or off with its sector.
    virtual void OnTogglePDO(PseudoDynamicObject& prop, bool status) = 0;

    // From now on physics moves it.
    virtual void OnPDOBecomeDynamic(PseudoDynamicObject& prop) = 0;
    virtual void OnPDOLooted() = 0;
};
