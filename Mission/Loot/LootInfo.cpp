#include "Mission/Loot/LootInfo.h"

static const AssetClass<LootInfo> assetClass{"LootInfo"};

void LootInfo::Describe(Fields& fields)
{
    fields("loots", loots);
}

std::vector<Drop> LootInfo::GetDropLoot() const
{
    const auto draw = [](const RangedInt& range) { return Random::Range(range.minValue, range.maxValue + 1); };
    const float roll = Random::Value();
    std::vector<Drop> drops;
    for (const LootContainer& loot : loots)
        if (loot.chanceArea.InRange(roll))
        {
            const int count = draw(loot.count);
            drops.push_back({loot.lootType, count, draw(loot.amount)});
        }
    return drops;
}
