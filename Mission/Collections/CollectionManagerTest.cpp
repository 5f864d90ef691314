#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/ServicesTest.h"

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
