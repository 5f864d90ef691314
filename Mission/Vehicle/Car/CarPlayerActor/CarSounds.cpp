#include "Mission/Vehicle/Car/CarPlayerActor/CarSounds.h"

#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

constexpr float ChangeSpeed = 20.0f; // a second

static void Approach(float& value, float target, float speed)
{
    value = Lerp(value, target, speed * Time::Delta());
}

void CarSounds::Process(ISoundManager& soundManager, const CarInfo& info, CarVehicleParent& drive, SceneObject& car)
{
    ProcessEngine(soundManager, info, drive, car);
    ProcessScreech(soundManager, info, drive.GetWheelScreechAmount(), car);
}

void CarSounds::ProcessEngine(ISoundManager& soundManager, const CarInfo& info, CarVehicleParent& drive,
                              SceneObject& car)
{
    if (info.gearSoundSettings.empty())
        return;
    const int lastGear = static_cast<int>(info.gearSoundSettings.size()) - 1;
    const int newGear = std::clamp(drive.GetCurrentGear(), 0, lastGear);
    const GearEngineSoundSettings& settings = info.gearSoundSettings[newGear];
    if (newGear != gear)
    {
        // One sound may serve several gears.
        if (gear == -1 || info.gearSoundSettings[gear].sound != settings.sound)
        {
            soundManager.Stop(engineSoundID);
            engineSoundID = soundManager.Play(settings.sound, car, 1.0f);
        }
        gear = newGear;
    }
    const float speed = Clamp01(settings.pitchCurve.Evaluate(drive.GetTargetEnginePitch()));
    const float pitch = LerpUnclamped(settings.pitchMin, settings.pitchMax, speed);
    Approach(enginePitch, pitch, settings.pitchChangeSpeed);
    Approach(engineVolume, 0.7f * pitch + 0.3f, ChangeSpeed);
    soundManager.SetPitch(engineSoundID, enginePitch);
    soundManager.SetVolume(engineSoundID, engineVolume);
}

void CarSounds::ProcessScreech(ISoundManager& soundManager, const CarInfo& info, float amount, SceneObject& car)
{
    if (amount <= 0.0f)
    {
        soundManager.Stop(std::exchange(screechSoundID, -1));
        return;
    }
    if (screechSoundID == -1)
        screechSoundID = soundManager.Play(info.brakeSound, car, 1.0f);
    Approach(screechVolume, 0.8f * amount, ChangeSpeed);
    Approach(screechPitch, 0.5f * amount + 0.5f, ChangeSpeed);
    soundManager.SetVolume(screechSoundID, screechVolume);
    soundManager.SetPitch(screechSoundID, screechPitch);
}

void CarSounds::Stop(ISoundManager& soundManager)
{
    soundManager.Stop(engineSoundID);
    soundManager.Stop(screechSoundID);
    *this = {};
}
