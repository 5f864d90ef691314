#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Data/Fields.h"

#include <string>

// What a piece of clothing does to a stat.
struct StatsUpgrade
{
    std::string statName; // one of StatTypes
    float modifier = 0.0f;

    void Describe(Fields& fields) { fields("statName", statName, ContentNames::Stat)("modifier", modifier); }
};
