#include "Engine/Picture/ParticleSystem.h"
#include "Engine/Sound/AudioSource.h"
#include "Global/VFX/BaseVFXRendererController.h"

// Particles that need to know no more than where they are. A sound may go with them.
class SimplePSController final : public BaseVFXRendererController
{
public:
    void Emit(const VFXParameters&) override { particles->Emit(1); }
    void Play(const VFXParameters&) override
    {
        if (!particles->IsPrewarmed() || !particles->IsPlaying())
            particles->Play();
        if (sound && !sound->IsPlaying())
            sound->Play();
    }
    void Stop() override
    {
        particles->Stop();
        if (sound)
            sound->Stop();
    }
    void Describe(Fields& fields) override { fields("particles", particles)("sound", sound); }

private:
    Ref<ParticleSystem> particles;
    Ref<AudioSource> sound; // while they play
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
