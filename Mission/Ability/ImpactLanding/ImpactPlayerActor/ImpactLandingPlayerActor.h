#pragma once

#include "Mission/Ability/ImpactLanding/ImpactPlayerActor/IImpactLandingPlayerActor.h"
#include "Mission/Actor/PlayerActor.h"
#include "Mission/Common/Stay.h"

class AnimatorController;
class ISwimmingPlayerActor;
class IWaterManager;

// The last metres of a fall, down onto a fist, and the blast where it strikes. Camera and controls stay those of the
// fall.
class ImpactLandingPlayerActor final : public PlayerActor, public IImpactLandingPlayerActor
{
public:
    void Describe(Fields& fields) override;

    void SetExplosionType(ExplosionType exType) override { explosionType = exType; }
    void Play() override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    bool IsOnGround() const override { return run.isGrounded; }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool) override { return TeleportOnFoot(pos, rot); }
    void PlayerStepOnJumper(const Vector3&) override {}

private:
    void ProcessGround();

    Inject<IExplosionManager> explosionManager;
    Inject<IWaterManager> waterManager;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;

    AnimatorController* animatorController = nullptr; // set by designers
    ExplosionType explosionType = ExplosionType::Grenade;

    struct Run
    {
        float distance = 0.0f; // metres above the ground
        Stay stay;
        bool isGrounded = false;
        float groundedTime = 0.0f; // seconds
    };
    Run run;
};
