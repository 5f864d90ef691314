#include "Global/MainUIPanel/CounterDisplay.h"

static const ComponentClass<CounterDisplay> componentClass{"CounterDisplay"};

void CounterDisplay::Setup(int amount)
{
    SetActive(amount > 0);
    if (amount > 0)
        SetAmount(amount);
}
