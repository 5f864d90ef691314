#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/CommonGameUI/Displays/UIPseudoparticle.h"
#include "Mission/Player/IPlayerManager.h"

#include <vector>

// Splashes blood on the screen.
class BloodEmitter final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager>;

    void PostResolved() override;

    // One splash, unless all of them are on the screen already.
    void Emit();
    void Stop();

    void Describe(Fields& fields) override;

private:
    void OnResurrection(const PlayerEventParametrs&) { Stop(); }

    // Set by designers
    std::vector<Ref<UIPseudoparticle>> bloodImagesList;
    float fadeTime = 1.0f; // seconds

    Inject<IPlayerManager> playerManager;
};
