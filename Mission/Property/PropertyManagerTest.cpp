#include "Common/Map/IBaseMapInfo.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Property/IPropertyManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class PropertyManagerTest : public MissionTest
{
protected:
    PropertyManagerTest()
        : MissionTest(R"(, {"name": "Houses", "PropertyHelper": {"PropertyList": ["./Hotel"]}, "children": [
            {"name": "Hotel", "position": [40, 0, 0], "Property": {"id": "Property/WaterBen", "propertyTitle": "Property/WaterBen", "income": 100,
             "period": 8, "price": 600, "entranceTransform": "."}}]})")
    {
        SimulatedClock::Start(DateTime(2030, 6, 1));
        while (!Houses().GetPropertyInfoForMap(hotel))
            ++hotel;
        SetMoney(500);
    }
    ~PropertyManagerTest() override { SimulatedClock::Stop(); }

    IPropertyManager& Houses() { return Bean<IPropertyManager>(); }
    void SetMoney(int amount)
    {
        GlobalContext::Instance().GetBean<IStorageManager>().SetItemCount("Currency/Money", amount);
    }
    int Money() { return GlobalContext::Instance().GetBean<IStorageManager>().GetItemCount("Currency/Money"); }
    int Collect()
    {
        const int before = Money();
        Houses().GetIncome(hotel);
        return Money() - before;
    }

    int hotel = 0;
};
}

TEST_F(PropertyManagerTest, AHousePaysItsOwnerOnceAPeriod)
{
    constexpr double Hour = 3600.0;
    EXPECT_FALSE(Houses().BuyProperty(hotel)); // too dear
    EXPECT_FALSE(Houses().TeleportPlayerToProperty(hotel));
    SimulatedClock::Advance(9 * Hour);
    EXPECT_EQ(Collect(), 0);

    SetMoney(700);
    EXPECT_TRUE(Houses().BuyProperty(hotel));
    EXPECT_EQ(Money(), 100);
    SimulatedClock::Advance(7 * Hour);
    EXPECT_EQ(Collect(), 0);
    SimulatedClock::Advance(30 * Hour);
    EXPECT_EQ(Collect(), 100);
    EXPECT_EQ(Collect(), 0);
    Houses().RushPropertyIncomeTimer(hotel);
    EXPECT_EQ(Collect(), 100);

    SimulatedClock::Advance(-1000 * Hour); // it had run ahead
    EXPECT_EQ(Collect(), 0);
    SimulatedClock::Advance(8 * Hour);
    EXPECT_EQ(Collect(), 100);

    EXPECT_TRUE(Houses().TeleportPlayerToProperty(hotel));
    EXPECT_NEAR(Player().GetPlayerPosition().x, 40.0f, 1.0f);
}
