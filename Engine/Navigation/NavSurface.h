#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Navigation/NavMesh.h"
#include "Engine/Navigation/NavTiles.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/Layers.h"

// Makes the ground of its scene known to those who look for ways: all standing colliders, whether shown or not, without
// those of a NavObstacle. One surface serves one kind of body, such as people or cars. What was once worked out is kept
// on disk.
class NavSurface final : public Component
{
public:
    ~NavSurface() override;

    NavArea Area() const { return area; }

    // Made when it is needed first, at the latest as the scene starts.
    NavTiles& Tiles();

    static const std::vector<NavSurface*>& All() { return all; }

    void Describe(Fields& fields) override;
    void Created() override;
    void Started() override;

private:
    NavArea area = NavArea::Walk;
    NavBody body;
    LayerMask layers = Layers::All; // whatever else is passed through
    Vector2 size{600.0f, 600.0f};   // m along x and z, around the object
    LayerMask ground = Layers::All; // where one may go; everything else in `layers` is in the way

    std::unique_ptr<NavTiles> tiles;
    static inline std::vector<NavSurface*> all;
};
