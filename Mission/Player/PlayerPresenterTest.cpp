#include "Mission/Player/ComplexPlayerPresenter.h"

#include "Common/Clothes/ClothesInfo.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Picture/SkinnedMeshRenderer.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class PlayerPresenterTest : public MissionTest
{
protected:
    PlayerPresenterTest()
        : presenter(dynamic_cast<ComplexPlayerPresenter&>(Player().GetCurrentPlayerPresenter())),
          model(*presenter.GetModelHelper())
    {
    }

    bool IsShown(ClothesSlot slot) { return model.GetRenderer(slot)->Object().IsActive(); }

    ComplexPlayerPresenter& presenter;
    PlayerModelHelper& model;
};
}

TEST_F(PlayerPresenterTest, WearsClothesOverTheUsualOnes)
{
    SceneObject& pattern = SceneObject::Create("Coat");
    Mesh mesh;
    pattern.Add<SkinnedMeshRenderer>().SetSharedMesh(&mesh);
    ClothesInfo coat;
    coat.occupiedSlots = {ClothesSlot::ExternalBody, ClothesSlot::Body, ClothesSlot::Glass};
    coat.riggedModelTemplate = &pattern;
    ClothesInfo hat;
    hat.clothesType = ClothesType::Accessory;
    hat.occupiedSlots = {ClothesSlot::Hat};
    hat.riggedModelTemplate = &pattern;
    ClothesInfo ring;
    ring.clothesType = ClothesType::Accessory;
    ring.occupiedSlots = {ClothesSlot::LeftToe}; // the model has no place for it

    presenter.SetClothes({&coat, &hat, &ring});
    EXPECT_TRUE(IsShown(ClothesSlot::ExternalBody));
    EXPECT_EQ(model.GetRenderer(ClothesSlot::ExternalBody)->SharedMesh(), &mesh);
    EXPECT_FALSE(IsShown(ClothesSlot::Body));
    EXPECT_TRUE(IsShown(ClothesSlot::Head));
    world.RunFrame(0.02f);
    EXPECT_EQ(model.GetPlaceholder(ClothesSlot::Hat)->ChildCount(), 1);

    presenter.SetClothes({});
    EXPECT_FALSE(IsShown(ClothesSlot::ExternalBody));
    EXPECT_TRUE(IsShown(ClothesSlot::Body));
    world.RunFrame(0.02f);
    EXPECT_EQ(model.GetPlaceholder(ClothesSlot::Hat)->ChildCount(), 0);
}

TEST_F(PlayerPresenterTest, RemembersWhetherWeaponsAreSeen)
{
    SceneObject& pistol = SceneObject::Create("Pistol");
    try
    {
        presenter.SetWeaponModel(pistol);
        FAIL();
    }
    catch (const std::exception& error)
    {
        EXPECT_STREQ(error.what(), "Add weaponModelHelper on Pistol");
    }

    pistol.Add<WeaponModelHelper>().weaponMuzzle = &SceneObject::Create("Muzzle", &pistol);
    presenter.SetWeaponModel(pistol);
    EXPECT_EQ(pistol.Parent(), model.WeaponPlaceholder());
    EXPECT_EQ(presenter.GetMuzzleTransform(), &pistol.Child(0));
    presenter.ShowWeapon(false);

    SceneObject& rifle = SceneObject::Create("Rifle");
    rifle.Add<WeaponModelHelper>();
    presenter.SetWeaponModel(rifle);
    EXPECT_FALSE(rifle.IsActive());
    presenter.ShowWeapon(true);
    EXPECT_TRUE(rifle.IsActive());
}

TEST_F(PlayerPresenterTest, AddsItsCollidersToAList)
{
    std::vector<Collider*> all{nullptr};
    std::vector<Collider*> onFoot{nullptr};
    presenter.GetPlayerColliders(all, false);
    presenter.GetPlayerColliders(onFoot, true);
    EXPECT_EQ(all.size(), 3u);
    EXPECT_EQ(onFoot, (std::vector<Collider*>{nullptr, presenter.GetMainCollider()}));
}

TEST_F(PlayerPresenterTest, SensorsStayBlockedUntilTheyAreReset)
{
    SceneObject& wall = SceneObject::Create("Wall");
    wall.SetPosition({0, 1, 1.2f});
    wall.Add<BoxCollider>().SetSize({3, 2, 0.2f});
    world.Run(0.1f);
    EXPECT_FALSE(presenter.IsSensorBlocked(CollisionSensorType::Front)) << "off at first";

    presenter.ToggleCollisionSensors(true);
    world.Run(0.1f);
    wall.SetPosition({0, 0, 30});
    world.Run(0.1f);
    Collider* blocker = nullptr;
    EXPECT_TRUE(presenter.IsSensorBlocked(CollisionSensorType::Front, blocker));
    EXPECT_EQ(blocker, wall.Get<Collider>());
    presenter.ResetSensors();
    world.Run(0.1f);
    EXPECT_FALSE(presenter.IsSensorBlocked(CollisionSensorType::Front));
}
