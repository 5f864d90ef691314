#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Maths/Curve.h"

class Fields;
class ICommonGameView;

// Air that rushes past a player who flies or falls.
class AirEffect final
{
public:
    struct Settings
    {
        Curve alphaBySpeed = Curve::Linear(10.0f, 0.0f, 20.0f, 1.0f);           // by m/s
        Curve animationDelayBySpeed = Curve::Linear(10.0f, 0.4f, 20.0f, 0.05f); // between its pictures, in seconds

        void Describe(Fields& fields);
    };

    AirEffect();

    // He still does, at so many metres a second.
    void Refresh(float playerVelocity);

    // Once a frame.
    void Show(bool isViewOpened);

    Settings settings;

private:
    Inject<ICommonGameView> view;
    double lastUpdateTime = -1.0; // game time
    float velocity = 0.0f;
};
