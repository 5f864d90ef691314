#include "Mission/NPC/NPCShoot/ShootTurns.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Testing/WorldTest.h"

#include <set>

using ShootTurnsTest = WorldTest;

TEST_F(ShootTurnsTest, EverybodyShootsButNeverMoreThanTwoAtOnce)
{
    const SceneObject& target = SceneObject::Create("Target");
    ShootTurns turns;
    std::set<int> shooters;
    for (double now = 0.0; now < 20.0; now += 0.02)
    {
        int atOnce = 0;
        for (int shooter = 1; shooter <= 5; ++shooter)
            if (turns.IsTurn(shooter, target, now))
            {
                ++atOnce;
                shooters.insert(shooter);
            }
        ASSERT_LE(atOnce, 2);
    }
    EXPECT_EQ(shooters.size(), 5u);
}
