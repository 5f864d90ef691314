#include "Mission/Police/CriminalAction.h"

#include "Common/Database/Database.h"

static const AssetClass<CriminalAction> assetClass{"CriminalAction"};
static const AssetClass<Database<CriminalAction>> databaseClass{"CriminalActionsDB"};

void CriminalAction::Describe(Fields& fields)
{
    fields("criminalType", criminalType)("criminalPoints", criminalPoints);
    fields("nearPolicemanMultiplier", nearPolicemanMultiplier)("policemanMultiplier", policemanMultiplier);
}

void CriminalAction::Loaded()
{
    name = ToText(criminalType);
}
