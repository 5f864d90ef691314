#include "Mission/Actor/SkateBoardActor/SkateBoardPlayerActor.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Clothes/SkateBoardInfo.h"
#include "Common/Stats/StatTypes.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ISourceWithID.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/SkateboardUI/ISkateboardUIController.h"
#include "Mission/Vehicle/IBoardingPlayerActor.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<SkateBoardPlayerActor> componentClass{"SkateBoardPlayerActor", Singleton};

namespace
{
constexpr int stopHash = AnimatorHash("Stop"); // the tag of the state after stepping off
constexpr int equipHash = AnimatorHash("Equip");
constexpr int fastEquipHash = AnimatorHash("FastEquip");
constexpr int unequipHash = AnimatorHash("UnEquip");
constexpr int pushHash = AnimatorHash("IsPushing");
constexpr int skateboarderJumpHash = AnimatorHash("Jump");

constexpr float SkateboarderMinVelocityToHardLanding = -15.0f; // metres a second
constexpr float SkateboarderRotationLimitAngle = 45.0f;        // degrees of pitch and roll
constexpr float SkateboarderRayStart = 0.1f;                   // metres above the feet
constexpr float SkateboarderMaxDistanceToGround = 5.0f;        // metres
constexpr int TurnAngleLimit = 75;                             // degrees, of the weapon
}

void SkateBoardPlayerActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController);
    fields("skateBoardFrictionMaterial", skateBoardFrictionMaterial)("highFrictionMaterial", highFrictionMaterial);
}

void SkateBoardPlayerActor::PostResolved()
{
    movementController.emplace(playerManager->GetGroundedLayerMask(), skateBoardFrictionMaterial, highFrictionMaterial);
}

// Beginning and end

void SkateBoardPlayerActor::Play()
{
    if (!CanEquip())
        return defaultPlayerActor->Play();
    Begin();
    run = {};
    InitBody();
    skateboardView->Open();
    skateboardUIController->ChangeInteractButtonType(InteractButtonType::SkateBoard);
    skateboardUIController->ToggleInteractButton(true);
    if (!TakeBoard(equipHash))
        return SetupDefaultActor();

    IPlayerPresenter& body = playerManager->GetCurrentPlayerPresenter();
    movementController->Init(*body.GetRigidbody(), body.GetTransform(), *body.GetMainCollider(), body.GetAnimator(),
                             statsManager->GetStatValue(StatTypes::AbilitySkateBoarding));
    TakeWeapon(TurnAngleLimit);
    ListenToMoveInput();
    Listen(InputType::Interact, &SkateBoardPlayerActor::OnInteractInput);
    Listen(InputType::Jump, &SkateBoardPlayerActor::OnJumpInput);
}

// Steep ground has no room for a board.
bool SkateBoardPlayerActor::CanEquip() const
{
    const SceneObject& body = playerManager->GetPlayerTransform();
    RaycastHit ground;
    if (!Physics::Raycast(body.Position() + Vector3::Up * SkateboarderRayStart, -Vector3::Up,
                          SkateboarderMaxDistanceToGround, ground, playerManager->GetGroundedLayerMask()) ||
        ground.collider->IsTrigger())
        return false;
    return SignedAngle(ground.normal, Vector3::Up, body.Right()) <= SkateboarderRotationLimitAngle &&
           std::abs(SignedAngle(ground.normal, Vector3::Up, body.Forward())) <= SkateboarderRotationLimitAngle;
}

void SkateBoardPlayerActor::InitBody()
{
    auto& body = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    body.SetAnimatorController(*animatorController);
    body.GetAnimator().SetRootMotion(false);
    cameraManager->SetMode(CameraBehaviourNames::ScateboardCameraName, false);
    FrameBody();
}

