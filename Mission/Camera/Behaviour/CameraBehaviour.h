#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Mission/Camera/ICameraBehaviour.h"

// What the behaviours of the camera have in common. They are placed below the camera manager.
class CameraBehaviour : public Component, public ICameraBehaviour
{
public:
    const std::string& GetCurrentConfig() const override;
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override;
    void OnDeactivate() override;
    void SetNewTarget(SceneObject*) override {}
    void SetTargetBounds(const Vector3&, const Vector3&) override {}
    BoundsInfo GetTargetBounds() const override { return {}; }
    void SetConfig(std::string_view, bool) override {}
    float GetSpeedMultiplier() const override { return 1.0f; }
    bool IsNeedAimAssist() const override { return false; }
    bool IsModeForPlayer() const override { return true; }
    UpdateLoop GetLoop() const override { return UpdateLoop::LateFrame; }
    void ResetCameraToDefaultPosition() override {}

protected:
    // Places the dummy. True when nothing lies between the pivot and the posture; else obstacleOffset is the way that
    // the camera must come towards the pivot.
    bool HasRoom(const CameraPosture& posture, const Vector3& pivot, float& obstacleOffset) const;

    // Half the width of the picture at a distance of one metre.
    float PictureEdge() const;

    // How quickly the view swings behind somebody who steers by it: 1 for most, 0 while he holds the stick towards the
    // camera, since he would go in a circle.
    float SwingShare() const;

    // Empty while the behaviour is not the current one.
    CameraBehaviourReferences references;

private:
    void OnStickAside(float value) { stick.x = value; }
    void OnStickAhead(float value) { stick.y = value; }

    Vector2 stick; // that moves the player
};
