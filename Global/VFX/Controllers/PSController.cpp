#include "Engine/Picture/ParticleSystem.h"
#include "Global/VFX/BaseVFXRendererController.h"

// Particles that need to know no more than where they are.
class SimplePSController final : public BaseVFXRendererController
{
public:
    void Emit(const VFXParameters&) override { particles->Emit(1); }
    void Play(const VFXParameters&) override
    {
        if (!particles->IsPrewarmed() || !particles->IsPlaying())
            particles->Play();
    }
    void Stop() override { particles->Stop(); }
    void Describe(Fields& fields) override { fields("particles", particles); }

private:
    Ref<ParticleSystem> particles;
};

// The same, with many at a time.
class CountPSController final : public BaseVFXRendererController
{
public:
    void Emit(const VFXParameters&) override { particles->Emit(emitCount); }
    void Play(const VFXParameters&) override { particles->Play(); }
    void Stop() override { particles->Stop(); }
    void Describe(Fields& fields) override { fields("particles", particles)("emitCount", emitCount); }

private:
    Ref<ParticleSystem> particles;
    int emitCount = 0;
};

static const ComponentClass<SimplePSController> simpleClass{"SimplePSController"};
static const ComponentClass<CountPSController> countClass{"CountPSController"};
