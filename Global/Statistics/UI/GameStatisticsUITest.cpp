#include "Bindero/Core/GlobalContext.h"
#include "Engine/Data/Templates.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/Statistics/UI/GameStatisticsItemInfo.h"
#include "Global/Statistics/UI/IGameStatisticsView.h"
#include "Mission/Pickups/PickupSpawner.h"

#include <algorithm>

// As shipped.
class GameStatisticsUITest : public WorldTest
{
protected:
    GameStatisticsUITest()
    {
        world.LoadScene("Menu");
        world.Run(0.2f);
    }

    static const GameStatisticsItemInfo* Row(GameStatisticsType type)
    {
        return GlobalContext::Instance().GetBean<IGameStatisticsUIController>().GetInfoByType(type);
    }
};

TEST_F(GameStatisticsUITest, EachCounterHasARow)
{
    for (const EnumName& name : NamesOf(GameStatisticsType::None))
        if (name.name != "None" && name.name != "FavoriteRifle") // which nobody counts
        {
            EXPECT_TRUE(Row(static_cast<GameStatisticsType>(name.value))) << name.name;
        }
}

TEST_F(GameStatisticsUITest, CollectionsTellHowManyPiecesThereAre)
{
    const auto places = Templates::Get("Collections/Places").GetAllInChildren<PickupSpawner>(true);
    const std::pair<GameStatisticsType, std::string_view> placed[] = {
        {GameStatisticsType::BombCollection, "Pickup/Collection/Bomb"},
        {GameStatisticsType::BookCollection, "Pickup/Collection/Book"},
        {GameStatisticsType::CigarCollection, "Pickup/Collection/Cigar"}};
    for (const auto& [type, pickup] : placed)
        EXPECT_EQ(Row(type)->total, std::ranges::count(places, pickup, &PickupSpawner::pickupName)) << pickup;
    EXPECT_EQ(Row(GameStatisticsType::DropCopCollection)->ValueText(), "0/20");
}
