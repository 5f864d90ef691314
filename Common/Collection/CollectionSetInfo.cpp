#include "Common/Collection/CollectionSetInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"

static const AssetClass<CollectionSetInfo> assetClass{"CollectionSetInfo"};
static const AssetClass<Database<CollectionSetInfo>> databaseClass{"CollectionSetDatabase"};

void CollectionSetInfo::Describe(Fields& fields)
{
    fields("collectionSetName", collectionSetName)("collectionSetNames", collectionSetNames, ContentNames::Collection)(
        "collectionRewardContainer", collectionRewardContainer);
}
