#include "Mission/Vehicle/Car/GoToCarPlayerActor/GoToCarPlayerActor.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Navigation/NavAgent.h"
#include "Engine/Navigation/NavMesh.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarPlayerActor/ICarPlayerActor.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/Tank/TankPlayerActor/ITankPlayerActor.h"
#include "Mission/Vehicle/VehicleAnimatorNames.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

static const ComponentClass<GoToCarPlayerActor> componentClass{"GoToCarPlayerActor", Singleton};

namespace
{
constexpr float GoToCarMinInput = 0.1f;
constexpr double MinTimeForAbort = 0.5;             // seconds
constexpr float TurnSpeed = 2.0f;                   // a second, of the angle that is left
constexpr float GoToCarAvoidAnglePerTick = 60.0f;   // degrees, as the next
constexpr float GoToCarMinDiffForAvoidTick = 3.0f;  // how well one must have turned before one turns further
constexpr double AvoidTime = 1.0;                   // seconds after which one goes straight on
constexpr float GoToCarTeleportDotThreshold = 0.7f; // how upright a car must stand for its doors to be used
constexpr float TeleportUpOffset = 3.0f;            // metres, as the next ones
constexpr float MaxDistanceSamplePosition = 2.0f;
constexpr float StepAside = 0.1f;
constexpr float NearTheDoor = 1.2f;     // from here one gives way to nothing
constexpr float FarFromTheDoor = 15.0f; // the vehicle got away
constexpr float PastATree = 0.6f;       // a step aside
constexpr float StepAhead = 0.4f;
constexpr float HighestClimb = 1.5f; // what is higher is a wall
// Who got no farther than so many metres in so many seconds gets over what is in the way, such as a hedge or the
// bicycle itself.
constexpr float StuckDistance = 0.5f;
constexpr double StuckTime = 0.7;
constexpr double MaxTimeOfChase = 5.0; // seconds; then he does so in any case
constexpr float LastStepsSpeed = 3.0f; // metres a second, from there to the door

using namespace VehicleAnimatorNames;
constexpr int goToCarFightHash = AnimatorHash(PlayerFightAnimStateName);
constexpr int goToCarHitHash = AnimatorHash(PlayerHitAnimStateName);
constexpr int goToCarForwardHash = AnimatorHash(PlayerForwardAnimationStateName);
constexpr int goToCarSideHash = AnimatorHash(PlayerSideAnimationStateName);
constexpr int itemUseHash = AnimatorHash(PlayerItemUseAnimationStateName);
constexpr int sitHash = AnimatorHash(PlayerSitAnimationStateName);
constexpr int sitMirrorHash = AnimatorHash(PlayerSitMirrorAnimationStateName);
constexpr int mirrorHash = AnimatorHash(PlayerMirrorAnimationStateName);
constexpr int ejectHash = AnimatorHash(PlayerEjectAnimationStateName);
constexpr int npcMirrorHash = AnimatorHash(NpcMirrorAnimationStateName);
constexpr int npcExitHash = AnimatorHash(NpcExitAnimationStateName);
constexpr int npcDeadExitHash = AnimatorHash("deadExit");
constexpr int npcDraggedHash = AnimatorHash("dead");
}

void GoToCarPlayerActor::Describe(Fields& fields)
{
    fields("complexCarPresenterPrefab", complexCarPresenterPrefab)("npcPresenterPrefab", npcPresenterPrefab);
    fields("stopChasegDistance", stopChasegDistance)("openDoorProgressSpeed", openDoorProgressSpeed);
    fields("ejectNPCProgressSpeed", ejectNPCProgressSpeed)("sitProgressSpeed", sitProgressSpeed);
    fields("collisionLayerMask", collisionLayerMask)("enterObstacleLayers", enterObstacleLayers);
    fields("playerPhysicMaterial", playerPhysicMaterial)("legLenght", legLenght);
}

