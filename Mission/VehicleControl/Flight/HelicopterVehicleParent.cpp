#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"

static const ComponentClass<HelicopterVehicleParent> componentClass{"HelicopterVehicleParent"};

void HelicopterVehicleParent::Describe(Fields& fields)
{
    fields("bladesBig", bladesBig)("bladesSmall", bladesSmall)("bladeRotationSpeed", bladeRotationSpeed);
    fields("startEngineSpeed", startEngineSpeed)("standartEngineForce", standartEngineForce);
    fields("floatingForce", floatingForce)("maxLiftForce", maxLiftForce);
    fields("liftForceChangeSpeed", liftForceChangeSpeed)("maxHeightOfFly", maxHeightOfFly);
    fields("forwardMoveCoef", forwardMoveCoef)("turnCoef", turnCoef)("delta", delta);
    fields("deltaForFullTurn", deltaForFullTurn);
    fields("forwardTiltConst", forwardTiltConst)("turnTiltConst", turnTiltConst);
}

void HelicopterVehicleParent::SetupVehicle(Rigidbody* newBody)
{
    VehicleParent::SetupVehicle(newBody);
    engineForce = 0.0f;
    engineOn = false;
    run = {};
}

void HelicopterVehicleParent::UpdateMoveParameters(float speedStat)
{
    forwardSpeedMultiplier = (speedStat + 1.0f) * forwardMoveCoef;
}

void HelicopterVehicleParent::FixedUpdateProcess()
{
    UpdateEngineForce();
    UpdateBlades();
    Rigidbody* body = VehicleBody();
    if (!body)
        return;
    body->SetUsesGravity(!run.isEngineReady);
    if (!CanFly())
        return;
    LiftProcess();
    TurnProcess();
    MoveProcess();
    TiltProcess();
}

void HelicopterVehicleParent::UpdateEngineForce()
{
    if (!engineOn)
    {
        run.isEngineReady = false;
        engineForce = std::max(engineForce - Time::Step(), 0.0f);
    }
    else if (run.isEngineReady)
        engineForce = standartEngineForce + run.liftForce / maxLiftForce * floatingForce;
    else if (engineForce >= standartEngineForce)
        run.isEngineReady = true;
    else
        engineForce += startEngineSpeed * Time::Step();
}

void HelicopterVehicleParent::UpdateBlades()
{
    if (engineForce <= 0.0f)
        return;
    const Quaternion turn = Quaternion::AngleAxis(bladeRotationSpeed * engineForce * Time::Step(), Vector3::Up);
    for (const auto& blades : {BigBlades(), SmallBlades()})
        for (const Ref<SceneObject>& blade : blades)
            blade->SetLocalRotation((blade->LocalRotation() * turn).Normalised());
}

void HelicopterVehicleParent::LiftProcess()
{
    const float stick = inputForMove.yInput;
    if (stick == 0.0f)
        run.liftForce -= run.liftForce * Clamp01(Time::Step() * liftForceChangeSpeed);
    else
    {
        if (Sign(stick) != Sign(run.liftForce))
            run.liftForce = 0.0f;
        run.liftForce =
            std::clamp(run.liftForce + stick * Time::Step() * liftForceChangeSpeed, -maxLiftForce, maxLiftForce);
    }

    Rigidbody& body = *VehicleBody();
    if (run.liftForce > 0.0f && body.Object().Position().y >= maxHeightOfFly)
    {
        run.liftForce = 0.0f;
        if (body.Velocity().y > 0.0f)
            body.AddForce({0.0f, body.Velocity().y * -0.5f, 0.0f}, ForceMode::VelocityChange);
    }
    body.AddForce({0.0f, run.liftForce, 0.0f}, ForceMode::Acceleration);
}

void HelicopterVehicleParent::TurnProcess()
{
    Rigidbody& body = *VehicleBody();
    const SceneObject& object = body.Object();
    // On the map, however the machine leans: else a point above or below it would lie aside.
    const Vector3 way = (inputForMove.camPos - object.Position()).Flat();
    const Vector3 nose = object.Forward().Flat().Normalised();
    const float aside = Dot(way, {nose.z, 0.0f, -nose.x});
    const bool isBehind = Dot(way, nose) < 0.0f;
    if (isBehind && std::abs(aside) < delta)
        return;

    // The more gently the nearer it is, or it would tremble after a point that moves.
    const float ease = isBehind ? std::min(std::abs(aside) / deltaForFullTurn, 1.0f) : 1.0f;
    body.AddLocalTorque({0.0f, -Sign(aside) * ease * turnCoef * body.Mass(), 0.0f});
}

void HelicopterVehicleParent::MoveProcess()
{
    Rigidbody& body = *VehicleBody();
    const Vector3 forward = body.Object().Forward().Flat().Normalised() * inputForMove.zInput;
    const Vector3 right = body.Object().Right().Flat().Normalised() * inputForMove.xInput;
    body.AddForce((forward + right) * (forwardSpeedMultiplier * body.Mass()));
}

// Nothing but looks: it flies as the sticks say, however it leans.
void HelicopterVehicleParent::TiltProcess()
{
    const Vector2 target{inputForMove.xInput * turnTiltConst, inputForMove.zInput * forwardTiltConst};
    run.tilt = Lerp(run.tilt, target, Time::Step());
    SceneObject& object = VehicleBody()->Object();
    object.SetLocalRotation(Quaternion::Euler(run.tilt.y, object.LocalEulerAngles().y, -run.tilt.x));
}
