#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Fraction/IFractionManager.h"

#include <array>

class IPreferenceManager;

class FractionManager final : public Component, public IFractionManager
{
public:
    struct PlayerRelation
    {
        FractionType fractionType = FractionType::Player;
        float relationValue = 0.0f; // -1 is hostile, 1 friendly

        void Describe(Fields& fields) { fields("fractionType", fractionType)("relationValue", relationValue); }
    };

    // Counts in both directions.
    struct NPCRelation
    {
        FractionType firstFraction = FractionType::Player;
        FractionType secondFraction = FractionType::Player;
        Relation relation = Relation::Hostile;

        void Describe(Fields& fields)
        {
            fields("firstFraction", firstFraction)("secondFraction", secondFraction)("relation", relation);
        }
    };

    void PostResolved() override;
    Relation GetRelation(FractionType firstFraction, FractionType secondFraction) const override;
    void ChangePlayerRelation(FractionType fraction, float value) override;

    void Describe(Fields& fields) override;

    // Set by designers. Whoever isn't listed is neutral.
    std::vector<PlayerRelation> startPlayerRelations;
    std::vector<NPCRelation> npcRelations;

    Inject<IPreferenceManager> preferenceManager;

private:
    Relation GetPlayerRelation(FractionType fraction) const;
    Relation GetNPCRelation(FractionType firstFraction, FractionType secondFraction) const;

    std::vector<PlayerRelation> changedPlayerRelations; // what the player's deeds have added
};
