#pragma once

#include "Mission/NPC/NPCEnums.h"

#include <memory>
#include <string>

// Makes a character other than its kind.
class INpcModifier
{
public:
    virtual ~INpcModifier() = default;

    // 0 leaves the kind's own.
    virtual int Hp() const = 0;
};

// One character to come.
struct NpcSpawnSlot
{
    std::string npcName;
    NPCBehaviourType behaviourType = NPCBehaviourType::Running;
    const INpcModifier* modifier = nullptr;
};

// Goes through a plan of characters.
class IGenerator
{
public:
    virtual ~IGenerator() = default;

    // None at the end.
    virtual const NpcSpawnSlot* CurrentSpawnSlot() const = 0;
    virtual bool HasCurrent() const = 0;
    virtual void Next() = 0;
    virtual void Reset() = 0;
};

class IGeneratableData
{
public:
    virtual ~IGeneratableData() = default;

    // At the start of the plan.
    virtual std::unique_ptr<IGenerator> GetGenerator() const = 0;
};
