/*
 * Lets the range fire weapons of the catalogue in a running mission and compares hits, damage and
 * time with their known figures. SetWeapon sets the weapon and then clears the results; setting it
 * anew is also what brings changed levels into effect. The world has to run past the limit given
 * to StartShoot, because the shooting ends in a physics step.
 */
#include "Mission/ShootingRange/ShootingRangeManager.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/NPCWeaponInfo.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Testing/MissionTest.h"

class ShootingRangeManagerTest : public MissionTest
{
protected:
    void SetWeapon(std::string_view name)
    {
        range.SetCurrentWeapon(GlobalContext::Instance().GetBean<IDatabaseManager>().GetInfo<WeaponInfo>(name),
                               OwnerWeaponType::Player);
        range.ResetResult();
    }

    ShootingRangeManager& range = SceneObject::Create("Range").Add<ShootingRangeManager>();
};

TEST_F(ShootingRangeManagerTest, FiresAClipAndCountsItsDamage)
{
    SetWeapon("Weapon/SMG/AS2"); // 30 rounds with a damage of 15, 11 a second
    range.StartShoot(-1.0f, true);
    // 30 rounds at 11 a second take about 2.7 s, so 4 s leave room for the stop.
    world.Run(4.0f);
    EXPECT_FALSE(range.IsShooting());
    EXPECT_EQ(range.GetResulterShootCount(), 30);
    EXPECT_GE(range.GetResultedDamage(), 449.0f);
    EXPECT_LT(range.GetResultedDamage(), 550.0f); // some hits are critical
    EXPECT_NEAR(range.GetShootTime(), 30.0f / 11.0f, 0.4f);
}

TEST_F(ShootingRangeManagerTest, MeasuresWithItsOwnLevelsAndNotWithThePlayers)
{
    const auto weakestHit = [&]
    {
        SetWeapon("Weapon/SMG/AS2");
        float weakest = INFINITY;
        for (int shot = 0; shot < 5; ++shot)
        {
            // Without this the hit of the shot before would already meet the limit of 1, and the
            // shooting would end at the next physics step.
            range.ResetResult();
            range.StartShoot(-1.0f, false, 1);
            world.Run(0.5f);
            // Critical hits only raise the damage, so the weakest of five stands for a plain one.
            weakest = std::min(weakest, range.GetResultedDamage());
        }
        return weakest;
    };
    GlobalContext::Instance().GetBean<ISlotsManager>().EquipItem("Stat/SMG/Damage/lvl1");
    EXPECT_NEAR(weakestHit(), 15.0f, 0.01f);
    range.leveledStats = {{"Stat/SMG/Damage", 5}};
    EXPECT_NEAR(weakestHit(), 30.0f, 0.01f);
}

TEST_F(ShootingRangeManagerTest, CountsTheDamageOfExplosionsToo)
{
    SetWeapon("Weapon/Heavy/RPG");
    range.StartShoot(1.0f, false);
    // The shooting ends after 1 s; the rest gives the rocket time to arrive.
    world.Run(2.0f);
    EXPECT_EQ(range.GetResulterShootCount(), 1);
    EXPECT_GT(range.GetResultedDamage(), 150.0f);
}

TEST_F(ShootingRangeManagerTest, MeasuresWhatCharactersCarryToo)
{
    range.SetRange(8.0f);
    const auto& database = GlobalContext::Instance().GetBean<IDatabaseManager>();
    range.SetCurrentWeapon(database.GetInfo<NPCWeaponInfo>("NPCWeapon/T4"), OwnerWeaponType::NPC);
    range.ResetResult();
    range.StartShoot(4.0f, false);
    world.Run(4.5f);
    EXPECT_FALSE(range.IsShooting());
    EXPECT_EQ(range.GetResulterShootCount(), 3 * 6); // pellets
    // Three shots of 24, which is 4 for each of the 6 pellets.
    EXPECT_NEAR(range.GetResultedDamage(), 3 * 24.0f, 0.1f);
}
