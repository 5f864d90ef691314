#pragma once

#include "Engine/Objects/Routine.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/Actor/PlayerActor.h"
#include "Mission/Actor/SelfiePlayerActor/ISelfieStickPlayerActor.h"

class AnimatorController;
class ICameraManager;
class ICommonGameUIController;
class ISelfieStickUIController;

// The player stands before the camera, turns round and takes photos.
class SelfieStickPlayerActor final : public PlayerActor, public ISelfieStickPlayerActor, public ITimeScaleChanger
{
public:
    void Describe(Fields& fields) override;

    void Play() override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    Vector3 GetPlayerVelocity() const override { return {}; }
    bool IsOnGround() const override { return true; }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3&) override {}
    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;

private:
    void OnStop() override;
    void OnSelfieStickInput(float value);
    void OnDoSelfieInput(float value);
    void OnHorizontalInput(float value);

    Routine TakePhoto();
    void Turn();
    void HoldOnGround();

    Inject<ISelfieStickUIController> selfieStickUIController;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ICameraManager> cameraManager;
    Inject<ITimeScaleManager> timeScaleManager;

    // Set by designers
    AnimatorController* animatorController = nullptr;
    float rotateSpeed = 0.0f;           // degrees a second at full stick
    float activateDelay = 0.25f;        // seconds until the camera turns round
    float rotateSmoothFadeSpeed = 5.0f; // a second

    struct Run
    {
        float horizontalInput = 0.0f;
        float rotateAngle = 0.0f;   // the share of the full speed
        float activateTimer = 0.0f; // seconds left
        bool activated = false;
        float screenTimer = 0.0f; // seconds of real time left
        bool screening = false;   // a photo is being taken
    };
    Run run;
};
