#include "Shaders/Weather/RainModule.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Time/Time.h"

// Metres; nearer ones would be bars across the picture.
static constexpr float NearestDrop = 3.2f;

void RainModule::Describe(Fields& fields)
{
    fields("RainParticleSystem", rainParticleSystem)("splashes", splashes)("snow", snow)("reach", reach);
}

void RainModule::Init()
{
    checkExitObstacleLayers =
        Layers::Mask({"Default", "Default-IgnoreCameraCollision", "Terrain", "IgnoreWheelController"});
}

int RainModule::DropsCount(RainType type)
{
    return type == RainType::Heavy ? MaxHeavyRainCount : type == RainType::Light ? MaxLightRainCount : 0;
}

void RainModule::UpdateProcess(const Sky& sky, RainType type)
{
    const Camera* camera = sky.NearCamera();
    const bool isSnow = type == RainType::Snow;
    const Ref<ParticleSystem>& falling = isSnow ? snow : rainParticleSystem;
    const int count = isSnow ? SnowCount : DropsCount(type);
    if (!camera || !falling || count == 0)
        return;
    ParticleSystem& drops = *falling;
    if (isCameraInWater)
        return drops.Clear();
    if (drops.Count() < count)
        for (int i = 0; i < AttemptsInFrame; ++i)
        {
            const Vector3 point = RandomPointInFrustrum(*camera);
            if (!Physics::Raycast(point + Vector3::Up * MaxRainSpawnHeight, -Vector3::Up, MaxRainSpawnHeight,
                                  checkExitObstacleLayers, Triggers::Ignored))
                Fall(drops, point, !isSnow);
        }
    drops.Object().SetPose(camera->Object().Position(), {});
    if (Time::Delta() == 0.0f)
        ClearView(drops);
}

// While the game stands still the camera may go to somebody who talks. Nothing shall hang before his face.
void RainModule::ClearView(ParticleSystem& drops)
{
    constexpr float metres = 4.7f; // to his face, and half a handful more
    for (Particle& drop : drops.Particles())
        if (Distance(drop.position, drops.Object().Position()) < metres)
            drop.size = 0.0f;
}

// No further than to the next roof or to the ground, where it splashes.
void RainModule::Fall(ParticleSystem& drops, const Vector3& from, bool isSplashing)
{
    const float speed = drops.StartSpeed().Random(chance);
    Particle drop;
    drop.position = from;
    drop.velocity = -Vector3::Up * speed;
    drop.rotation.y = chance.Range(0.0f, 360.0f);
    drop.size = drops.StartSize().Random(chance);
    drop.lifetime = drops.StartLifetime().Random(chance);
    RaycastHit ground;
    const bool lands =
        Physics::Raycast(from, -Vector3::Up, speed * drop.lifetime, ground, checkExitObstacleLayers, Triggers::Ignored);
    if (lands)
        drop.lifetime = ground.distance / speed;
    drops.Emit(drop);

    if (!lands || !isSplashing || !splashes || Picture::QualityLevel() < 1 || ground.normal.y < 0.5f)
        return;
    Particle splash;
    splash.position = ground.point + Vector3::Up * 0.02f;
    splash.rotation.x = 90.0f;
    splash.age = -drop.lifetime; // unseen until then
    splash.lifetime = splashes->StartLifetime().Random(chance);
    splash.size = splashes->StartSize().Random(chance);
    splashes->Emit(splash);
}

Vector3 RainModule::RandomPointInFrustrum(const Camera& camera)
{
    const float farthest = std::min(0.45f * camera.FarDistance(), reach);
    const float x = chance.Range(0.0f, 1.0f), y = chance.Range(0.0f, 1.0f);
    return camera.ViewportToWorld({x, y, chance.Range(std::max(camera.NearDistance(), NearestDrop), farthest)});
}

Vector3 RainModule::RandomPointInElipse(float a, float b)
{
    const float theta = GenTheta(a, b);
    const float distance = Radius(a, b, theta) * std::sqrt(chance.Range(0.0f, 1.0f));
    return Vector3{std::sin(theta), 0.0f, std::cos(theta)} * distance;
}

// An even direction in a quarter of a circle, squeezed as the circle is: tan(theta) = b / a * tan(even).
float RainModule::GenTheta(float a, float b)
{
    const float even = chance.Range(0.0f, Pi / 2.0f);
    const float theta = std::atan2(b * std::sin(even), a * std::cos(even));
    const float quadrants[] = {theta, Pi - theta, Pi + theta, -theta};
    return quadrants[chance.Range(0, 4)];
}

float RainModule::Radius(float a, float b, float theta)
{
    const float divisor = std::hypot(b * std::cos(theta), a * std::sin(theta));
    return divisor > 0.0f ? a * b / divisor : 0.0f;
}