// Beginning and end

void GoToCarPlayerActor::Play(int vehicleId)
{
    Begin();
    run = {};
    run.owner = FindOwner(vehicleId);
    if (!run.owner)
        return GoOnAs(*defaultPlayerActor);
    TakeVehicle(MakeBody(run.owner->RemoveVehicleControl(vehicleId), *complexCarPresenterPrefab));
    SeatCrew();
    InitPlayer();
    carExitObstacleChecker.SetCarParams(*vehicle.body, Info().vehicleDimensions);
    run.startTime = Time::Now();
    run.state = State::CheckEnterObstacles;
}

IVehicleManager* GoToCarPlayerActor::FindOwner(int vehicleId) const
{
    if (trafficManager->IsContainsParentId(vehicleId))
        return trafficManager;
    auto* smartCarManager = context->FindBean<ISmartCarManager>();
    return smartCarManager && smartCarManager->IsContainsParentId(vehicleId) ? smartCarManager : nullptr;
}

void GoToCarPlayerActor::SeatCrew()
{
    VehicleStatus& status = *vehicle.status;
    crew.Seat(*context, *npcPresenterPrefab, status, *vehicle.body);
    const auto& info = dynamic_cast<const CarInfo&>(Info());
    if (status.HasLivingDriver())
        status.engineSoundID = TrafficUtils::PlayEngineSound(*soundManager, info.trafficEngineSound, VehicleRoot(),
                                                             status.lastVelocity.Length());
}

void GoToCarPlayerActor::InitPlayer()
{
    player = &playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    if (Info().gotoVehiclePlayerAnimator)
        player->SetAnimatorController(*Info().gotoVehiclePlayerAnimator);
    player->ResetSensors();
    player->ToggleCollisionSensors(true);
    player->GetMainCollider()->SetMaterial(playerPhysicMaterial);
    playerColliders.clear();
    player->GetPlayerColliders(playerColliders, true);
    Listen(InputType::HorizontalMove, &GoToCarPlayerActor::UpdateXInput);
    Listen(InputType::VerticalMove, &GoToCarPlayerActor::UpdateYInput);

    Animator& animator = player->GetAnimator();
    animator.SetRootMotion(true);
    animator.SetBool(goToCarFightHash, false);
    animator.SetInteger(goToCarHitHash, -1);
    animator.SetLayerWeight(animator.LayerIndex(PlayerWeaponLayerName), 0.0f);
}

void GoToCarPlayerActor::OnStop()
{
    run.state = State::Inactive;
    HideDamage();
    if (vehicle.status)
        soundManager->Stop(std::exchange(vehicle.status->engineSoundID, -1));
    if (player)
        player->ToggleCollisionSensors(false);
}

// Nothing moves the player now but this mode.
void GoToCarPlayerActor::HoldPlayer()
{
    player->GetAnimator().SetFloat(goToCarForwardHash, 0.0f);
    player->GetAnimator().SetFloat(goToCarSideHash, 0.0f);
    VehicleActor::HoldPlayer(playerColliders);
}

void GoToCarPlayerActor::FreePlayer()
{
    DetachPlayer();
    player->GetAnimator().SetRootMotion(true);
    player->GetRigidbody()->SetKinematic(false);
    player->GetNavMeshAgent()->SetEnabled(false);
    SceneObject& body = player->GetTransform();
    if (HasVehicle())
        body.SetPosition(body.Position() + (body.Position() - VehicleRoot().Position()).Normalised() * StepAside);
    for (Collider* collider : playerColliders)
        collider->SetEnabled(true);
}

// As it was.
void GoToCarPlayerActor::GiveCarBack()
{
    FreePlayer();
    crew.ReturnToPool(*poolManager);
    soundManager->Stop(std::exchange(vehicle.status->engineSoundID, -1)); // its owner starts one of his own
    Seat(run.door).Close(true);
    ReturnVehicle(run.owner);
}

