#include "Mission/VoidZone/VoidZoneInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"

static const AssetClass<VoidZoneInfo> assetClass{"VoidZoneInfo"};
static const AssetClass<Database<VoidZoneInfo>> databaseClass{"VoidZoneDatabase"};

void VoidZoneInfo::Describe(Fields& fields)
{
    fields("voidZoneName", voidZoneName)("damageType", damageType)("lifeTime", lifeTime)("ticPeriod", ticPeriod);
    fields("damagePerTic", damagePerTic)("effectType", effectType, ContentNames::Effect)(
        "statusEffectType", statusEffectType, ContentNames::StatusEffect);
    fields("soundType", soundType, ContentNames::Sound)("effectsCount", effectsCount)("effectsRadius", effectsRadius);
}
