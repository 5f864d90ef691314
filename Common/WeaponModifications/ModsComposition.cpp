/*
 * Registers the sets of modifications and their database, builds the empty levels for a set and
 * checks its lines.
 */
#include "Common/WeaponModifications/ModsComposition.h"

#include "Common/Database/Database.h"
#include "Engine/Data/AssetCheck.h"

static const AssetClass<ModsComposition> assetClass{"ModsComposition"};
static const AssetClass<Database<ModsComposition>> databaseClass{"ModsCompositionsDatabase"};

ModLevels ModsComposition::GetDefaultLevels() const
{
    // Lines with 3 and 2 rows give {0, 0, 0} and {0, 0}, so any line and row of the composition is
    // also an index here.
    ModLevels levels;
    for (const Line& line : lines)
        levels.emplace_back(line.rows.size(), 0);
    return levels;
}

void ModsComposition::Describe(Fields& fields)
{
    fields("identificator", identificator)("lines", lines);
}

static void CheckModsComposition(const ModsComposition& composition, AssetFaults& faults)
{
    // A line without rows is a fault, but a composition without lines passes.
    for (const ModsComposition::Line& line : composition.lines)
        faults.RequireSet("lines.rows", line.rows);
}
static const AssetCheck<ModsComposition> modsCompositionCheck{CheckModsComposition};
