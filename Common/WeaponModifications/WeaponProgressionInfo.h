#pragma once

#include "Engine/Data/Fields.h"

// How far the player has come with one weapon.
struct WeaponProgressionInfo
{
    int totalExp = 0;
    int achievedLevel = 0;
    int additionalPoints = 0; // besides those for levels
    int spendPoints = 0;

    void Describe(Fields& fields)
    {
        fields("totalExp", totalExp)("achievedLevel", achievedLevel);
        fields("additionalPoints", additionalPoints)("spendPoints", spendPoints);
    }
};
