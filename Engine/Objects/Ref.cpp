/*
 * Gives each tracked object a slot; raising its generation on destruction makes old Refs read as
 * null, even once the slot is reused.
 */
#include "Engine/Objects/Ref.h"

namespace
{
std::vector<uint32_t> freeSlots;
}

Tracked::Tracked()
{
    if (freeSlots.empty())
    {
        slot = static_cast<uint32_t>(slots.size());
        slots.emplace_back();
    }
    else
    {
        slot = freeSlots.back();
        freeSlots.pop_back();
    }
    slots[slot].target = this;
}

Tracked::~Tracked()
{
    slots[slot].target = nullptr;
    ++slots[slot].generation;
    freeSlots.push_back(slot);
}
