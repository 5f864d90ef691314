#include "Common/Ability/AbilityInfo.h"

#include "Common/Ability/BaseAbilityParametrs.h"
#include "Common/Database/Database.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<AbilityInfo> assetClass{"AbilityInfo"};
static const AssetClass<Database<AbilityInfo>> databaseClass{"AbilityDatabase"};

void AbilityInfo::Describe(Fields& fields)
{
    ShopItemInfo::Describe(fields);
    fields("abilityName", abilityName)("abilityButtonSprite", abilityButtonSprite);
    fields("abilityParametrs", abilityParametrs)("isActiveAbility", isActiveAbility);
    fields("controllerType", controllerType)("affectedActors", affectedActors);
}
