#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/Pickups/IPickupManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class CollectionManagerTest : public ServicesTest
{
protected:
    int GemsInTheCity()
    {
        Bean<IGameModeManager>().ContinueGame();
        world.Run(8.0f);
        return Bean<IStorageManager>().GetItemCount("Currency/Gems");
    }
};

// The catalogue has errors where money and bombs are.
class LostPickupsTest : public MissionTest
{
protected:
    LostPickupsTest() : MissionTest(LosePickups()) {}

private:
    static const char* LosePickups()
    {
        std::string catalogue = ContentFiles::Read("Databases/Pickups");
        for (const std::string field : {R"("modelPrefab": "/Pickups/Money")", R"("modelPrefab": "/Collections/Bomb")"})
            catalogue.replace(catalogue.find(field), field.size(), R"("modelPrefad": "")");
        ContentFiles::Define("Databases/Pickups", catalogue);
        return "";
    }
};
}

TEST_F(LostPickupsTest, CostOnlyThemselvesAndNoOtherPieceItsNumber)
{
    ExpectError("Pickup/Currency/Money.modelPrefad: there is no such field");
    ExpectError("Pickup/Collection/Bomb.modelPrefad: there is no such field");
    errors.clear(); // all who name them

    auto& pickups = Bean<IPickupManager>();
    EXPECT_EQ(pickups.CreatePickupNonConsumable("Pickup/Currency/Money", 5, {0, 0, 20}, {}, false), -1);
    EXPECT_EQ(pickups.CreatePickupFlyOut("Pickup/Currency/Money", 5, {0, 1, 20}, false, {}, nullptr), -1);

    const SceneObject& firstCigar = *Scenes::FindObject("Services/Collections/HotelRoof");
    Player().TeleportPlayer(firstCigar.Position(), {}, true);
    world.RunFrame(0.02f);
    EXPECT_FALSE(Bean<IPreferenceManager>().LoadValue("CollectionContainers0", false));
    EXPECT_TRUE(Bean<IPreferenceManager>().LoadValue("CollectionContainers6", false));
}

TEST_F(CollectionManagerTest, PaysForAllPiecesOnceThoughTheGameEndedBefore)
{
    world.LoadScene("Menu");
    world.Run(0.5f);
    Bean<IPreferenceManager>().SaveValue(TutorialIsPassedKey, true);
    Bean<IPreferenceManager>().SaveValue("CollectionSpecialRewardDue", true);
    const int before = Bean<IStorageManager>().GetItemCount("Currency/Gems");
    EndProgram();

    world.LoadScene("Menu");
    world.Run(0.5f);
    const int paid = GemsInTheCity();
    EXPECT_GT(paid, before);
    EndProgram();

    world.LoadScene("Menu");
    world.Run(0.5f);
    EXPECT_EQ(GemsInTheCity(), paid);
}
