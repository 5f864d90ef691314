#include "Mission/Player/PlayerVitals.h"

#include "Common/Stats/StatTypes.h"

#include <gtest/gtest.h>

#include <map>

namespace
{
class PlayerVitalsTest : public testing::Test
{
protected:
    PlayerVitalsTest() { ReadStats(); }

    void ReadStats()
    {
        vitals.ReadStats([this](std::string_view stat) { return stats[std::string(stat)]; });
    }

    std::map<std::string, float> stats;
    PlayerVitals::Settings settings{.maxArmor = 100.0f,
                                    .staminaConfigs = {{StaminaActionType::Jump, 6.0f, "Jumping"}},
                                    .damageReducers = {{"Vest", {DamageType::Bullet}}}};
    PlayerVitals vitals{settings};
};
}

TEST_F(PlayerVitalsTest, NewMaximaKeepTheSharesThatAreLeft)
{
    vitals.ChangeHP(-75.0f);
    stats[StatTypes::MaxHP.data()] = 100.0f;
    ReadStats();
    EXPECT_FLOAT_EQ(vitals.HP(), 50.0f);
    EXPECT_FLOAT_EQ(vitals.MaxHP(), 200.0f);
    vitals.ChangeHP(1000.0f);
    EXPECT_FLOAT_EQ(vitals.HP(), 200.0f);
}

TEST_F(PlayerVitalsTest, ArmourAbsorbsAShareWhileItLasts)
{
    vitals.ChangeArmor(5.0f);
    const auto light = vitals.Share(10.0f, DamageType::Blunt);
    EXPECT_FLOAT_EQ(light.toHP, 7.0f);
    EXPECT_FLOAT_EQ(light.toArmor, 1.0f);
    EXPECT_FLOAT_EQ(vitals.Share(100.0f, DamageType::Blunt).toHP, 85.0f) << "5 points absorb no more than 15";
    EXPECT_FLOAT_EQ(vitals.Share(10.0f, DamageType::Water).toHP, 10.0f);
}

TEST_F(PlayerVitalsTest, StatsKeepDamageAwayAndChangeCosts)
{
    stats = {{"Vest", 0.25f}, {"Jumping", -10.0f}};
    ReadStats();
    EXPECT_FLOAT_EQ(vitals.DamageFactor(DamageType::Bullet), 0.75f);
    EXPECT_FLOAT_EQ(vitals.DamageFactor(DamageType::Fire), 1.0f);
    EXPECT_FLOAT_EQ(vitals.CostOf(StaminaActionType::Jump), 0.0f) << "costs never give anything";
    EXPECT_THROW(vitals.CostOf(StaminaActionType::Kick), std::runtime_error);
}

TEST_F(PlayerVitalsTest, ExhaustionLastsUntilSomeStaminaHasComeBack)
{
    vitals.ChangeStamina(-100.0f);
    EXPECT_TRUE(vitals.IsExhausted());
    vitals.ChangeStamina(20.0f);
    EXPECT_TRUE(vitals.IsExhausted());
    vitals.ChangeStamina(1.0f);
    EXPECT_FALSE(vitals.IsExhausted());
    vitals.ChangeStamina(-20.0f);
    EXPECT_FALSE(vitals.IsExhausted());
}
