#pragma once

#include "Engine/Data/Assets.h"

// How a model in a menu answers to fingers.
class ModelPreviewInfo final : public Asset
{
public:
    void Describe(Fields& fields) override;

    // A model of the reference size in a rectangle of the reference size stands at the distance that the multiplier
    // gives.
    float ReferenceHeihgt = 500.0f;       // canvas units
    float ReferenceWidth = 500.0f;        // canvas units
    float ReferenceColliderHeihgt = 2.0f; // metres
    float ReferenceColliderWidth = 2.0f;  // metres
    float ReferenceMultipler = 6.0f;
    float CanvasPlaneDistance = 100.0f;

    // Smaller inputs don't count.
    float VerticalInputFilter = 0.2f;
    float HorizontalInputFilter = 0.2f;

    float IdleAngle = 10.0f; // degrees that it sways to each side
    std::string ActionAnimationStateName = "Action";

    // Over seconds since the finger moved: degrees for an input of 1.
    Curve HorizontalSpeedCurve;
    Curve VerticalSpeedCurve;

    Curve ResetSpeedCurve; // back to rest, 0..1
    Curve IdleSpeedCurve;  // from rest to where it sways, 0..1
};
