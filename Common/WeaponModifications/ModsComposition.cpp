#include "Common/WeaponModifications/ModsComposition.h"

#include "Common/Database/Database.h"

static const AssetClass<ModsComposition> assetClass{"ModsComposition"};
static const AssetClass<Database<ModsComposition>> databaseClass{"ModsCompositionsDatabase"};

ModLevels ModsComposition::GetDefaultLevels() const
{
    ModLevels levels;
    for (const Line& line : lines)
        levels.emplace_back(line.rows.size(), 0);
    return levels;
}

void ModsComposition::Describe(Fields& fields)
{
    fields("identificator", identificator)("lines", lines);
}
