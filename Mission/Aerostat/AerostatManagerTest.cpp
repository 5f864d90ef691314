#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Aerostat/AerostatController.h"
#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <optional>

namespace
{
constexpr int CrateId = 100000;

// Owns a crate that hangs on a balloon.
class CrateOwner final : public Component, public IAerostatMover
{
public:
    void PhysicsStep() override
    {
        if (controller)
            controller->ProceedFixedUpdate();
    }
    void MoveAerostatToPoint(int, const Vector3& point) override { controller->MoveToPoint(point); }
    void StopFollow(int) override { controller->StopFollow(); }
    SceneObject* GetAttachPoint(int, Vector3& localPoint) const override
    {
        return controller ? controller->GetAttachPoint(localPoint) : nullptr;
    }
    void BlowBallon(int) override
    {
        manager->RemoveBallon(*controller->GetBallon());
        controller.reset();
    }
    float GetBallonHeight() const override { return AerostatHeights::PDOHeight; }

    IAerostatManager* manager = nullptr;
    std::optional<AerostatController> controller;
};
const ComponentClass<CrateOwner> balloonOwnerClass{"CrateOwner"};

class AerostatManagerTest : public MissionTest
{
protected:
    void SetUp() override
    {
        SceneObject& object = SceneObject::Create("Crate");
        object.SetPosition({0, 0.5f, 8});
        object.Add<BoxCollider>();
        crate = &object.Add<Rigidbody>();
        crate->SetMass(200.0f);
        crate->SetDamping(0.25f);

        owner = &SceneObject::Create("Owner").Add<CrateOwner>();
        owner->manager = &Bean<IAerostatManager>();
        owner->controller.emplace();
        owner->controller->Init(owner->manager->RegisterAerostat(CrateId, *owner));
        owner->controller->Attach(*crate, {0, 0.5f, 0});
        owner->controller->SetHeight(6.0f);
    }

    void HitBalloon(float damage)
    {
        const int id = owner->controller->GetBallon()->ID();
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit({.ownerId = id, .damage = damage});
    }

    Rigidbody* crate = nullptr;
    CrateOwner* owner = nullptr;
};
}

TEST_F(AerostatManagerTest, LiftsTowsAndBursts)
{
    world.Run(0.5f);
    EXPECT_NEAR(crate->Object().Position().y, 0.5f, 0.05f); // still fills
    world.Run(8.0f);
    EXPECT_GT(crate->Object().Position().y, 4.0f);

    owner->MoveAerostatToPoint(CrateId, {12, 7, 8});
    world.Run(6.0f);
    EXPECT_GT(crate->Object().Position().x, 4.0f);

    HitBalloon(1.0f);
    EXPECT_TRUE(owner->controller);
    HitBalloon(1.01f);
    EXPECT_FALSE(owner->controller);
    EXPECT_EQ(crate->Damping(), 0.25f);
    world.Run(4.0f);
    EXPECT_LT(crate->Object().Position().y, 0.7f);
    EXPECT_EQ(Scenes::FindComponents<Ballon>().size(), 0u); // back in its pool
}

TEST_F(AerostatManagerTest, StaysWhenItsOwnerChanges)
{
    Ballon* balloon = owner->controller->GetBallon();
    auto& other = SceneObject::Create("Other").Add<CrateOwner>();
    EXPECT_EQ(&owner->manager->RegisterAerostat(CrateId, other), balloon);
    other.manager = owner->manager;
    other.controller.emplace();
    other.controller->Init(*balloon);
    owner->manager->ForceBlow(CrateId);
    EXPECT_FALSE(other.controller);
    EXPECT_TRUE(owner->controller);
}
