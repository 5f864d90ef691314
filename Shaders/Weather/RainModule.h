#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/Ref.h"

class Camera;
class Fields;
class ParticleSystem;
class Sky;

NAMED_ENUM(RainType, None = 0, Light = 1, Heavy = 2, Snow = 3)

// Keeps drops or snowflakes in the air before the camera, wherever nothing covers the sky. Each particle is a handful
// of them.
class RainModule
{
public:
    static constexpr float MaxRainSpawnHeight = 400.0f; // metres above a drop that must be free
    static constexpr int MaxHeavyRainCount = 100;
    static constexpr int MaxLightRainCount = 50;

    // Nothing falls through water.
    bool isCameraInWater = false;

    void Init();
    void UpdateProcess(const Sky& sky, RainType type);

    // How many are kept in the air.
    static int DropsCount(RainType type);

    // Anywhere in a level ellipse around the origin, with the half axes a along z and b along x.
    Vector3 RandomPointInElipse(float a, float b);

    // A direction in radians from the axis a; the further the ellipse reaches there, the likelier.
    float GenTheta(float a, float b);
    static float Radius(float a, float b, float theta);

    void Describe(Fields& fields);

private:
    static constexpr int AttemptsInFrame = 10;
    static constexpr int SnowCount = 140;

    Vector3 RandomPointInFrustrum(const Camera& camera);
    void Fall(ParticleSystem& drops, const Vector3& from, bool isSplashing);
    static void ClearView(ParticleSystem& drops);

    // Set by designers
    Ref<ParticleSystem> rainParticleSystem;
    Ref<ParticleSystem> splashes; // where drops end; may be missing
    Ref<ParticleSystem> snow;     // may be missing
    float reach = 30.0f;          // metres from the camera; further drops are too thin to be seen

    LayerMask checkExitObstacleLayers;
    RandomGenerator chance; // looks alone depend on it
};
