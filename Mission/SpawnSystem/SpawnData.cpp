#include "Mission/SpawnSystem/SpawnData.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Maths/Random.h"
#include "Mission/SpawnSystem/NpcModifierScriptableObject.h"

static const AssetClass<SpawnData> assetClass{"SpawnData"};

namespace
{
class SimpleGenerator final : public IGenerator
{
public:
    explicit SimpleGenerator(const SimpleBlock& block)
        : slot{block.npcName, block.behaviourType, block.modifier}, count(block.count)
    {
    }

    const NpcSpawnSlot* CurrentSpawnSlot() const override { return HasCurrent() ? &slot : nullptr; }
    bool HasCurrent() const override { return index < count; }
    void Next() override { ++index; }
    void Reset() override { index = 0; }

private:
    NpcSpawnSlot slot;
    int count;
    int index = 0;
};

class ComplexGenerator final : public IGenerator
{
public:
    explicit ComplexGenerator(const ComplexBlock& block) : block(block) { Reset(); }

    const NpcSpawnSlot* CurrentSpawnSlot() const override
    {
        return generators.empty() ? nullptr : generators[index]->CurrentSpawnSlot();
    }
    bool HasCurrent() const override { return !generators.empty() && generators.front()->HasCurrent(); }

    void Next() override
    {
        if (generators.empty())
            return;
        generators[index]->Next();
        do
        {
            if (!generators[index]->HasCurrent())
                generators.erase(generators.begin() + index);
            Choose();
        } while (!generators.empty() && !generators[index]->HasCurrent());
    }

    void Reset() override
    {
        generators.clear();
        for (const SimpleBlock& simple : block.blocks)
            generators.push_back(simple.GetGenerator());
        Choose();
    }

private:
    void Choose() { index = block.isRandom ? Random::Range(0, static_cast<int>(generators.size())) : 0; }

    const ComplexBlock& block;
    std::vector<std::unique_ptr<IGenerator>> generators; // of the kinds that are not used up
    int index = 0;
};

class PlanGenerator final : public IGenerator
{
public:
    explicit PlanGenerator(const std::vector<ComplexBlock>& blocks)
    {
        for (const ComplexBlock& block : blocks)
            generators.push_back(block.GetGenerator());
    }

    const NpcSpawnSlot* CurrentSpawnSlot() const override
    {
        return HasCurrent() ? generators[index]->CurrentSpawnSlot() : nullptr;
    }
    bool HasCurrent() const override { return index < generators.size(); }

    void Next() override
    {
        if (!HasCurrent())
            return;
        generators[index]->Next();
        while (HasCurrent() && !generators[index]->CurrentSpawnSlot())
            ++index;
    }

    void Reset() override
    {
        for (const auto& generator : generators)
            generator->Reset();
        index = 0;
    }

private:
    std::vector<std::unique_ptr<IGenerator>> generators;
    size_t index = 0;
};
}

std::unique_ptr<IGenerator> SimpleBlock::GetGenerator() const
{
    return std::make_unique<SimpleGenerator>(*this);
}

void SimpleBlock::Describe(Fields& fields)
{
    fields("npcName", npcName, ContentNames::Person)("behaviourType", behaviourType)("modifier", modifier)("count",
                                                                                                           count);
}

std::unique_ptr<IGenerator> ComplexBlock::GetGenerator() const
{
    return std::make_unique<ComplexGenerator>(*this);
}

void ComplexBlock::Describe(Fields& fields)
{
    fields("isRandom", isRandom)("blocks", blocks);
}

std::unique_ptr<IGenerator> SpawnData::GetGenerator() const
{
    return std::make_unique<PlanGenerator>(blocks);
}
