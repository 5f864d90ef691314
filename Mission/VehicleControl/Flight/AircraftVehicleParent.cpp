#include "Mission/VehicleControl/Flight/AircraftVehicleParent.h"

#include "Engine/Time/Time.h"
#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

static const ComponentClass<AircraftVehicleParent> componentClass{"AircraftVehicleParent"};

static constexpr float TurnAngle = 30.0f; // degrees: it leans and points no further up or down

void AircraftVehicleParent::Describe(Fields& fields)
{
    CarVehicleParent::Describe(fields);
    fields("blades", blades)("bladeRotationSpeed", bladeRotationSpeed)("leftAilerons", leftAilerons);
    fields("rightAilerons", rightAilerons)("takeoffSpeed", takeoffSpeed)("turbulenceCurve", turbulenceCurve);
    fields("groundCheckPos", groundCheckPos)("groundCheckDistance", groundCheckDistance);
}

void AircraftVehicleParent::SetupVehicle(Rigidbody* newBody)
{
    CarVehicleParent::SetupVehicle(newBody);
    engineForce = 0.0f;
    inputForMove = {};
    xVel = zVel = wayBack = 0.0f;
    isOnGround = isFlying = false;
}

void AircraftVehicleParent::SetInput(float x, float y, float z)
{
    inputForMove = {x, y, z};
    SetSteer(x);
    SetAccel(y, false);
}

void AircraftVehicleParent::FixedUpdateProcess()
{
    const Rigidbody* body = VehicleBody();
    if (!body)
        return;
    const SceneObject& object = body->Object();
    engineForce = object.ToLocalDirection(body->Velocity()).z;
    TurnBlades();
    TurnAilerons();

    RaycastHit hit;
    isOnGround = Physics::Raycast(object.Position() + groundCheckPos, -Vector3::Up, groundCheckDistance, hit,
                                  VehicleGlobalControlManager::WheelCastMask(), Triggers::Ignored);
    const bool wasFlying = std::exchange(isFlying, MustFly());
    if (!isFlying)
    {
        if (wasFlying)
            LowerWheels();
        if (wasFlying && isOnGround) // else a nose or a tail that it has bored into the ground holds it there for good
            VehicleBody()->Object().SetRotation(Quaternion::Euler(0.0f, eulerAngles.y, 0.0f));
        CarVehicleParent::FixedUpdateProcess();
        eulerAngles = CutRotation(object.EulerAngles());
        return;
    }
    RetractWheels();
    Move();
    Turn();
}

// What holds it back counts, therefore the way that it came. Whoever puts it elsewhere doesn't make it fast.
bool AircraftVehicleParent::MustFly()
{
    const Rigidbody& body = *VehicleBody();
    const Vector3 position = body.Object().Position();
    const float covered = Distance(std::exchange(oldPos, position), position) / Time::Step();
    const float speed = engineForce > 0.0f ? std::min(covered, body.Velocity().Length()) : 0.0f;
    return speed >= takeoffSpeed || (speed >= takeoffSpeed * 0.5f && !isOnGround);
}

void AircraftVehicleParent::TurnBlades()
{
    constexpr float slowest = 5.0f; // degrees a step
    bladeRotation = Repeat(bladeRotation + std::max(bladeRotationSpeed * engineForce * Time::Step(), slowest), 360.0f);
    for (const Ref<SceneObject>& blade : blades)
        blade->SetLocalRotation(Quaternion::Euler(0.0f, 0.0f, bladeRotation));
}

void AircraftVehicleParent::TurnAilerons()
{
    constexpr float part = 0.25f;
    const auto turn = [](const std::vector<Ref<SceneObject>>& ailerons, float angle)
    {
        for (const Ref<SceneObject>& aileron : ailerons)
        {
            const Vector3 angles = aileron->LocalEulerAngles();
            aileron->SetLocalRotation(Quaternion::Euler(angle, angles.y, angles.z));
        }
    };
    turn(leftAilerons, (-eulerAngles.z - eulerAngles.x) * part);
    turn(rightAilerons, (eulerAngles.z - eulerAngles.x) * part);
}

void AircraftVehicleParent::RetractWheels()
{
    for (Suspension& suspension : suspensions)
    {
        suspension.UpdateProcessFake(*this, Lerp(suspension.targetCompression, isOnGround ? 1.0f : 0.0f, Time::Step()));
        suspension.wheel.UpdateProcessFake(suspension, 0.0f, Time::Step());
    }
}