// A body that begins to fall in there would hang in the car.
void GoToCarPlayerActor::LeaveDoorway()
{
    if (run.state == State::Sit)
        PutHipsOutside(carExitObstacleChecker, run.door);
}

void GoToCarPlayerActor::GiveUp()
{
    if (run.state == State::Sit) // the way to a low seat leads below the ground
        player->GetTransform().SetPosition(carExitObstacleChecker.GetDoor(run.door).position);
    GiveCarBack();
    player->ResetCameraFollowTarget(true);
    GoOnAs(*defaultPlayerActor);
}

void GoToCarPlayerActor::OnQuestRestart()
{
    if (!IsStopped() && HasVehicle())
        GiveUp();
}

void GoToCarPlayerActor::ProcessUpdate()
{
    DrawShadow();
    TakeSteps(run.state, [this] { TakeStep(); });
}

void GoToCarPlayerActor::TakeStep()
{
    switch (run.state)
    {
    case State::Inactive:
        return;
    case State::CheckEnterObstacles:
        return CheckEnterObstacles();
    case State::Chase:
        return Chase();
    case State::StepToDoor:
        return StepToDoor();
    case State::OpenDoor:
        return OpenDoor();
    case State::Sit:
        return Sit();
    case State::TeleportInside:
        return TeleportInside(false);
    case State::Control:
        return Control();
    }
}

// Who stands on the car gets down first.
void GoToCarPlayerActor::CheckEnterObstacles()
{
    run.state = State::Chase;
    if (!PlayerOnCar())
        return;
    const std::optional<int> way = carExitObstacleChecker.ChooseDoor(0);
    const bool isUpsideDown = VehicleRoot().Up().y <= 0.0f;
    if (!way || isUpsideDown)
    {
        HoldPlayer();
        run.state = State::TeleportInside;
        return;
    }
    const CarExitObstacleChecker::Door door = carExitObstacleChecker.GetDoor(*way);
    player->GetTransform().SetPose(door.position, door.rotation);
}

bool GoToCarPlayerActor::PlayerOnCar() const
{
    std::array<RaycastHit, 10> hits;
    const Vector3 start = player->GetTransform().Position() + Vector3::Up * 0.1f;
    const int count =
        Physics::RaycastAll(start, -Vector3::Up, 0.5f, hits, playerManager->GetGroundedLayerMask(), Triggers::Ignored);
    return std::any_of(hits.begin(), hits.begin() + count,
                       [this](const RaycastHit& hit) { return hit.collider->Object().IsBelow(VehicleRoot()); });
}

bool GoToCarPlayerActor::WantsToAbort() const
{
    const bool moves = std::abs(run.xInput) >= GoToCarMinInput || std::abs(run.yInput) >= GoToCarMinInput;
    return moves && Time::Now() - run.startTime > MinTimeForAbort;
}

void GoToCarPlayerActor::Chase()
{
    if (WantsToAbort())
        return GiveUp();
    SceneObject& body = player->GetTransform();
    const bool isUpright = Dot(VehicleRoot().Up(), body.Up()) >= GoToCarTeleportDotThreshold;
    const bool hasWay = SelectDoor();
    if (!hasWay && isUpright && !crew.IsEmpty())
        return GiveUp();
    const bool isThere = Move() || (run.stay.Lasts(body.Position(), StuckDistance, StuckTime) && !IsBehindWall()) ||
                         (!hasWay && isUpright);
    const bool isLate = Time::Now() - run.startTime > MaxTimeOfChase;
    if ((!isThere || drive->IsRightingItself()) && !isLate)
        return;
    const Vector3 door = carExitObstacleChecker.GetDoor(run.door).position;
    if (IsBehindWall() || Distance(body.Position(), door) > FarFromTheDoor)
        return GiveUp();
    HoldPlayer();
    soundManager->Stop(std::exchange(vehicle.status->engineSoundID, -1));
    run.progress = 0.0f;
    if (!hasWay || !isUpright)
    {
        run.state = State::TeleportInside;
        return;
    }
    body.SetParent(&VehicleRoot());
    run.state = State::StepToDoor;
}

