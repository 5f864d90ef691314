#include "Mission/PlayerShoot/ShootUtils.h"

#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Testing/WorldTest.h"
#include "Mission/PlayerShoot/Hittable.h"

namespace
{
TEST(ShootUtilsTest, AWeaponSettlesAfterEachShot)
{
    RangeWeaponInfo weapon;
    weapon.scatterRecoveryTime = 0.5f;
    weapon.startScatter = 0.01f;
    weapon.stability = 10.0f;
    for (const auto& [time, scatter] : {std::pair{0.0f, 0.12f}, {0.25f, 0.0448f}, {0.5f, 0.021f}, {0.6f, 0.01f}})
        EXPECT_NEAR(ShootUtils::GetScatterValue(weapon, time), scatter, 1e-4f) << time;
}

class ShootUtilsWorldTest : public WorldTest
{
};

TEST_F(ShootUtilsWorldTest, DamageDependsOnTheBodyPartAndTheRange)
{
    RangeWeaponInfo weapon;
    weapon.damage = 80.0f;
    weapon.bulletsCount = 4;
    weapon.maxRange = 50.0f;
    weapon.rangeModifier = 0.5f;
    auto& head = SceneObject::Create("Head").Add<Hittable>();
    head.bodyPartType = BodyPartType::Head;
    EXPECT_FLOAT_EQ(ShootUtils::CalculateDamage(weapon, nullptr, 49.0f), 20.0f);
    EXPECT_FLOAT_EQ(ShootUtils::CalculateDamage(weapon, nullptr, 50.0f), 10.0f);
    EXPECT_FLOAT_EQ(ShootUtils::CalculateDamage(weapon, nullptr, 100.0f), 5.0f);
    EXPECT_FLOAT_EQ(ShootUtils::CalculateDamage(weapon, &head, 49.0f), 40.0f);
}

TEST_F(ShootUtilsWorldTest, AShotThroughADoorFindsWhoSitsBehindIt)
{
    SceneObject& seat = SceneObject::Create("Seat");
    seat.SetPosition({3.0f, 1.0f, 0.0f});
    struct
    {
        Vector3 point;
        Vector3 direction;
        bool isHit;
    } const cases[] = {
        {{2.0f, 1.5f, 0.0f}, {1.0f, 0.0f, 0.0f}, true},
        {{2.0f, 1.5f, 0.5f}, {1.0f, 0.0f, 0.0f}, false}, // beside the seat
        {{2.0f, 2.5f, 0.0f}, {1.0f, 0.0f, 0.0f}, false}, // above it
        {{4.0f, 1.5f, 0.0f}, {1.0f, 0.0f, 0.0f}, false}, // came out behind it
        {{3.0f, 3.0f, 0.0f}, {0.0f, -1.0f, 0.0f}, false},
    };
    for (const auto& shot : cases)
    {
        Vector3 entry;
        EXPECT_EQ(ShootUtils::CheckBodyAtPositionHitted(shot.point, shot.direction, seat, 0.3f, 1.0f, entry),
                  shot.isHit)
            << shot.point.x << " " << shot.point.y << " " << shot.point.z;
        if (shot.isHit)
        {
            EXPECT_EQ(entry, Vector3(2.7f, 1.5f, 0.0f));
        }
    }
}
}
