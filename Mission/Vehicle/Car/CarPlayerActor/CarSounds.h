#pragma once

class CarInfo;
class CarVehicleParent;
class ISoundManager;
class SceneObject;

// The engine and the tyres of the car that the player drives.
class CarSounds
{
public:
    // Once a frame.
    void Process(ISoundManager& soundManager, const CarInfo& info, CarVehicleParent& drive, SceneObject& car);
    void Stop(ISoundManager& soundManager);

private:
    void ProcessEngine(ISoundManager& soundManager, const CarInfo& info, CarVehicleParent& drive, SceneObject& car);
    void ProcessScreech(ISoundManager& soundManager, const CarInfo& info, float amount, SceneObject& car);

    // -1 for none
    int engineSoundID = -1;
    int screechSoundID = -1;
    int gear = -1;

    float enginePitch = 1.0f;
    float engineVolume = 1.0f;
    float screechPitch = 0.0f;
    float screechVolume = 0.0f;
};
