#pragma once

#include "Mission/CommonGameUI/Displays/UIPseudoparticle.h"

#include <vector>

// Splashes blood on the screen.
class BloodEmitter final : public Component
{
public:
    // One splash, unless all of them are on the screen already.
    void Emit();
    void Stop();

    void Describe(Fields& fields) override;

private:
    // Set by designers
    std::vector<Ref<UIPseudoparticle>> bloodImagesList;
    float fadeTime = 1.0f; // seconds
};
