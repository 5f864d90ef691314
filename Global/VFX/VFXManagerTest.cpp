#include "Common/Pool/IPoolManager.h"
#include "Engine/Data/Templates.h"
#include "Engine/Picture/Light.h"
#include "Engine/Picture/LineRenderer.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Engine/Time/Time.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/VFX/IVFXManager.h"
#include "Global/VFX/VFXException.h"

namespace
{
class VFXManagerTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        ContentFiles::Define("Puff", R"({"name": "Puff", "components": [
            {"class": "CountPSController", "particles": ".", "emitCount": 3},
            {"class": "ParticleSystem", "playsAtOnce": false, "startLifetime": 100}]})");
        ContentFiles::Define("Tracer", R"({"name": "Tracer", "components": [
            {"class": "ShotTracerLineRendererController", "lineRenderer": ".", "startPositionByMuzzle": true},
            "LineRenderer"]})");
        ContentFiles::Define("Blast", R"({"name": "Blast", "components": [
            {"class": "SizedExplosionRendererController", "WaveParticleSystem": "./Wave", "FireParticleSystem": "./Fire",
             "radiusForDefaultParams": 2, "defaultWaveStartSize": 3, "defaultFireStartSpeed": 4, "defaultFireConeRadius": 5}],
            "children": [{"name": "Wave", "ParticleSystem": {}}, {"name": "Fire", "ParticleSystem": {}}]})");
        ContentFiles::Define("Flash", R"({"components": ["BaseVFXRendererController", "Light"]})");
        ContentFiles::Define("Halo", R"({"components": ["HaloRendererController", "Light"]})");
        StartServices(R"("PoolManager", {"class": "VFXManager", "effects": [
            {"class": "SimplePointEffect", "effectType": "Flash", "oneshot": true, "rendererControllerTemplate": "/Flash"},
            {"class": "SimplePointEffect", "effectType": "Halo", "oneshot": true, "rendererControllerTemplate": "/Halo"},
            {"class": "SimplePointEffect", "effectType": "Puff", "rendererControllerTemplate": "/Puff"},
            {"class": "SimpleDirectedEffect", "effectType": "Puff", "rendererControllerTemplate": "/Puff"},
            {"class": "SimplePointEffect", "effectType": "One", "singleton": true, "rendererControllerTemplate": "/Puff"},
            {"class": "SimpleDirectedEffect", "effectType": "Burst", "instantiate": true, "oneshot": true, "lifeTime": 2,
             "rendererControllerTemplate": "/Puff"},
            {"class": "SimpleParentedEffect", "effectType": "Smoke", "oneshot": true, "rendererControllerTemplate": "/Puff"},
            {"class": "ShotTracerVFX", "effectType": "Tracer", "lifeTime": 1, "rendererControllerTemplate": "/Tracer"},
            {"class": "SizedExplosionEffect", "effectType": "Blast", "rendererControllerTemplate": "/Blast"}]})");
    }

    IVFXManager& Effects() { return Bean<IVFXManager>(); }

    // The effects that are in use.
    static std::vector<ParticleSystem*> Shown() { return Scenes::FindComponents<ParticleSystem>(); }

    static SimplePointVFXParameters PointAt(const char* type, int identificator, const Vector3& position)
    {
        SimplePointVFXParameters point;
        point.Set(type, identificator);
        point.Set(position);
        return point;
    }
};
}

TEST_F(VFXManagerTest, IdentificatorsChooseAmongInstances)
{
    for (const char* nothing : {"None", "", "Unknown"})
        Effects().EmitEffect(VFXParameters(nothing));
    EXPECT_EQ(Shown().size(), 0u);

    // The first definition of a type counts.
    Effects().EmitEffect(PointAt("Puff", 3, {1, 0, 0}));
    Effects().EmitEffect(PointAt("Puff", 4, {2, 0, 0}));
    Effects().EmitEffect(PointAt("Puff", 3, {3, 0, 0}));
    ASSERT_EQ(Shown().size(), 2u);
    EXPECT_EQ(Shown()[0]->Count(), 6);
    EXPECT_EQ(Shown()[0]->Object().Position(), (Vector3{3, 0, 0}));

    Effects().EmitEffect(PointAt("One", 3, {}));
    Effects().EmitEffect(PointAt("One", 4, {}));
    EXPECT_EQ(Shown().size(), 3u);
}

