#include "Mission/NPC/NPCSpecialRagdolls.h"

#include <algorithm>

static const AssetClass<NPCSpecialRagdolls> assetClass{"NPCSpecialRagdolls"};

void NPCSpecialRagdolls::Describe(Fields& fields)
{
    fields("specialRagdolls", specialRagdolls);
}

SceneObject* NPCSpecialRagdolls::GetSpecialModel(DamageType damageType) const
{
    const auto found = std::ranges::find(specialRagdolls, damageType, &NPCSpecialRagdoll::damageType);
    return found == specialRagdolls.end() ? nullptr : found->specialModelPrefab.Get();
}

SceneObject* NPCSpecialRagdolls::GetSpecialRagdoll(DamageType damageType) const
{
    const auto found = std::ranges::find(specialRagdolls, damageType, &NPCSpecialRagdoll::damageType);
    return found == specialRagdolls.end() ? nullptr : found->specialRagdollPrefab.Get();
}