void SkateBoardPlayerActor::OnStop()
{
    ArmedPlayerActor::OnStop();
    soundManager->Stop(std::exchange(run.wheelSoundID, -1));
    if (run.skateBoard && !run.isUnEquipping)
        PutBoardBack();
    playerManager->GetCurrentPlayerPresenter().ShowWeapon(true);
    playerManager->GetCurrentPlayerPresenter().GetRigidbody()->SetUsesGravity(true);
    movementController->DeInit();
    skateboardUIController->ToggleInteractButton(false);
}

void SkateBoardPlayerActor::SetupDefaultActor()
{
    GoOnAs(*defaultPlayerActor);
}

// The board

bool SkateBoardPlayerActor::TakeBoard(int animation)
{
    run.skateBoard = dynamic_cast<const SkateBoardInfo*>(slotsManager->GetClothInSlot(ClothesSlot::SkateBoardChest));
    if (!run.skateBoard)
        return false;
    if (Animator* board = MoveBoard(ClothesSlot::SkateBoardChest, ClothesSlot::SkateBoardFoot))
    {
        board->SetController(run.skateBoard->animatorController);
        board->SetTrigger(animation);
    }
    return true;
}

void SkateBoardPlayerActor::PutBoardBack()
{
    if (Animator* board = MoveBoard(ClothesSlot::SkateBoardFoot, ClothesSlot::SkateBoardChest))
        board->SetTrigger(unequipHash);
}

// None when there is no board at the first place.
Animator* SkateBoardPlayerActor::MoveBoard(ClothesSlot from, ClothesSlot to) const
{
    PlayerModelHelper& model = *playerManager->GetCurrentPlayerPresenter().GetModelHelper();
    SceneObject* start = model.GetPlaceholder(from);
    SceneObject* end = model.GetPlaceholder(to);
    auto* board = start && end ? start->GetInChildren<Animator>(false) : nullptr;
    if (!board)
        return nullptr;
    board->Object().SetParent(end);
    board->Object().SetLocalPose({}, {});
    return board;
}

// The clothes are new, and the board is on the back again.
void SkateBoardPlayerActor::OnRedressFinished()
{
    if (!run.skateBoard || run.isUnEquipping)
        return;
    const SkateBoardInfo* before = run.skateBoard;
    if (!TakeBoard(fastEquipHash) || run.skateBoard != before)
        SetupDefaultActor();
}

// Getting off

void SkateBoardPlayerActor::OnInteractInput(float value)
{
    if (value != 1.0f || !IsOnGround())
        return;
    if (!vehicleBoarding.IsPossible(run.lastVehicleID))
        run.lastVehicleID = -1;
    GetOff();
}

void SkateBoardPlayerActor::GetOff()
{
    if (run.isUnEquipping)
        return;
    IPlayerPresenter& body = playerManager->GetCurrentPlayerPresenter();
    body.GetRigidbody()->SetUsesGravity(false);
    body.GetRigidbody()->SetVelocity({});
    const Quaternion rotation = body.GetTransform().Rotation();
    body.GetTransform().SetRotation(Quaternion{0.0f, rotation.y, 0.0f, rotation.w}.Normalised());
    // A push or a jump that has not shown yet would keep the rider on the board for ever.
    body.GetAnimator().ResetTrigger(pushHash);
    body.GetAnimator().ResetTrigger(skateboarderJumpHash);
    body.GetAnimator().SetTrigger(unequipHash);
    PutBoardBack();
    run.isUnEquipping = true;
}

void SkateBoardPlayerActor::GoOnAfterGettingOff()
{
    if (run.lastVehicleID == -1)
        GoOnAs(*defaultPlayerActor);
    else
        GoOnAs(vehicleBoarding.ActorFor(run.lastVehicleID), run.lastVehicleID);
}

void SkateBoardPlayerActor::ApplyWeapon(const IWeapon& weapon)
{
    ArmedPlayerActor::ApplyWeapon(weapon);
    playerManager->GetCurrentPlayerPresenter().ShowWeapon(HasRangeWeapon());
    skateboardView->CrossHairToggle(HasRangeWeapon());
    skateboardView->MainShootButtonToggle(HasRangeWeapon());
}