// They have forgotten where they last touched the ground, which is far away by now.
void AircraftVehicleParent::LowerWheels()
{
    for (Suspension& suspension : suspensions)
        suspension.wheel.ResetParameters(suspension);
}

void AircraftVehicleParent::Move()
{
    constexpr float gainOfDive = 2.5f; // metres a second

    const float throttle = isOnGround ? inputForMove.yInput : Clamp01(inputForMove.yInput);
    const float target = (throttle + 1.0f) * 0.5f * forwardSpeed + eulerAngles.x / TurnAngle * gainOfDive;
    engineForce = Lerp(engineForce, target, Time::Step());
    VehicleBody()->SetVelocity(VehicleBody()->Object().Forward() * engineForce);
}

// Where the land ends in the air nothing is to be seen, so it doesn't crash there, but turns back by itself: to the
// side to which one steers, or else has more room, until it looks away from there.
float AircraftVehicleParent::RollStick()
{
    constexpr float timeToTurn = 6.0f; // seconds
    constexpr float ahead = 40.0f;     // degrees to both sides of the nose
    constexpr float beside = 80.0f;    // degrees out of the bend
    constexpr float steering = 0.3f;   // of the stick
    static const LayerMask ends = Layers::Mask({"Ends"});

    const float farthest = engineForce * timeToTurn;
    const auto room = [this, farthest](float angle)
    {
        const Vector3 way = Quaternion::Euler(0.0f, eulerAngles.y + angle, 0.0f) * Vector3::Forward;
        RaycastHit end;
        return Physics::Raycast(VehicleBody()->Object().Position(), way, farthest, end, ends) ? end.distance : farthest;
    };
    const float left = room(-ahead);
    const float right = room(ahead);
    const bool looksAway = wayBack == 0.0f || room(-wayBack * beside) == farthest;
    if (std::min(left, right) == farthest && looksAway)
        wayBack = 0.0f;
    else if (wayBack == 0.0f)
        wayBack = Sign(std::abs(inputForMove.xInput) > steering ? inputForMove.xInput : right - left);
    return wayBack == 0.0f ? inputForMove.xInput : wayBack;
}

// Turns an angle by a stick, the slower the nearer it is to its limit.
static float Steered(float angle, float stick)
{
    const float ease = stick * angle > 0.0f ? 1.0f - std::abs(angle) / TurnAngle : 1.0f;
    return std::clamp(angle + stick * TurnAngle * Time::Step() * ease, -TurnAngle, TurnAngle);
}

void AircraftVehicleParent::Turn()
{
    constexpr float maxHeight = 365.0f;
    constexpr float levelPitchTime = 1.0f; // seconds
    constexpr float levelRollTime = 0.5f;
    constexpr float headingByRoll = 0.03f; // degrees a step for each degree
    constexpr float stability = 10.0f;     // a second
    constexpr float freeStick = 0.01f;

    SceneObject& object = VehicleBody()->Object();
    const bool isTooHigh = object.Position().y > maxHeight && inputForMove.zInput < 0.0f;
    if (std::abs(inputForMove.zInput) < freeStick || isTooHigh)
        eulerAngles.x = SmoothDampAngle(eulerAngles.x, 0.0f, xVel, levelPitchTime, Time::Step());
    else
        eulerAngles.x = Steered(eulerAngles.x, inputForMove.zInput);

    const float rollStick = RollStick();
    if (std::abs(rollStick) < freeStick)
        eulerAngles.z = SmoothDampAngle(eulerAngles.z, 0.0f, zVel, levelRollTime, Time::Step());
    else
        eulerAngles.z = Steered(eulerAngles.z, -rollStick);
    eulerAngles.y -= eulerAngles.z * headingByRoll;

    const float period = turbulenceCurve.LastTime();
    const float now = period > 0.0f ? static_cast<float>(std::fmod(Time::Now(), period)) : 0.0f;
    const float roll = eulerAngles.z + turbulenceCurve.Evaluate(now);
    object.SetRotation(
        Slerp(object.Rotation(), Quaternion::Euler(eulerAngles.x, eulerAngles.y, roll), Time::Step() * stability));
}
