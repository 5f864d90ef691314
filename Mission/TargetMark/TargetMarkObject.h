#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/GlidingPoint.h"

// A marker on the screen.
class TargetMarkObject : public Component
{
public:
    Vector3 target; // the place in the world that it marks
    GlidingPoint shownTarget;

    // In metres.
    virtual void SetDistanceText(int distance);

    void Describe(Fields& fields) override { fields("distanceText", distanceText); }

protected:
    Ref<Text> distanceText; // may be none
};

// A marker that is seen from near only.
class TargetMarkAdvancedObject final : public TargetMarkObject
{
public:
    void SetDistanceText(int distance) override;
    void SetImageColor(const Colour& newColor) { markImage->SetColour(newColor); }

    void Describe(Fields& fields) override;

private:
    void ActivateDeactivateMark(bool turnMarkOn);

    // Set by designers
    int maximumDistance = 35; // metres
    Ref<SpriteImage> markImage;
    Ref<SpriteImage> distancePlate; // below the distance; may be none

    bool isMarkActive = true;
};