// Round the car to the very place where the animations begin, without a jump.
void GoToCarPlayerActor::StepToDoor()
{
    if (WantsToAbort())
        return GiveUp();
    SceneObject& body = player->GetTransform();
    const CarExitObstacleChecker::Door door = carExitObstacleChecker.GetDoor(run.door);
    const float left = Distance(body.Position(), door.position);
    const float step = LastStepsSpeed * Time::Delta();
    if (step < left)
    {
        player->GetAnimator().SetFloat(goToCarForwardHash, 1.0f);
        const Vector3 next = carExitObstacleChecker.NextStepTo(run.door, body.Position());
        const Quaternion facing =
            next == door.position ? door.rotation : Quaternion::LookRotation((next - body.Position()).Flat());
        body.SetPose(MoveTowards(body.Position(), NextStepOverTo(next), step),
                     Slerp(body.Rotation(), facing, step / std::min(left, 1.0f)));
        return;
    }
    player->GetAnimator().SetFloat(goToCarForwardHash, 0.0f);
    body.SetPose(door.position, door.rotation);
    VehicleSit& seat = Seat(run.door);
    run.state = State::Sit;
    if (seat.IsOpen())
        return;
    player->GetAnimator().SetTrigger(itemUseHash);
    seat.Open(true);
    soundManager->Play("Car/Enter", door.position, 1.0f);
    run.state = State::OpenDoor;
}

// Up and over what is in the way, such as a hedge.
Vector3 GoToCarPlayerActor::NextStepOverTo(const Vector3& destination) const
{
    const Vector3& position = player->GetTransform().Position();
    const Vector3 ahead = MoveTowards(position, destination, StepAhead);
    RaycastHit hit;
    if (ahead == carExitObstacleChecker.GetDoor(run.door).position ||
        !Physics::Raycast(ahead + Vector3::Up * HighestClimb, -Vector3::Up, HighestClimb, hit, enterObstacleLayers,
                          Triggers::Ignored) ||
        hit.Body())
        return ahead;
    return hit.point.y > position.y + StepAhead ? Vector3{position.x, hit.point.y, position.z} : hit.point;
}

void GoToCarPlayerActor::OpenDoor()
{
    if (run.progress >= 1.0f || Info().TeleportInVehicle())
    {
        run.progress = 0.0f;
        run.state = State::Sit;
        return;
    }
    Animator& animator = player->GetAnimator();
    animator.SetLayerWeight(animator.LayerIndex(PlayerWeaponLayerName), 1.0f);
    if (WantsToAbort())
        return GiveUp();
    run.progress += Time::Delta() * openDoorProgressSpeed;
}

void GoToCarPlayerActor::Sit()
{
    if (!crew.IsEmpty())
    {
        if (vehicle.status->FreezeAmount() > 0.0f)
            return TeleportInside(true);
        if (run.progress == 0.0f)
            PlayEjecting();
        run.progress += Time::Delta() * ejectNPCProgressSpeed;
        if (run.progress >= 1.0f)
            EjectCrew();
        return;
    }
    LookAtVehicle(CameraBehaviourNames::ThirdPersonCarCameraName, true);
    Animator& animator = player->GetAnimator();
    animator.SetBool(sitMirrorHash, run.door != 0);
    animator.SetLayerWeight(animator.LayerIndex(PlayerWeaponLayerName), 0.0f);
    animator.SetBool(sitHash, true);
    CountTheft();
    run.progress += Time::Delta() * sitProgressSpeed;
    player->GetTransform().SetPosition(
        OnTheWayToWheel(run.door, carExitObstacleChecker.GetDoor(run.door).position, Clamp01(run.progress)));
    if (run.progress >= 1.0f || Info().TeleportInVehicle())
        run.state = State::Control;
}