// Each frame and physics step

void SkateBoardPlayerActor::ProcessUpdate()
{
    if (run.isUnEquipping && Time::Scale() > 0.0f && // not while somebody talks
        playerManager->GetCurrentPlayerPresenter().GetAnimator().CurrentState().tagHash == stopHash)
        return GoOnAfterGettingOff();
    DrawShadow();
    UpdateWeaponAim(true);
}

void SkateBoardPlayerActor::ProcessFixedUpdate()
{
    if (run.isUnEquipping || !movementController->CanMove())
        return GetOff();
    const bool wasOnGround = IsOnGround();
    // The ground stops a fast fall before the wheels find it.
    run.fallVelocity = wasOnGround ? 0.0f : std::min(run.fallVelocity, GetPlayerVelocity().y);
    movementController->MoveProcess({.forwardInput = moveInput.y,
                                     .sideInput = moveInput.x,
                                     .lookDirection = cameraManager->GetGameCameraRotation() * Vector3::Forward,
                                     .jumpInput = run.jumpInput,
                                     .jumperMovement = run.inAirFromJumper});
    if (!wasOnGround && IsOnGround())
        OnLanding();
    if (!IsStopped())
        SoundWheels();
    if (!IsStopped() && waterManager->IsInWater(GetPlayerPosition()))
        SetupDefaultActor();
}

void SkateBoardPlayerActor::SoundWheels()
{
    constexpr float loudSpeed = 8.0f; // metres a second
    if (run.wheelSoundID == -1)
        run.wheelSoundID = soundManager->Play("Skateboard/Ride", playerManager->GetPlayerTransform(), 0.0f);
    const float speed = IsOnGround() ? GetPlayerVelocity().Length() / loudSpeed : 0.0f;
    soundManager->SetVolume(run.wheelSoundID, 0.7f * speed);
    soundManager->SetPitch(run.wheelSoundID, 0.7f + 0.4f * speed);
}

void SkateBoardPlayerActor::OnLanding()
{
    if (run.inAirFromJumper)
        run.inAirFromJumper = false;
    else if (run.fallVelocity < SkateboarderMinVelocityToHardLanding)
        EndFall(-run.fallVelocity);
}

// What happens to the player

bool SkateBoardPlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport)
{
    return isForceTeleport && TeleportOnFoot(pos, rot);
}

void SkateBoardPlayerActor::PlayerStepOnJumper(const Vector3& force)
{
    movementController->ApplyAdditionalJump(force);
    run.inAirFromJumper = true;
}

void SkateBoardPlayerActor::OnPlayerCollisionEnter(int, int otherID, const Collision& collision)
{
    FallIfHitHard(otherID, collision);
}

void SkateBoardPlayerActor::OnPlayerTriggerEnter(Collider& col)
{
    const auto* source = col.Object().Get<ISourceWithID>();
    if (!source || source->GetSourceOwnerType() != SourceOwnerType::Vehicle ||
        !vehicleBoarding.IsPossible(source->GetID()))
        return;
    run.lastVehicleID = source->GetID();
    skateboardUIController->ChangeInteractButtonType(InteractButtonType::Car);
    skateboardUIController->ToggleInteractButton(true);
}

void SkateBoardPlayerActor::OnPlayerTriggerExit(Collider& col)
{
    const auto* source = col.Object().Get<ISourceWithID>();
    if (!source || source->GetSourceOwnerType() != SourceOwnerType::Vehicle)
        return;
    if (source->GetID() == run.lastVehicleID)
        run.lastVehicleID = -1;
    const bool hasVehicle = vehicleBoarding.IsPossible(run.lastVehicleID);
    skateboardUIController->ChangeInteractButtonType(hasVehicle ? InteractButtonType::Car
                                                                : InteractButtonType::SkateBoard);
    skateboardUIController->ToggleInteractButton(true);
}
