#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"

#include <atomic>

// Counts up from 1. At the end of all numbers it fails once and begins again.
class RuntimeGeneratorID final : public Component, public IRuntimeGeneratorID
{
public:
    int GetUniqueID() override;

    // The last ID handed out.
    std::atomic<int> id = 0;
};
