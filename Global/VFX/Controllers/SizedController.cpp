/*
 * Fits particle systems to the measures in a request: a box, the radius of an explosion, or a zone
 * that is either a box or a sphere. In all three classes Emit and Play call Configure first, so
 * the measures are in place before particles start. Configure sets them anew at each request,
 * because an instance can be used again and still carry those of the request before. Parameters of
 * another class make Expect throw before anything is changed.
 */
#include "Engine/Picture/ParticleSystem.h"
#include "Global/VFX/BaseVFXRendererController.h"
#include "Global/VFX/VFXException.h"

#include <algorithm>

// Fills a box.
class SizedBoxEffectRendererController final : public BaseVFXRendererController
{
public:
    void Emit(const VFXParameters& parameters) override { Configure(parameters).Emit(1); }
    void Play(const VFXParameters& parameters) override { Configure(parameters).Play(); }
    void Describe(Fields& fields) override
    {
        fields("boxParticleSystem", boxParticleSystem)("normalizedBoxScale", normalizedBoxScale);
    }

private:
    ParticleSystem& Configure(const VFXParameters& parameters)
    {
        const auto& box = Expect<SizedBoxEffectParametrs>(parameters, *this);
        // Computed from the normalized scale, not from the current one, so repeated requests do
        // not add up.
        boxParticleSystem->Object().SetLocalScale(normalizedBoxScale * box.dimensions);
        return *boxParticleSystem;
    }

    Ref<ParticleSystem> boxParticleSystem;
    Vector3 normalizedBoxScale; // for a box of one metre
};

// Reaches as far as the explosion.
class SizedExplosionRendererController final : public BaseVFXRendererController
{
public:
    void Emit(const VFXParameters& parameters) override { Configure(parameters).Emit(1); }
    void Play(const VFXParameters& parameters) override { Configure(parameters).Play(); }
    void Describe(Fields& fields) override
    {
        fields("WaveParticleSystem", waveParticleSystem)("FireParticleSystem", fireParticleSystem);
        fields("radiusForDefaultParams", radiusForDefaultParams)("defaultWaveStartSize", defaultWaveStartSize);
        fields("defaultFireStartSpeed", defaultFireStartSpeed)("defaultFireConeRadius", defaultFireConeRadius);
        fields("isConstantStartSize", isConstantStartSize);
    }

private:
    ParticleSystem& Configure(const VFXParameters& parameters)
    {
        const float radius = Expect<SizedExplosionParametrs>(parameters, *this).radius;
        // How many times larger the explosion is than the one the defaults were made for. A radius
        // of 6 with radiusForDefaultParams of 3 gives 2: the fire starts twice as fast and the
        // wave twice as large, unless isConstantStartSize holds the wave at its default. The
        // divisor must not be zero.
        const float share = radius / radiusForDefaultParams;
        waveParticleSystem->SetStartSize(defaultWaveStartSize * (isConstantStartSize ? 1.0f : share));
        fireParticleSystem->SetStartSpeed(defaultFireStartSpeed * share);
        // The cone shrinks with small explosions but does not outgrow its default: with a default
        // of 1, a radius of 0.5 gives 0.5 and a radius of 4 gives 1.
        fireParticleSystem->EmissionShape().radius = std::min(radius, defaultFireConeRadius);
        return *waveParticleSystem;
    }

    Ref<ParticleSystem> waveParticleSystem; // brings the fire along
    Ref<ParticleSystem> fireParticleSystem;
    float radiusForDefaultParams = 1.0f; // metres
    float defaultWaveStartSize = 1.0f;
    float defaultFireStartSpeed = 1.0f;
    float defaultFireConeRadius = 1.0f;
    bool isConstantStartSize = false;
};

// Covers a dangerous place.
class VoidZoneRendererController final : public BaseVFXRendererController
{
public:
    void Emit(const VFXParameters& parameters) override
    {
        Configure(parameters);
        for (const Ref<ParticleSystem>& system : particles)
            system->Emit(1);
    }
    void Play(const VFXParameters& parameters) override
    {
        Configure(parameters);
        for (const Ref<ParticleSystem>& system : particles)
            system->Play();
    }
    void Describe(Fields& fields) override { fields("particles", particles); }

private:
    // Returns nothing, unlike its namesakes above, because there is a whole list of systems to
    // start; Emit and Play walk through it themselves once all are configured.
    void Configure(const VFXParameters& parameters)
    {
        const auto& zone = Expect<VoidZoneEffectParametrs>(parameters, *this);
        const bool isBox = zone.placementType == VoidZonePlacementType::Box;
        // A sphere looks the same from each side. Identity also clears the rotation that an
        // earlier box may have left on this object.
        Object().SetRotation(isBox ? zone.rotation : Quaternion::Identity);
        for (const Ref<ParticleSystem>& system : particles)
        {
            ParticleSystem::Shape& shape = system->EmissionShape();
            // Set at each request, since the same instance may cover a box now and a sphere next.
            shape.kind = isBox ? ParticleSystem::ShapeKind::Box : ParticleSystem::ShapeKind::Sphere;
            if (isBox)
                shape.scale = zone.size;
            else
                shape.radius = zone.radius;
        }
    }

    std::vector<Ref<ParticleSystem>> particles;
};

static const ComponentClass<SizedBoxEffectRendererController> boxClass{"SizedBoxEffectRendererController"};
static const ComponentClass<SizedExplosionRendererController> explosionClass{"SizedExplosionRendererController"};
static const ComponentClass<VoidZoneRendererController> voidZoneClass{"VoidZoneRendererController"};
