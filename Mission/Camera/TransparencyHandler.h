#pragma once

#include "Engine/Maths/Curve.h"
#include "Engine/Objects/Ref.h"

#include <vector>

class Material;

struct TransparencyProcessInfo
{
    float fadeDistance = 0.0f;                               // metres; 0 fades nothing
    Curve fadeCurve = Curve::Linear(0.0f, 1.0f, 1.0f, 0.0f); // alpha, over the part of the distance that is missing

    void Describe(auto& fields) { fields("fadeDistance", fadeDistance)("fadeCurve", fadeCurve); }
};

// Fades the followed body when the camera comes too close to it.
class TransparencyHandler
{
public:
    TransparencyHandler() = default;
    ~TransparencyHandler() { ClearMaterials(); }
    TransparencyHandler(const TransparencyHandler&) = delete;
    TransparencyHandler& operator=(const TransparencyHandler&) = delete;

    void Init(const TransparencyProcessInfo& newInfo) { info = newInfo; }

    // Only those with a colour.
    void SetMaterials(const std::vector<Material*>& materials);

    // They are shown whole again.
    void ClearMaterials();

    // From the camera to the body.
    void Process(float distance);
    void SetAlpha(float value);

private:
    TransparencyProcessInfo info;
    std::vector<Ref<Material>> cachedMaterials;
};