TEST_F(VFXManagerTest, WrongParametersAreRefused)
{
    try
    {
        Effects().EmitEffect(VFXParameters("Puff"));
        FAIL();
    }
    catch (const VFXException& error)
    {
        EXPECT_STREQ(error.what(), "Wrong parameters for VFX: SimplePointEffect");
    }
    EXPECT_THROW(Effects().PlayEffect(VFXParameters("Smoke")), WrongVFXParametersException);
    EXPECT_EQ(Shown().size(), 0u);
}

TEST_F(VFXManagerTest, EachBurstGoesBackAfterItsLifetime)
{
    const SimpleDirectedVFXParameters burst("Burst"); // without a direction
    Effects().EmitEffect(burst);
    Effects().EmitEffect(burst);
    world.Run(1.9f);
    EXPECT_EQ(Shown().size(), 2u);
    world.Run(0.2f);
    EXPECT_EQ(Shown().size(), 0u);
}

TEST_F(VFXManagerTest, AttachedEffectsEndWithTheirObject)
{
    SceneObject& car = SceneObject::Create("Car");
    car.SetPosition({5, 0, 0});
    const ParentedVFXParameters smoke("Smoke", &car, {0, 1, 0});
    Effects().PlayEffect(smoke);
    ASSERT_EQ(Shown().size(), 1u);
    EXPECT_EQ(Shown()[0]->Object().Position(), (Vector3{5, 1, 0}));
    Effects().PlayEffect(ParentedVFXParameters("Smoke", &car, {0, 0, 2})); // now out of another part
    ASSERT_EQ(Shown().size(), 1u);
    EXPECT_EQ(Shown()[0]->Object().Position(), (Vector3{5, 0, 2}));
    Effects().StopEffect(smoke);
    EXPECT_EQ(Shown().size(), 0u);

    Effects().PlayEffect(smoke);
    car.Destroy();
    world.Run(0.1f);
    Effects().StopEffect(smoke);
    Effects().PlayEffect(smoke); // without its object
    EXPECT_EQ(Shown().size(), 1u);
}

TEST_F(VFXManagerTest, LinesFollowTheMuzzleWhileItExists)
{
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    ShotTracerVFXParameters shot("Tracer");
    shot.Set({1, 0, 0}, Vector3::Forward, 20.0f, &muzzle);
    Effects().EmitEffect(shot);
    const auto* line = Scenes::FindComponent<LineRenderer>();
    EXPECT_EQ(line->Points(), (std::vector<Vector3>{{1, 0, 0}, {1, 0, 20}}));
    muzzle.SetPosition({2, 0, 0});
    world.Run(0.1f);
    muzzle.DestroyNow();
    world.Run(0.1f);
    EXPECT_EQ(line->Points(), (std::vector<Vector3>{{2, 0, 0}, {1, 0, 20}}));
    world.Run(1.0f);
    EXPECT_EQ(line->Points().size(), 1u);
}

TEST_F(VFXManagerTest, ExplosionsGrowWithTheirRadius)
{
    SizedExplosionParametrs blast;
    blast.VFXParameters::Set("Blast");
    blast.Set({}, 4.0f);
    Effects().EmitEffect(blast);
    const auto* wave = Shown()[0];
    auto* fire = Shown()[1];
    EXPECT_FLOAT_EQ(wave->StartSize().maxValue, 6.0f);
    EXPECT_FLOAT_EQ(fire->StartSpeed().maxValue, 8.0f);
    EXPECT_FLOAT_EQ(fire->EmissionShape().radius, 4.0f);
}

TEST_F(VFXManagerTest, TheGamesOwnEffectsAreUsable)
{
    for (const char* name : {"Templates/Effects", "Mission/Surroundings", "Mission/Underwater"})
        Templates::Get(name);
}

TEST_F(VFXManagerTest, AnEffectMayBeNoMoreThanALight)
{
    for (const char* type : {"Flash", "Halo"})
    {
        Effects().PlayEffect(PointAt(type, 1, {1, 2, 3}));
        const std::vector<Light*> lights = Scenes::FindComponents<Light>();
        ASSERT_EQ(lights.size(), 1u) << type;
        EXPECT_EQ(lights[0]->Object().Position(), Vector3(1, 2, 3));
        Effects().StopEffect(PointAt(type, 1, {}));
        EXPECT_TRUE(Scenes::FindComponents<Light>().empty()) << type;
    }
}
