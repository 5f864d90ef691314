#include "Mission/VehicleControl/Pedals/PedalsRotate.h"

void PedalsRotate::Describe(Fields& fields)
{
    fields("crank", crank)("pedals", pedals)("rotateFactor", rotateFactor);
}

void PedalsRotate::FixedUpdateProcess(float pedalling, float driveRPM)
{
    if (!crank || pedalling == 0.0f)
        return;
    degrees = Repeat(degrees + rotateFactor * driveRPM, 360.0f);
    const Quaternion turn = Quaternion::AngleAxis(degrees, Vector3::Right);
    crank->SetLocalRotation(turn);
    for (const Ref<SceneObject>& pedal : pedals)
        pedal->SetLocalRotation(turn.Inverse());
}
