#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Interface/LayoutRect.h"

#include <vector>

class ICameraManager;

// Holds the markers on the screen, and puts them over their targets once the camera has moved. They make way for
// controls and for one another: those that stick to its edge along it, and those in view a little upwards.
class EdgeMarks final : public Component, public IBean
{
public:
    EdgeMarks();

    void LateFrame() override;
    void Describe(Fields& fields) override;

private:
    struct Area
    {
        Vector2 low;
        Vector2 high;
    };

    void TakeControls();
    Vector2 FindPlace(Vector2 wanted, Vector2 screen) const;
    Vector2 FindPlaceInView(Vector2 wanted, Vector2 screen) const;
    bool IsFree(Vector2 place) const;

    Inject<ICameraManager> cameraManager;

    // Set by designers
    std::vector<Ref<LayoutRect>> controls; // they count while they are seen
    Vector2 markLow;                       // the lower left corner of a marker, seen from its middle
    Vector2 markHigh;

    std::vector<Area> taken; // where no other marker may stand, in pixels
    float scale = 1.0f;      // pixels a unit
    float offset = 0.0f;     // pixels from the edge of the screen to the middle of a marker that just fits
};
