#include "Common/Database/DatabaseManager.h"
#include "Common/SelectiveStrings/SelectiveStringTagsContainer.h"

#include "Engine/Data/Templates.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/Sound/RadioStationInfo.h"
#include "Mission/Actor/DefaultActor/HitAnimationInfo.h"
#include "Mission/District/LocationDistricts.h"
#include "Mission/Police/CriminalAction.h"

#include <set>

class CatalogueTest : public WorldTest
{
};

TEST_F(CatalogueTest, HasEntriesForKnownKeysOnly)
{
    std::set<std::string> known;
    for (const auto& [category, keys] : SelectiveStringTagsContainer::All())
        known.insert(keys.begin(), keys.end());

    auto& catalogue = *SceneObject::Copy(Templates::Get("Templates/Catalogue")).Get<DatabaseManager>();
    catalogue.PostResolved();
    EXPECT_FALSE(catalogue.All().empty());
    for (const IInfo* info : catalogue.All())
    {
        const bool mayHaveAnyName =
            dynamic_cast<const RadioStationInfo*>(info) || dynamic_cast<const HitAnimationInfo*>(info) ||
            dynamic_cast<const LocationDistricts*>(info) || dynamic_cast<const CriminalAction*>(info);
        EXPECT_TRUE(mayHaveAnyName || known.contains(info->GetName())) << info->GetName();
    }
}
