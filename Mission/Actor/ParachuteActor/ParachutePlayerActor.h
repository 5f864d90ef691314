#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Mission/Actor/ArmedPlayerActor.h"
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Mission/Actor/ParachuteActor/ParachuteMovementController.h"

#include <optional>
#include <string_view>

class Animator;
class AnimatorController;
class IDefaultUIController;
class IFreeFallPlayerActor;
class IGameStatisticsManager;
class ISlotsManager;
class IStatsManager;
class ISwimmingPlayerActor;
class IWaterManager;
class ParachuteInfo;
class VFXHelper;

// The player glides under the parachute that is worn on the back, and may shoot on the way.
class ParachutePlayerActor final : public ArmedPlayerActor, public IParachutePlayerActor, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager>;

    void PostResolved() override;
    void Describe(Fields& fields) override;

    void Play() override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void OnRedressFinished() override;
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool) override { return TeleportOnFoot(pos, rot); }

private:
    void OnStop() override;
    void OnAimInput(float value) { run.aimInput = value == 1.0f; }

    void InitBody();
    bool OpenParachute();
    void CloseParachute();
    void PlayOnBody(const std::string& sound, int* playback = nullptr);
    bool IsGlider() const;
    std::string_view CameraConfig(bool isAiming) const;
    void ShowControls();

    Inject<ISlotsManager> slotsManager;
    Inject<IStatsManager> statsManager;
    Inject<IWaterManager> waterManager;
    Inject<IFreeFallPlayerActor> freeFallPlayerActor;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IDefaultUIController> defaultUIController;

    AnimatorController* animatorController = nullptr; // set by designers
    std::optional<ParachuteMovementController> movementController;

    struct Run
    {
        const ParachuteInfo* parachute = nullptr; // none until it is open
        Ref<Animator> parachuteAnimator;          // on its model, as the next; either may be missing
        Ref<VFXHelper> parachuteEffects;
        bool aimInput = false;
        int ambientSoundID = -1; // of the playback, as the next
        int engineSoundID = -1;
    };
    Run run;
};
