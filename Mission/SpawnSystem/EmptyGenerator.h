/*
 * A plan that is over from the start, so the caller needs no null check.
 */
#pragma once

#include "Mission/SpawnSystem/IGeneratableData.h"

// Nobody comes.
class EmptyGenerator final : public IGenerator
{
public:
    const NpcSpawnSlot* CurrentSpawnSlot() const override { return nullptr; }
    bool HasCurrent() const override { return false; }
    void Next() override {}
    void Reset() override {}
};
