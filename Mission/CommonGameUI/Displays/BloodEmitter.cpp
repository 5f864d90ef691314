#include "Mission/CommonGameUI/Displays/BloodEmitter.h"

#include "Engine/Maths/Random.h"

#include <algorithm>

static const ComponentClass<BloodEmitter> componentClass{"BloodEmitter"};

void BloodEmitter::Describe(Fields& fields)
{
    fields("bloodImagesList", bloodImagesList)("fadeTime", fadeTime);
}

// Nobody comes back with blood in the eyes.
void BloodEmitter::PostResolved()
{
    playerManager->AddListener<PlayerRessurectEvent>(this, &BloodEmitter::OnResurrection);
}

void BloodEmitter::Emit()
{
    const auto isFree = [](const Ref<UIPseudoparticle>& particle) { return particle->IsFree(); };
    const auto freeCount = static_cast<int>(std::ranges::count_if(bloodImagesList, isFree));
    if (freeCount == 0)
        return;
    int chosen = Random::Shared().Range(0, freeCount);
    for (const Ref<UIPseudoparticle>& particle : bloodImagesList)
        if (particle->IsFree() && chosen-- == 0)
            return particle->Emit(fadeTime);
}

void BloodEmitter::Stop()
{
    for (const Ref<UIPseudoparticle>& particle : bloodImagesList)
        particle->Stop();
}
