#pragma once

#include "Engine/Objects/Component.h"
#include "Engine/Services/InGameAdService.h"

#include <memory>

// Its surfaces are objects with an AdPlacement, which look the same all the time.
class TestInGameAdService final : public InGameAdService
{
public:
    void Start(Camera& camera, Impression impression) override;
    bool IsPlacement(const SceneObject& element) const override;
    void HandleInteractions() override;

private:
    friend class AdPlacement;

    // What surfaces tell; none while there is no service.
    static inline std::weak_ptr<const Impression> currentImpression;

    std::shared_ptr<const Impression> impression;
};

// A surface for advertisements. It earns something when the player has looked at it for a second.
class AdPlacement final : public Component
{
public:
    // Whether the camera sees it from near enough, and from the front.
    bool IsSeen() const;

    // By the player.
    void Tap();

    void Frame() override;

private:
    float seenSeconds = 0.0f;
    bool isPaid = false;
};
