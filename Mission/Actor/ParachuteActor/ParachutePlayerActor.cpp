#include "Mission/Actor/ParachuteActor/ParachutePlayerActor.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Parachutes/ParachuteInfo.h"
#include "Common/Stats/StatTypes.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/ParachuteActor/VFXHelper.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Water/IWaterManager.h"

static const ComponentClass<ParachutePlayerActor> componentClass{"ParachutePlayerActor", Singleton};

namespace
{
constexpr int isOpenHash = AnimatorHash("IsOpen"); // of the parachute's own animator
constexpr int parachutistJumpHash = AnimatorHash("Jump");
constexpr int parachutistOnGroundHash = AnimatorHash("OnGround");
constexpr float JumpParamValue = -9.0f;
constexpr float ParachutistMinVelocityToRagdoll = 15.0f; // metres a second
constexpr int ParachutistWeaponYLimit = 90;              // degrees
constexpr float SlowWhileShooting = 0.5f;                // times the usual speed
constexpr float MinDotToShoot = 0.5f;                    // nobody shoots behind himself
}

void ParachutePlayerActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController);
}

void ParachutePlayerActor::PostResolved()
{
    movementController.emplace(playerManager->GetGroundedLayerMask());
}

// Beginning and end

void ParachutePlayerActor::Play()
{
    Begin();
    run = {};
    InitBody();
    if (!OpenParachute())
        return GoOnAs(*freeFallPlayerActor);
    PlayOnBody(run.parachute->soundConfig.ambientSound, &run.ambientSoundID);
    PlayOnBody(run.parachute->soundConfig.openSoundID);

    IPlayerPresenter& body = playerManager->GetCurrentPlayerPresenter();
    movementController->Init(*body.GetRigidbody(), body.GetTransform(), run.parachute->rotationOffset,
                             statsManager->GetStatValue(StatTypes::AbilityGlide));
    gameStatisticsManager->SendEvent(GameStatisticsType::UseParachute, 1);
    TakeWeapon(ParachutistWeaponYLimit);
    ListenToMoveInput();
    Listen(InputType::Aim, &ParachutePlayerActor::OnAimInput);
    defaultUIController->ToggleCrosshair(true);
    defaultUIController->ChangeRightControlPanel(RightControllPanelType::Parachute);
}

void ParachutePlayerActor::InitBody()
{
    auto& body = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    body.SetAnimatorController(*animatorController);
    body.GetAnimator().SetRootMotion(false); // who runs off a roof is still carried by his steps, without gravity
    body.GetRigidbody()->SetUsesGravity(true);
    body.GetAnimator().SetBool(parachutistOnGroundHash, false);
    body.GetAnimator().SetFloat(parachutistJumpHash, JumpParamValue);
    cameraManager->SetMode(CameraBehaviourNames::ParachuteCameraName, "Default", false);
    FrameBody();
}

// False when none is worn.
bool ParachutePlayerActor::OpenParachute()
{
    run.parachute = dynamic_cast<const ParachuteInfo*>(slotsManager->GetClothInSlot(ClothesSlot::BackPack));
    if (!run.parachute)
        return false;
    PlayerModelHelper& model = *playerManager->GetCurrentPlayerPresenter().GetModelHelper();
    if (const SceneObject* place = model.GetPlaceholder(ClothesSlot::BackPack))
    {
        run.parachuteAnimator = place->GetInChildren<Animator>(false);
        run.parachuteEffects = place->GetInChildren<VFXHelper>(false);
    }
    if (run.parachuteAnimator)
    {
        run.parachuteAnimator->SetController(run.parachute->animatorController);
        run.parachuteAnimator->SetBool(isOpenHash, true);
    }
    if (run.parachuteEffects)
        run.parachuteEffects->PlayEffects();
    return true;
}

void ParachutePlayerActor::CloseParachute()
{
    if (run.parachuteAnimator)
        run.parachuteAnimator->SetBool(isOpenHash, false);
    if (run.parachuteEffects)
        run.parachuteEffects->StopEffects();
    PlayOnBody(run.parachute->soundConfig.openSoundID);
}

// The clothes are new, and the parachute with them.
void ParachutePlayerActor::OnRedressFinished()
{
    if (run.parachute && !OpenParachute())
        FlyOnAs(*freeFallPlayerActor);
}

void ParachutePlayerActor::OnStop()
{
    ArmedPlayerActor::OnStop();
    if (run.parachute)
        CloseParachute();
    playerManager->GetCurrentPlayerPresenter().ShowWeapon(true);
    movementController->DeInit();
    soundManager->Stop(run.ambientSoundID);
    soundManager->Stop(run.engineSoundID);
}

void ParachutePlayerActor::PlayOnBody(const std::string& sound, int* playback)
{
    if (sound.empty())
        return;
    const int id = soundManager->Play(sound, playerManager->GetPlayerTransform(), 1.0f);
    if (playback)
        *playback = id;
}

// Each frame

bool ParachutePlayerActor::IsGlider() const
{
    return run.parachute->parachuteType == ParachuteControlType::Glider;
}

void ParachutePlayerActor::ProcessUpdate()
{
    const bool isAiming = run.aimInput || playerShootManager->IsShooting() || HasJustShot();
    cameraManager->SetConfig(CameraConfig(isAiming));
    ShowControls();
    movementController->SlowDownParachute(isAiming ? SlowWhileShooting : 1.0f);
    UpdateWeaponAim(isAiming);
    // Else both hands are at the lines.
    playerManager->GetCurrentPlayerPresenter().ShowWeapon(isAiming || inventoryManager->WeaponIsReloading());
}

std::string_view ParachutePlayerActor::CameraConfig(bool isAiming) const
{
    if (IsGlider() || !HasRangeWeapon())
        return "Default";
    return isAiming ? "Shooting" : "Armed";
}

void ParachutePlayerActor::ShowControls()
{
    const bool canShoot =
        HasRangeWeapon() && !IsGlider() &&
        Dot(cameraManager->GetGameCameraForward(), playerManager->GetPlayerTransform().Forward()) > MinDotToShoot;
    defaultUIController->ToggleCrosshair(canShoot);
    defaultUIController->ChangeRightControlPanel(canShoot ? RightControllPanelType::Parachute
                                                          : RightControllPanelType::Ragdoll);
}

// Each physics step

void ParachutePlayerActor::ProcessFixedUpdate()
{
    movementController->MoveProcess({.forwardInput = moveInput.y,
                                     .sideInput = moveInput.x,
                                     .lookDirection = cameraManager->GetGameCameraRotation() * Vector3::Forward});
    if (movementController->IsOnGround())
        return GoOnAs(*defaultPlayerActor);
    if (run.engineSoundID == -1)
        PlayOnBody(run.parachute->soundConfig.engineSound, &run.engineSoundID);
    if (waterManager->IsDeep(GetPlayerPosition()))
        GoOnAs(*swimmingPlayerActor);
}

void ParachutePlayerActor::OnPlayerCollisionEnter(int, int, const Collision& collision)
{
    const float speed = collision.relativeVelocity.Length();
    if (speed >= ParachutistMinVelocityToRagdoll)
        EndFall(speed);
}
