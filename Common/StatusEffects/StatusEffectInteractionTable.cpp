/*
 * Decides, for a new effect and one already there, whether the old one keeps the new one out or is
 * ended by it. Both answers come from the new effect's own entry, so they have a direction: fire
 * removing frost says nothing of frost removing fire.
 */
#include "Common/StatusEffects/StatusEffectInteractionTable.h"

#include "Common/Database/ContentNames.h"

#include <algorithm>

static const AssetClass<StatusEffectInteractionTable> assetClass{"StatusEffectInteractionTable"};

static bool Contains(const std::vector<std::string>& names, std::string_view name)
{
    return std::ranges::find(names, name) != names.end();
}

void StatusEffectInteractionTable::StatusEffectInteraction::Describe(Fields& fields)
{
    fields("statusEffectName", statusEffectName, ContentNames::StatusEffect)("blockingEffectNames", blockingEffectNames,
                                                                             ContentNames::StatusEffect);
    fields("removableEffectNames", removableEffectNames, ContentNames::StatusEffect);
}

void StatusEffectInteractionTable::Describe(Fields& fields)
{
    fields("interactions", interactions);
}

void StatusEffectInteractionTable::Loaded()
{
    // Find gives the first entry of a name, so a second one is not the entry found. With fire,
    // frost and fire, the third finds the first and loading fails.
    for (const StatusEffectInteraction& interaction : interactions)
        if (Find(interaction.statusEffectName) != &interaction)
            throw DataError("has two interactions for " + interaction.statusEffectName);
}

const StatusEffectInteractionTable::StatusEffectInteraction*
StatusEffectInteractionTable::Find(std::string_view newEffect) const
{
    const auto found = std::ranges::find(interactions, newEffect, &StatusEffectInteraction::statusEffectName);
    // Points into the list, so it holds only while interactions is unchanged.
    return found == interactions.end() ? nullptr : &*found;
}

bool StatusEffectInteractionTable::IsBlocked(std::string_view newEffect, std::string_view existing) const
{
    const StatusEffectInteraction* interaction = Find(newEffect);
    // An effect without an entry is blocked by nothing.
    return interaction && Contains(interaction->blockingEffectNames, existing);
}

bool StatusEffectInteractionTable::IsRemoved(std::string_view newEffect, std::string_view existing) const
{
    const StatusEffectInteraction* interaction = Find(newEffect);
    return interaction && Contains(interaction->removableEffectNames, existing);
}
