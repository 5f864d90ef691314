#pragma once

#include "Engine/Maths/Quaternion.h"

// What the driver does.
struct DriveInputs
{
    float accel = 0.0f;  // -1..1
    float brake = 0.0f;  // -1..1; throttle while the car reverses
    float steer = 0.0f;  // -1..1, to the right
    float ebrake = 0.0f; // 0..1
    float pitch = 0.0f;  // -1..1, the rider leans forwards
    float roll = 0.0f;   // -1..1, the rider leans sideways

    // How well the tyres hold while they pull, against usual: better with a driver who doesn't let them spin.
    float traction = 1.0f;

    // How far the player pushes the stick of a bicycle; of no other vehicle.
    float pedals = 0.0f;
};

// How a vehicle moves, worked out at the start of each physics step.
struct DriveMotion
{
    // In the vehicle's own axes, relative to what it stands on: metres and radians a second.
    Vector3 localVelocity;
    Vector3 localAngularVel;

    // The vehicle's axes in the world, and how far each points up: -1..1.
    Vector3 forwardDir;
    Vector3 rightDir;
    Vector3 upDir;
    float forwardDot = 0.0f;
    float rightDot = 0.0f;
    float upDot = 1.0f;

    float velMag = 0.0f; // metres a second
    float sqrVelMag = 0.0f;
    bool reversing = false; // driven backwards

    int groundedWheels = 0;
    Vector3 wheelNormalAverage;    // of the ground, kept while no wheel touches it
    Vector3 wheelContactsVelocity; // of what the wheels stand on

    Vector3 position;
    Quaternion rotation;

    // Turns (left, forwards, up), seen from the ground under the wheels, to the world.
    Quaternion norm;
};
