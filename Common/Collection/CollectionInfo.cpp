#include "Common/Collection/CollectionInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<CollectionInfo> assetClass{"CollectionInfo"};
static const AssetClass<DroppableCollectionInfo> droppableClass{"DroppableCollectionInfo"};
static const AssetClass<Database<CollectionInfo>> databaseClass{"CollectionDatabase"};

void CollectionInfo::Describe(Fields& fields)
{
    fields("collectionName", collectionName)("titleKey", titleKey, ContentNames::Text)("icon", icon)("rewardContainer",
                                                                                                     rewardContainer);
}

void DroppableCollectionInfo::Describe(Fields& fields)
{
    CollectionInfo::Describe(fields);
    fields("collectionCount", collectionCount);
}
