#pragma once

#include "Mission/Common/BaseSource.h"

// Marks where a character is for those who look for people.
class NPCSource final : public BaseSource
{
public:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::NPC; }
};
