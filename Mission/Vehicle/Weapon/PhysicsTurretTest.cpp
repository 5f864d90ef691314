#include "Mission/Vehicle/Weapon/PhysicsTurret.h"

#include "Engine/Objects/Scene.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

class PhysicsTurretTest : public WorldTest
{
};

TEST_F(PhysicsTurretTest, RidesOnItsVehicleAndTurnsToTheAim)
{
    LoadScene(R"({"objects": [
        {"name": "Hull", "components": [{"class": "Rigidbody", "mass": 20000, "gravity": false, "angularDamping": 50}, "BoxCollider",
            {"class": "PhysicsTurret", "turretBase": ".", "turretTower": "./Tower", "turretBarrel": "./Tower/Barrel",
             "turretRigidBody": "./Tower", "turretJoint": "./Tower"}],
         "children": [
            {"name": "Tower", "position": [0, 1, 0], "children": [{"name": "Barrel"}], "components": [
                {"class": "Rigidbody", "mass": 100, "angularDamping": 5, "gravity": false}, "BoxCollider",
                {"class": "HingeJoint", "axis": [0, 1, 0]}]}]}]})");
    SceneObject& hull = *Scenes::Active().Find("Hull");
    const SceneObject& tower = *hull.Find("Tower");
    const SceneObject& barrel = *tower.Find("Barrel");
    auto& turret = *hull.Get<PhysicsTurret>();
    const auto aimAlong = [&](const Vector3& way)
    {
        for (int i = 0; i < 200; ++i)
        {
            turret.AimProcess(tower.Position() + way, Time::Step());
            world.RunFrame(Time::Step());
        }
    };

    turret.SetupTurret(hull.Get<Rigidbody>());
    hull.Get<Rigidbody>()->SetVelocity({0, 0, 3});
    for (const Vector3& way : {Vector3{20, 5, 0}, Vector3{-10, 0, 20}})
    {
        aimAlong(way);
        EXPECT_LT(Angle(barrel.Forward(), way), 3.0f);
        EXPECT_LT(Distance(tower.Position(), hull.Position() + Vector3::Up), 0.1f);
    }
    EXPECT_GT(hull.Position().z, 10.0f);

    // Without a vehicle's body it is frozen.
    turret.SetupTurret(nullptr);
    const Vector3 heading = tower.Forward();
    aimAlong({20, 0, 0});
    EXPECT_LT(Angle(tower.Forward(), heading), 1.0f);
    EXPECT_LT(Distance(tower.Position(), hull.Position() + Vector3::Up), 0.1f);
}