void GoToCarPlayerActor::TeleportInside(bool crewUsesDoors)
{
    LookAtVehicle(CameraBehaviourNames::ThirdPersonCarCameraName, true);
    SceneObject& body = player->GetTransform();
    body.SetParent(&VehicleRoot(), false);
    body.SetPose(Seat(run.door).sitPosition->Position(), Seat(run.door).sitPosition->Rotation());

    bool isReported = false;
    for (int i = 0; i < crew.SeatCount(); ++i)
    {
        TransportNPCPresenter* person = crew.At(i);
        if (!person)
            continue;
        if (crewUsesDoors)
            person->Object().SetPose(Seat(i).openPosition->Position(), Seat(i).openPosition->Rotation());
        else
            person->Object().SetPose(VehicleRoot().Position() + Vector3::Up * TeleportUpOffset, {});
        const NPCStatus& status = *vehicle.status->npcStatus[i];
        const bool wasAlive = !status.isDead;
        crew.Leave(i, *vehicle.status, *npcManager, *poolManager, true);
        if (wasAlive && !std::exchange(isReported, true))
            ReportEjected(status.npcID); // now that somebody can tell whether he is a policeman
    }
    vehicle.status->npcStatus.clear();
    CountTheft();
    run.state = State::Control;
}

void GoToCarPlayerActor::Control()
{
    for (VehicleSit& seat : vehicle.body->GetSeats())
        seat.Close(true);
    Seat(0).ToggleDamageCollider(true);
    SeatPlayer();
    player->GetAnimator().SetBool(sitMirrorHash, true);
    questManager->GetActionReceiver().PlayerGetInVehicleQuestAction(vehicle.status->vehicleID, Info().GetName());
    Stop();
    if (Info().prototype == VehiclePrototype::Tank)
        tankActor->TakeOver(GiveVehicle());
    else
        carActor->Play(GiveVehicle());
}

// Walking

// The nearer one if possible. False when both are blocked.
bool GoToCarPlayerActor::SelectDoor()
{
    const Vector3 position = player->GetTransform().Position();
    const auto distanceTo = [&](int door) { return Distance(position, carExitObstacleChecker.GetDoor(door).position); };
    const std::optional<int> door = carExitObstacleChecker.ChooseDoor(distanceTo(0) < distanceTo(1) ? 0 : 1);
    run.door = door.value_or(run.door);
    return door.has_value();
}

// Around the car, and along the agent's path around walls. The animation walks.
bool GoToCarPlayerActor::Move()
{
    SceneObject& body = player->GetTransform();
    const Vector3 next = carExitObstacleChecker.NextStepTo(run.door, body.Position());
    const Vector3 target = IsBehindWall() ? NextStepOfPathTo(next) : next;
    player->GetRigidbody()->SetLocks(LockRotationX | LockRotationZ);
    player->GetRigidbody()->SetUsesGravity(true);

    Vector3 direction = (target - body.Position()).Normalised();
    direction = Quaternion::AngleAxis(CalculateAvoidAngle(next, direction), Vector3::Up) * direction;
    const float angle = Angle(direction.Flat(), body.Forward().Flat());
    const float side = (body.Rotation().Inverse() * direction).x;
    body.Rotate(std::copysign(std::min(TurnSpeed * Time::Delta(), 1.0f) * angle, side), Vector3::Up);
    player->GetAnimator().SetFloat(goToCarForwardHash, 1.0f - angle / 360.0f);
    player->GetAnimator().SetFloat(goToCarSideHash, side);

    const Vector3 door = carExitObstacleChecker.GetDoor(run.door).position;
    return Distance(door.Flat(), body.Position().Flat()) < stopChasegDistance;
}

