#include "Engine/Physics/Collider.h"
#include "Engine/Picture/SpriteRenderer.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/Testing/StillCamera.h"

namespace
{
// Shadows over a floor at height 0.
class FakeShadowManagerTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        StillCamera::position = {0, 0, -30};
        ContentFiles::Define("Shadow", R"({"name": "Shadow", "SpriteRenderer": {"colour": "#102030"}})");
        StartServices(R"("PoolManager", {"class": "FakeShadowManager", "shadowTemplate": "/Shadow",
            "shadowsImage": [{"prototype": "Npc", "image": {"class": "Sprite"}}]})",
                      R"({"name": "Ground", "BoxCollider": {"centre": [0, -1, 0], "size": [100, 2, 100]}})");
        settings.scale = Vector3::One;
        settings.maxAlpha = 0.8f;
        settings.prototype = ShadowPrototype::Npc;
    }

    std::vector<SpriteRenderer*> Cast(int count, const Vector3& position, float seconds = 2.0f)
    {
        for (float time = 0.0f; time < seconds; time += 1.0f / 60.0f)
        {
            for (int id = 0; id < count; ++id)
                Bean<IFakeShadowManager>().DrawShadow(id, {position, {}, Vector3::Forward}, settings);
            world.RunFrame(1.0f / 60.0f);
        }
        return Shadows();
    }

    static std::vector<SpriteRenderer*> Shadows() { return Scenes::FindComponents<SpriteRenderer>(); }

    float AlphaAt(const Vector3& position) { return Cast(1, position)[0]->GetColour().a; }

    FakeShadowSettings settings;
};
}

TEST_F(FakeShadowManagerTest, LiesOnTheGroundAndFades)
{
    EXPECT_NEAR(AlphaAt({0, 0, 0}), 0.8f, 0.01f);
    EXPECT_NEAR(Shadows()[0]->Object().Position().y, 0.08f, 0.001f);
    EXPECT_NEAR(std::abs(Shadows()[0]->Object().Forward().y), 1.0f, 0.01f);
    EXPECT_NEAR(AlphaAt({0, 0.5f, 0}), 0.5f, 0.01f);
    EXPECT_NEAR(AlphaAt({0, 0, 8}), 0.2f, 0.01f) << "before he is too far away";

    Cast(1, {0, 1.5f, 0}, 0.1f);
    EXPECT_FALSE(Shadows()[0]->IsEnabled());
    Cast(1, {0, 0, 0}, 0.05f);
    EXPECT_TRUE(Shadows()[0]->IsEnabled());
    EXPECT_LT(Shadows()[0]->GetColour().a, 0.5f);

    settings.fadeByCameraDistance = true;
    StillCamera::position = {0, 0, 17.5f};
    EXPECT_NEAR(AlphaAt({0, 0, 0}), 0.5f, 0.01f);

    Scenes::Kept().Find("Services/Ground")->SetRotation(Quaternion::Euler(31.79f, 0.0f, 0.0f));
    settings.fadeByCameraDistance = false;
    EXPECT_NEAR(AlphaAt({0, 0, 0}), 0.5f, 0.02f);
}

TEST_F(FakeShadowManagerTest, GoesWhenNobodyAsksForIt)
{
    EXPECT_EQ(Cast(60, {0, 0, 11}, 0.1f).size(), 0u) << "they are far away";
    EXPECT_EQ(Cast(60, {}, 0.1f).size(), 50u);
    world.Run(0.15f);
    EXPECT_EQ(Shadows().size(), 50u);
    world.Run(0.1f);
    EXPECT_EQ(Shadows().size(), 0u);
}
