#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Maths/Colour.h"

#include <vector>

class Material;
class Renderer;

// Lets the player be seen through slight things that the camera passes, such as trunks and washing lines, and through
// giants.
class ObstacleFader
{
public:
    // Once a frame.
    void Process(const Vector3& eye, const Vector3& head);

    // At once, also while the game stands still.
    void MakeAllWhole();

    void Describe(Fields& fields);

private:
    struct Faded
    {
        Ref<Renderer> renderer;
        std::vector<Material*> ownMaterials;
        Colour ownColour;
        float alpha = 1.0f;
        bool isInTheWay = true;
    };

    void Look(const Vector3& eye, const Vector3& head);
    void Notice(Renderer& renderer);
    void Show(Faded& thing) const;
    void MakeWhole(const Faded& thing) const;

    // Set by designers
    LayerMask layers;
    float halfWidth = 0.3f; // metres, of the view that must be free
    float alpha = 0.25f;
    Material* fading = nullptr; // takes the place of the usual one

    std::vector<Faded> things;
    float toNextLook = 0.0f; // seconds
};
