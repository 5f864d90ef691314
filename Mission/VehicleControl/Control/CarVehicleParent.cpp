#include "Mission/VehicleControl/Control/CarVehicleParent.h"

#include "Engine/Time/Time.h"
#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

static const ComponentClass<CarVehicleParent> componentClass{"CarVehicleParent"};

void CarVehicleParent::Describe(Fields& fields)
{
    fields("assist", assist)("steering", steering)("engine", engine)("gearbox", gearbox)("suspensions", suspensions);
    fields("balance", balance)("pedals", pedals)("tracks", tracks)("centerOfMassOffset", centerOfMassOffset);
    fields("assistForceMode", assistForceMode)("wheelForceMode", wheelForceMode);
    fields("suspensionForceMode", suspensionForceMode)("balanceForceMode", balanceForceMode);
}

void CarVehicleParent::SetupVehicle(Rigidbody* newBody)
{
    VehicleParent::SetupVehicle(newBody);
    inputs.accel = inputs.brake = inputs.steer = inputs.ebrake = 0.0f; // riders keep leaning
    inputs.traction = 1.0f;
    motion = {};

    assist.ResetParameters(*this);
    steering.ResetParameters(suspensions);
    engine.ResetParameters();
    gearbox.ResetParameters(engine.MaxRPM(), suspensions);
    for (Suspension& suspension : suspensions)
        suspension.ResetParameters(*this);
    for (Suspension& suspension : suspensions)
        suspension.wheel.ResetParameters(suspension);
    UpdateCentreOfMass();
}

void CarVehicleParent::SetAccel(float value, bool parking)
{
    constexpr float blindArea = 0.01f;
    constexpr float parkingSpeed = 5.0f; // metres a second

    value = std::clamp(value, -1.0f, 1.0f);
    const bool brakes = value < -blindArea;
    inputs.accel = brakes ? 0.0f : value;
    inputs.brake = brakes ? 1.0f : 0.0f;

    const bool rollsOut = std::abs(value) < blindArea && motion.velMag < parkingSpeed;
    if (rollsOut || parking)
        inputs.accel = inputs.brake = 0.0f;
    SetEbrake(rollsOut || parking ? 1.0f : 0.0f);
}

void CarVehicleParent::SetEbrake(float value)
{
    const bool stands = motion.velMag < 1.0f && NearlyEqual(inputs.accel, 0.0f) && NearlyEqual(inputs.brake, 0.0f);
    inputs.ebrake = stands && (value > 0.0f || inputs.ebrake > 0.0f) ? 1.0f : Clamp01(value);
}

void CarVehicleParent::FixedUpdateProcess()
{
    UpdateMotion();
    assist.FixedUpdateProcess(*this);
    steering.FixedUpdateProcess(inputs, motion, suspensions);
    engine.FixedUpdateProcess(inputs, motion, gearbox.Input(), suspensions);
    gearbox.FixedUpdateProcess(inputs, motion, suspensions);
    pedals.FixedUpdateProcess(inputs.pedals, gearbox.Input().feedbackRPM);
    for (Suspension& suspension : suspensions)
        suspension.FixedUpdateProcess(*this);
    FindGround();
    for (Suspension& suspension : suspensions)
        suspension.wheel.FixedUpdateProcess(*this, suspension);
    balance.FixedUpdateProcess(*this);
    tracks.ProcessUpdate(suspensions);
}

void CarVehicleParent::UpdateProcessFake(float velMag, float steeringInput, float compression, float delta)
{
    steering.UpdateProcessFake(velMag, steeringInput, delta, suspensions);
    for (Suspension& suspension : suspensions)
        suspension.UpdateProcessFake(*this, compression);
    for (Suspension& suspension : suspensions)
        suspension.wheel.UpdateProcessFake(suspension, velMag, delta);
    tracks.ProcessUpdate(suspensions);
}

void CarVehicleParent::UpdateMotion()
{
    UpdateCentreOfMass();
    CountGroundedWheels();

    const Rigidbody& body = *VehicleBody();
    motion.position = Object().Position();
    motion.rotation = Object().Rotation();
    motion.forwardDir = motion.rotation.Forward();
    motion.rightDir = motion.rotation.Right();
    motion.upDir = motion.rotation.Up();
    motion.forwardDot = motion.forwardDir.y;
    motion.rightDot = motion.rightDir.y;
    motion.upDot = motion.upDir.y;

    const Quaternion toLocal = motion.rotation.Inverse();
    motion.localVelocity = toLocal * (body.Velocity() - motion.wheelContactsVelocity);
    motion.localAngularVel = toLocal * body.AngularVelocity();
    motion.sqrVelMag = body.Velocity().SquaredLength();
    motion.velMag = std::sqrt(motion.sqrVelMag);
    motion.norm = Quaternion::LookRotation(motion.groundedWheels > 0 ? motion.wheelNormalAverage : motion.upDir,
                                           motion.forwardDir);

    if (inputs.brake > 0.0f && motion.localVelocity.z < 1.0f)
        motion.reversing = true;
    else if (motion.localVelocity.z >= 0.0f)
        motion.reversing = false;
}

// Averages in pairs: later wheels weigh more, which nobody feels.
void CarVehicleParent::CountGroundedWheels()
{
    motion.groundedWheels = 0;
    motion.wheelContactsVelocity = Vector3::Zero;
    for (const Suspension& suspension : suspensions)
    {
        const Wheel& wheel = suspension.wheel;
        if (!wheel.Contact().grounded)
            continue;
        ++motion.groundedWheels;
        if (&suspension == &suspensions.front())
        {
            motion.wheelContactsVelocity = wheel.ContactVelocity();
            motion.wheelNormalAverage = wheel.Contact().normal;
            continue;
        }
        motion.wheelContactsVelocity = (motion.wheelContactsVelocity + wheel.ContactVelocity()) * 0.5f;
        motion.wheelNormalAverage = (motion.wheelNormalAverage + wheel.Contact().normal).Normalised();
    }
}

void CarVehicleParent::FindGround()
{
    Bounds reach{motion.position, {}};
    for (const Suspension& suspension : suspensions)
    {
        const Vector3& mount = suspension.MountPosition();
        const float length = suspension.wheel.ActualRadius() + suspension.suspensionDistance;
        reach.Include(motion.position + motion.rotation * mount);
        reach.Include(motion.position + motion.rotation * (mount + suspension.SpringDirection() * length));
    }
    ground.Find(reach, VehicleGlobalControlManager::WheelCastMask(), Triggers::Ignored);
}

// The body forgets it when its colliders change.
void CarVehicleParent::UpdateCentreOfMass()
{
    Rigidbody* body = VehicleBody();
    if (!body || body->CentreOfMass() == lastCenterOfMass)
        return;
    body->SetCentreOfMass(centerOfMassOffset);
    lastCenterOfMass = body->CentreOfMass();
}

float CarVehicleParent::GetTargetEnginePitch()
{
    return engine.GetTargetPitch(gearbox, motion.groundedWheels > 0, Time::Delta());
}

float CarVehicleParent::GetWheelScreechAmount() const
{
    float result = 0.0f;
    for (const Suspension& suspension : suspensions)
    {
        const float sideways = std::abs(suspension.wheel.SidewaysSlip());
        const float forward = std::abs(suspension.wheel.ForwardSlip()) - SlipThreshold;
        const float slip = Clamp01(std::max(sideways, forward));
        result = std::max(result, slip * slip);
    }
    return result;
}
