#include "Mission/VehicleControl/Drivetrain/GasMotor.h"

#include "Engine/Testing/WorldTest.h"
#include "Mission/VehicleControl/Drivetrain/GearboxTransmission.h"
#include "Mission/VehicleControl/Suspension/Suspension.h"

class GasMotorTest : public WorldTest
{
};

TEST_F(GasMotorTest, TheTorqueGoesWhereDesignersLeadIt)
{
    ContentFiles::Define("Motor", R"({"ignition": true, "outputDrives": [-1, 2], "torqueCurve": [[0, 1], [8, 1]]})");
    ContentFiles::Define("Gearbox", R"({"outputDrives": [0], "gears": [{"ratio": 2}]})");
    auto motor = ReadRecord<GasMotor>("Motor");
    auto gearbox = ReadRecord<GearboxTransmission>("Gearbox");
    std::vector<Suspension> suspensions(3);
    gearbox.ResetParameters(motor.MaxRPM(), suspensions);

    DriveInputs inputs;
    inputs.accel = 1.0f;
    motor.FixedUpdateProcess(inputs, {}, gearbox.Input(), suspensions);
    gearbox.FixedUpdateProcess(inputs, {}, suspensions);
    EXPECT_FLOAT_EQ(suspensions[0].drive.torque, 0.25f) << "through the gearbox";
    EXPECT_EQ(suspensions[1].drive.torque, 0.0f);
    EXPECT_FLOAT_EQ(suspensions[2].drive.torque, 0.125f) << "straight from the engine";
}