// Straight away from all ground.
Vector3 GoToCarPlayerActor::NextStepOfPathTo(const Vector3& destination)
{
    NavAgent& agent = *player->GetNavMeshAgent();
    const Vector3 position = player->GetTransform().Position();
    if (!agent.IsEnabled() && NavMesh::NearestPoint(position, MaxDistanceSamplePosition))
    {
        agent.SetEnabled(true);
        agent.SetStopped(false);
        agent.SetSpeed(0.0f);
        agent.SetAngularSpeed(0.0f);
        agent.SetEnabled(agent.IsOnNavMesh());
    }
    agent.SetDestination(destination);
    const Vector3 corner = agent.SteeringTarget();
    const bool isAhead = Distance(corner.Flat(), position.Flat()) > stopChasegDistance;
    return agent.IsOnNavMesh() && isAhead ? corner : destination;
}

// One gets over a hedge and past a tree, but not through a wall.
bool GoToCarPlayerActor::IsBehindWall() const
{
    const auto isWallBetween = [this](const Vector3& from, const Vector3& to)
    {
        RaycastHit hit;
        return Physics::Linecast(from, to, hit, collisionLayerMask, Triggers::Ignored) && !hit.Body();
    };
    constexpr Vector3 eyeHeight{0.0f, HighestClimb, 0.0f};
    const Vector3 eyes = player->GetTransform().Position() + eyeHeight;
    // Where both doors are blocked, they lie in the walls beside it.
    const bool isWedged = carExitObstacleChecker.IsBlocked(run.door);
    const Vector3 door =
        (isWedged ? VehicleRoot().Position() : carExitObstacleChecker.GetDoor(run.door).position) + eyeHeight;
    const Vector3 right = Cross(Vector3::Up, (door - eyes).Flat().Normalised()) * PastATree;
    return std::ranges::all_of(std::array{eyes, eyes + right, eyes - right}, [&](const Vector3& place)
                               { return isWallBetween(eyes, place) || isWallBetween(place, door); });
}

// Around what else stands in the way: to the side that is free.
float GoToCarPlayerActor::CalculateAvoidAngle(const Vector3& destination, const Vector3& direction)
{
    const SceneObject& body = player->GetTransform();
    RaycastHit hit;
    const bool isThere = Distance(body.Position(), destination) < NearTheDoor;
    if (!isThere && player->IsSensorBlocked(CollisionSensorType::Front) &&
        Physics::Linecast(body.Position() + Vector3::Up, destination + Vector3::Up, hit, collisionLayerMask,
                          Triggers::Ignored) &&
        !hit.collider->Object().IsBelow(VehicleRoot()))
    {
        const Vector3 turned = Quaternion::AngleAxis(run.avoidAngle, Vector3::Up) * direction;
        const bool isRightBlocked = player->IsSensorBlocked(CollisionSensorType::Right);
        const bool isLeftBlocked = player->IsSensorBlocked(CollisionSensorType::Left);
        if (run.avoidAngle == 0.0f || Angle(turned, body.Forward()) < GoToCarMinDiffForAvoidTick)
        {
            if (isRightBlocked && isLeftBlocked)
                run.avoidAngle = run.door == 0 ? GoToCarAvoidAnglePerTick : -GoToCarAvoidAnglePerTick;
            else if (isRightBlocked != isLeftBlocked)
                run.avoidAngle += isLeftBlocked ? GoToCarAvoidAnglePerTick : -GoToCarAvoidAnglePerTick;
        }
        run.avoidStartTime = Time::Now();
    }
    player->ResetSensors();
    if (isThere || Time::Now() - run.avoidStartTime > AvoidTime)
        run.avoidAngle = 0.0f;
    return run.avoidAngle;
}

// The crew

