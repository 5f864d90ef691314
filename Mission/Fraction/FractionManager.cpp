#include "Mission/Fraction/FractionManager.h"

#include "Global/Preference/IPreferenceManager.h"

#include <algorithm>

static const ComponentClass<FractionManager> componentClass{"FractionManager", Singleton};

namespace
{
std::string ChangedPlayerRelationKey(FractionType fraction)
{
    return ToText(fraction) + "ChangedPlayerRelation";
}

Relation RelationValueToRelation(float value)
{
    if (value <= -1.0f)
        return Relation::Hostile;
    return value >= 1.0f ? Relation::Friendly : Relation::Neutral;
}
}

void FractionManager::Describe(Fields& fields)
{
    fields("startPlayerRelations", startPlayerRelations)("npcRelations", npcRelations);
}

void FractionManager::PostResolved()
{
    for (const EnumName& name : NamesOf(FractionType{}))
    {
        const auto fraction = static_cast<FractionType>(name.value);
        const float value = preferenceManager->LoadValue(ChangedPlayerRelationKey(fraction), 0.0f);
        changedPlayerRelations.push_back({fraction, value});
    }
}

Relation FractionManager::GetRelation(FractionType firstFraction, FractionType secondFraction) const
{
    if (firstFraction == FractionType::Player)
        return GetPlayerRelation(secondFraction);
    if (secondFraction == FractionType::Player)
        return GetPlayerRelation(firstFraction);
    return GetNPCRelation(firstFraction, secondFraction);
}

Relation FractionManager::GetPlayerRelation(FractionType fraction) const
{
    const auto start = std::ranges::find(startPlayerRelations, fraction, &PlayerRelation::fractionType);
    if (start == startPlayerRelations.end())
        return Relation::Neutral;
    const auto change = std::ranges::find(changedPlayerRelations, fraction, &PlayerRelation::fractionType);
    return RelationValueToRelation(start->relationValue +
                                   (change == changedPlayerRelations.end() ? 0.0f : change->relationValue));
}

Relation FractionManager::GetNPCRelation(FractionType firstFraction, FractionType secondFraction) const
{
    for (const NPCRelation& entry : npcRelations)
        if ((entry.firstFraction == firstFraction && entry.secondFraction == secondFraction) ||
            (entry.firstFraction == secondFraction && entry.secondFraction == firstFraction))
            return entry.relation;
    return Relation::Neutral;
}

void FractionManager::ChangePlayerRelation(FractionType fraction, float value)
{
    auto change = std::ranges::find(changedPlayerRelations, fraction, &PlayerRelation::fractionType);
    if (change == changedPlayerRelations.end())
        change = changedPlayerRelations.insert(change, {fraction, 0.0f});
    change->relationValue += value;
    preferenceManager->SaveValue(ChangedPlayerRelationKey(fraction), change->relationValue);
}
