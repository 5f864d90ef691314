#include "Mission/SmartHelicopters/HelicopterAutopilotController.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Data/Templates.h"
#include "Engine/Physics/Collider.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/Vehicle/Helicopter/HelicopterInfo.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPresenter.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"

namespace
{
class HelicopterPilotTest : public MissionTest
{
};
}

TEST_F(HelicopterPilotTest, SteersByTheWantedLevelAndTheWayToThePlayer)
{
    const auto& info = Bean<IDatabaseManager>().GetInfo<HelicopterInfo>("Vehicle/Special/PoliceHelicopter");
    auto& view = Bean<IPoolManager>().GetFromPool<IHelicopterPresenter>(Templates::Get("Vehicles/ComplexHelicopter"));
    view.Setup(SceneContext::Instance(), *info.model, {}, info.mass, 7, 0.0f);
    HelicopterAutopilotController pilot(view, Bean<IPoliceManager>(), Player(), Bean<INPCShootManager>(), nullptr, 7,
                                        10.0f, LayerMask{1});
    pilot.Init();
    const HelicopterVehicleParent::Inputs& sticks = view.GetHelicopterVehicle()->inputForMove;

    struct Case
    {
        int stars;
        Vector3 fromHoverPoint;
        float up;
        float forward;
    };
    for (const Case& test : {Case{2, {0.0f, 5.0f, 70.0f}, 0.0f, 1.0f},
                             {3, {0.0f, 5.0f, 70.0f}, -0.05f, 1.0f},
                             {3, {55.0f, -10.0f, 0.0f}, 0.1f, 1.0f},
                             {3, {0.0f, 1.5f, 40.0f}, 0.0f, 0.0f},
                             {3, {0.0f, 70.0f, 10.0f}, -0.7f, 0.0f}})
    {
        Bean<IPoliceManager>().ResetCriminalPoints();
        MakeWanted(test.stars);
        const Vector3 hoverPoint = Player().GetPlayerPosition() + Vector3::Up * 10.0f;
        view.SetPosition(hoverPoint + test.fromHoverPoint);
        pilot.FixedUpdateProcess();
        EXPECT_EQ(sticks.xInput, 0.0f);
        EXPECT_NEAR(sticks.yInput, test.up, 1e-4f);
        EXPECT_EQ(sticks.zInput, test.forward);
        if (pilot.IsChasing())
        {
            EXPECT_LT(Distance(sticks.camPos, hoverPoint + test.fromHoverPoint * 2.0f), 0.01f)
                << "the tail turns away from the player";
        }
    }

    // A house stands between them: he rises, until he can fly over it.
    SceneObject& house = SceneObject::Create("House");
    house.Add<BoxCollider>().SetSize({20.0f, 50.0f, 5.0f});
    house.SetPosition(Player().GetPlayerPosition() + Vector3::Forward * 20.0f);
    view.SetRotation(Quaternion::Euler(0.0f, 180.0f, 0.0f));
    for (const auto& [height, up, forward] : {std::tuple{10.0f, 1.0f, 0.0f}, {35.0f, 0.0f, 1.0f}})
    {
        view.SetPosition(Player().GetPlayerPosition() + Vector3{0.0f, height, 42.0f});
        pilot.FixedUpdateProcess();
        EXPECT_EQ(sticks.yInput > 0.0f, up > 0.0f);
        EXPECT_EQ(sticks.zInput, forward);
    }
    Bean<IPoolManager>().ReturnToPool(&view.GetRootGameObject());
}