void GoToCarPlayerActor::PlayEjecting()
{
    for (int i = 0; i < crew.SeatCount(); ++i)
    {
        TransportNPCPresenter* person = crew.At(i);
        if (!person)
            continue;
        Animator& animator = person->GetAnimator();
        const bool isDead = vehicle.status->npcStatus[i]->isDead;
        animator.SetBool(npcMirrorHash, i != 0);
        if (i == run.door)
        {
            animator.SetTrigger(isDead ? npcDeadExitHash : npcDraggedHash);
            player->GetAnimator().SetBool(mirrorHash, run.door != 0);
            player->GetAnimator().SetBool(ejectHash, true);
            continue;
        }
        animator.SetTrigger(isDead ? npcDeadExitHash : npcExitHash);
        person->Object().SetPose(Seat(i).openPosition->Position(), Seat(i).openPosition->Rotation());
        Seat(i).Open(true);
    }
}

void GoToCarPlayerActor::EjectCrew()
{
    run.progress = 0.0f;
    player->GetAnimator().SetBool(ejectHash, false);
    bool isReported = false;
    for (int i = 0; i < crew.SeatCount(); ++i)
    {
        if (!crew.At(i))
            continue;
        NPCStatus& status = *vehicle.status->npcStatus[i];
        if (i != run.door)
            Seat(i).Close(true);
        status.AttackedByID(playerManager->GetPlayerID());
        crew.Leave(i, *vehicle.status, *npcManager, *poolManager, i == run.door || status.isDead);
        if (!std::exchange(isReported, true))
            ReportEjected(status.npcID); // now that somebody can tell whether he is a policeman
    }
    vehicle.status->npcStatus.clear();
}

void GoToCarPlayerActor::ReportEjected(int npcId)
{
    policeManager->PlayerCreateCriminal(Criminal::EjectNPCFromVehicle, npcId, VehicleRoot().Position());
}

void GoToCarPlayerActor::CountTheft()
{
    if (std::ranges::find(stolenVehicles, vehicle.status->vehicleID) != stolenVehicles.end())
        return;
    stolenVehicles.push_back(vehicle.status->vehicleID);
    gameStatisticsManager->SendEvent(GameStatisticsType::TheftVehicle, 1);
}

// What happens meanwhile

bool GoToCarPlayerActor::GetChildrensIds(int id, std::vector<int>& ids) const
{
    ids.clear();
    if (!IsContainsParentId(id))
        return false;
    for (int i = 0; i < crew.SeatCount(); ++i)
        if (crew.At(i))
            ids.push_back(vehicle.status->npcStatus[i]->npcID);
    return !ids.empty();
}

void GoToCarPlayerActor::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    VehicleActor::UpdateStatusEffect(stuff);
    if (const int seat = crew.SeatOf(stuff.targetID); seat >= 0)
        VehicleStatusEffects::UpdateNpc(stuff, *crew.At(seat), *vehicle.status->npcStatus[seat]);
}

void GoToCarPlayerActor::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    VehicleActor::RemoveStatusEffect(stuff);
    if (const int seat = crew.SeatOf(stuff.targetID); seat >= 0)
        VehicleStatusEffects::RemoveNpc(stuff, *crew.At(seat), *vehicle.status->npcStatus[seat]);
}

void GoToCarPlayerActor::Hit(const HitParams& hitParams)
{
    if (!IsContainsParentId(hitParams.ownerId))
        return;
    vehicle.status->TakeDamage(hitParams.damage);
    ShowDamage();
    // A blow as hard as what is left of the car is its end.
    if (vehicle.status->CanBear(hitParams.damage) || vehicle.status->isDead)
        return;
    LeaveDoorway();
    FreePlayer();
    crew.ReturnToPool(*poolManager);
    const std::shared_ptr<VehicleStatus> record = TakeRecord();
    GoOnAs(*ragdollPlayerActor);
    destroyedVehiclesManager->DestroyVehicle(record);
}

void GoToCarPlayerActor::PlayerDie()
{
    LeaveDoorway();
    GiveCarBack();
    GoOnAs(*ragdollPlayerActor);
}
