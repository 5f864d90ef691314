#pragma once

// What one part of the drive gives the next: the engine the gearbox, this the suspensions, these their wheels.
struct DriveForce
{
    float rpm = 0.0f;         // to be reached
    float torque = 0.0f;      // 0..1 for a usual engine, more behind a low gear
    float feedbackRPM = 0.0f; // how fast the next part really turns

    void SetDrive(const DriveForce& from, float torqueFactor = 1.0f)
    {
        rpm = from.rpm;
        torque = from.torque * torqueFactor;
    }
};
