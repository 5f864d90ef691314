#pragma once

#include "Mission/Common/ISourceWithID.h"
#include "Mission/NPC/HumanoidFightController.h"

class IMeleeTargetManager;

// Chooses whom to strike, and also hits the things in front of the player.
class PlayerFightController final : public HumanoidFightController
{
public:
    // Without a target manager there are no targets.
    PlayerFightController(IMeleeTargetManager* meleeTargetManager, IUniversalDialer& dialer, LayerMask groundLayerMask,
                          ISoundManager& soundManager);

    // Vehicles, props and bosses that the player touches.
    void SourceInFrontPlayer(ISourceWithID& source);
    void SourceOutFrontPlayer(ISourceWithID& source);

    // Where the player looks, which need not be where the body is turned.
    void SetView(const Vector3& direction) { view = direction; }

private:
    SceneObject* GetTargetTransform() const override;
    void HitTarget(bool aggroOnly) override;
    void SelectTarget() override;
    float Leniency() const override;
    void TryOtherHit() override;

    bool IsInFront(int target) const;

    IMeleeTargetManager* meleeTargetManager;
    Vector3 view = Vector3::Forward;
    std::vector<Ref<ISourceWithID>> targetsInFrontPlayer;
};
