#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"

// The lamp below a helicopter. Its beam is seen, and a spot of light where it meets something.
class SearchLight final : public Component
{
public:
    // Turns to a point in the world a little further.
    void Follow(const Vector3& point, float deltaTime);
    void SwitchOff();

    // Whether the beam falls near this point.
    bool IsOn(const Vector3& point) const;

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SceneObject> beam;  // along z, a metre long and wide
    Ref<SceneObject> spot;  // a panel that is seen from -z
    LayerMask solid;        // where the light ends
    float turnRate = 40.0f; // degrees a second
    float reach = 120.0f;   // metres
    float width = 7.0f;     // degrees
};
