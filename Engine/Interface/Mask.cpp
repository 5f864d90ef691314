#include "Engine/Interface/Mask.h"

#include "Engine/Interface/Interface.h"

static const ComponentClass<Mask> componentClass{"Mask"};

void Mask::SwitchedOn()
{
    Interface::TreeChanged();
}

void Mask::SwitchedOff()
{
    Interface::TreeChanged();
}
