#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Input/IInputManager.h"
#include "Common/ModelPreview/IModelPreviewManager.h"
#include "Common/ModelPreview/ModelPreviewInfo.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/UICamera/IUICameraManager.h"

class BoxCollider;

// Turns a model with the finger, lets it swing out, brings it back and lets it sway.
class BaseModelPreview : public Component, public virtual IModelPreviewManager, public IPostResolved
{
public:
    void PostResolved() override;
    void StopShow() override;
    void TriggerModelAction() override;
    SceneObject* GetTargetModel() const override { return targetModel.Get(); }

    void Frame() override;
    void Describe(Fields& fields) override;

protected:
    virtual void InitContainer();
    void InitTargetModel(const SceneObject& model);

    Inject<IPoolManager> poolManager;
    Inject<IUICameraManager> uiCameraManager;

    ModelPreviewInfo* modelPreviewInfo = nullptr; // set by designers, as the next
    Ref<SceneObject> containerTemplate;           // its only child turns sideways, and that one's upwards
    Ref<SceneObject> container;
    Ref<LayoutRect> targetRectTransform;
    BoxCollider* targetBoxCollider = nullptr; // of the model that is shown

private:
    // One way to turn.
    struct Axis
    {
        float input = 0.0f;     // what the finger does now
        float lastInput = 0.0f; // what it did when it last moved
        double changeTime = -INFINITY;
        Ref<SceneObject> pivot;
        Quaternion lastRotation; // when turning last happened
        Quaternion idleRotation;

        // True when the finger turns the model.
        bool Tell(float value, float filter);

        // Degrees in this frame.
        float Turned(const Curve& speed, bool isHeld) const;
    };

    void SetHorizontalInput(float value);
    void SetVerticalInput(float value);
    void SetTouchPadPressedInput(float value) { touchPadPressed = value > 0.0f; }
    void Turn();
    void Return();
    void Sway();

    Inject<IInputManager> inputManager;

    Ref<SceneObject> targetModel;
    Axis horizontal;
    Axis vertical;
    bool touchPadPressed = false;
    float sinceInput = INFINITY; // seconds
    float resetTimer = INFINITY; // seconds on the way back to rest
    double lastIdleTime = -INFINITY;
};
