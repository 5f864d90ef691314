#pragma once

#include "Engine/Data/Assets.h"
#include "Mission/SpawnSystem/IGeneratableData.h"

#include <vector>

class NpcModifierScriptableObject;

// Some characters of a kind.
struct SimpleBlock final : IGeneratableData
{
    std::string npcName;
    NPCBehaviourType behaviourType = NPCBehaviourType::Running;
    NpcModifierScriptableObject* modifier = nullptr; // none: as its kind is
    int count = 0;

    std::unique_ptr<IGenerator> GetGenerator() const override;
    void Describe(Fields& fields);
};

// Characters of several kinds: one kind after the other, or mixed.
struct ComplexBlock final : IGeneratableData
{
    bool isRandom = false;
    std::vector<SimpleBlock> blocks;

    std::unique_ptr<IGenerator> GetGenerator() const override;
    void Describe(Fields& fields);
};

// A designer's plan of who comes: its blocks one after the other.
class SpawnData final : public Asset, public IGeneratableData
{
public:
    std::unique_ptr<IGenerator> GetGenerator() const override;
    void Describe(Fields& fields) override { fields("blocks", blocks); }

private:
    std::vector<ComplexBlock> blocks;
};
