#include "Mission/Pickups/PickupInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<AmmoPickup> ammoClass{"AmmoPickup"};
static const AssetClass<CurrencyPickup> currencyClass{"CurrencyPickup"};
static const AssetClass<WeaponPickup> weaponClass{"WeaponPickup"};
static const AssetClass<QuestPickup> questClass{"QuestPickup"};
static const AssetClass<CollectionPickup> collectionClass{"CollectionPickup"};
static const AssetClass<Database<PickupInfo>> databaseClass{"PickupDatabase"};

void PickupInfo::Describe(Fields& fields)
{
    fields("pickupName", pickupName)("soundType", soundType, ContentNames::Sound);
    Required(fields)("modelPrefab", modelPrefab);
}

void AmmoPickup::Describe(Fields& fields)
{
    PickupInfo::Describe(fields);
    fields("ammoName", ammoName, ContentNames::Ammo);
}

void CurrencyPickup::Describe(Fields& fields)
{
    PickupInfo::Describe(fields);
    fields("currencyName", currencyName, ContentNames::Currency);
}

void WeaponPickup::Describe(Fields& fields)
{
    PickupInfo::Describe(fields);
    fields("weaponName", weaponName, ContentNames::Item);
}

void QuestPickup::Describe(Fields& fields)
{
    PickupInfo::Describe(fields);
    fields("icon", icon)("titleKey", titleKey, ContentNames::Text);
}

void CollectionPickup::Describe(Fields& fields)
{
    PickupInfo::Describe(fields);
    fields("collectionName", collectionName, ContentNames::Collection);
}
