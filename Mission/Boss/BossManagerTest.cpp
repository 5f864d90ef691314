#include "Mission/Boss/IBossManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

namespace
{
class BossManagerTest : public MissionTest
{
protected:
    int Spawn(const char* boss, const Vector3& place) { return Bean<IBossManager>().SpawnBoss(boss, place, {}); }

    void Hit(int id, float damage, DamageType type)
    {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(
            {.ownerId = id, .otherId = Player().GetPlayerID(), .damage = damage, .damageType = type});
    }
    bool IsAlive(int id)
    {
        return Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).IsHitTargetLivelyAndNotDead(id, {}, {});
    }
};
}

TEST_F(BossManagerTest, IsBeatenByWhatItCannotStand)
{
    const int furnace = Spawn("Boss/Furnace", {0, 0, 60});
    Hit(furnace, 1e6f, DamageType::Fire);
    EXPECT_TRUE(IsAlive(furnace));
    Hit(furnace, 1e6f, DamageType::Blunt);
    Hit(furnace, 1e6f, DamageType::Blunt); // dead already
    EXPECT_FALSE(IsAlive(furnace));
    EXPECT_TRUE(Bean<IBossManager>().GetTargetTransform(furnace)); // lies there
    world.Run(5.5f);
    EXPECT_FALSE(Bean<IBossManager>().GetTargetTransform(furnace));

    const int next = Spawn("Boss/Furnace", {0, 0, 60}); // in the same body
    world.Run(1.0f);
    EXPECT_TRUE(IsAlive(next));
}

TEST_F(BossManagerTest, TheNextOnesHealthIsShownBesideTheCorpseOfTheLast)
{
    const SceneObject& bar = *Scenes::FindObject("Hud/Game/Safe/Centre/Boss");
    const int furnace = Spawn("Boss/Furnace", {0, 0, 60});
    EXPECT_TRUE(bar.IsActive());
    Hit(furnace, 1e6f, DamageType::Blunt);
    EXPECT_FALSE(bar.IsActive());
    Spawn("Boss/Transformer", {0, 0, 60});
    EXPECT_TRUE(bar.IsActive());
    Hit(furnace, 1.0f, DamageType::Blunt);
    EXPECT_TRUE(bar.IsActive());
}

TEST_F(BossManagerTest, StrikesWhoeverStaysButNotItself)
{
    world.Run(4.0f); // until the player can be hurt
    const int boss = Spawn("Boss/Transformer", {0, 0, 4});
    Hit(boss, 999.5f, DamageType::Fire);
    const float health = Player().GetPlayerHP();
    RunUntil([&] { return Player().GetPlayerHP() < health; });
    world.Run(0.1f);
    EXPECT_TRUE(IsAlive(boss));
}

TEST_F(BossManagerTest, OutlivesThePlayer)
{
    const int boss = Spawn("Boss/Transformer", {0, 0, 5});
    world.Run(1.0f); // it has raised its arms
    Player().CallDie();
    world.Run(12.0f);
    EXPECT_TRUE(Player().IsAlive());
    EXPECT_TRUE(IsAlive(boss));
    Bean<IBossManager>().RemoveBoss(boss);
    Bean<IBossManager>().RemoveBoss(boss);
    world.Run(0.5f);
}
