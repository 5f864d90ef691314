#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/CubeTexture.h"
#include "Shaders/ShaderVisualContext.h"

// Brings what the shaders of all locations share, unless an earlier location has, and what this one's shiny things
// mirror.
class LocationLook final : public Component
{
public:
    void Describe(Fields& fields) override { fields("shared", shared)("surroundings", surroundings); }

    void SwitchedOn() override
    {
        if (!ShaderVisualContext::Instance() && shared)
            SceneObject::Copy(*shared);
        if (const ShaderVisualContext* context = ShaderVisualContext::Instance())
            context->SetCube(surroundings);
    }

    void SwitchedOff() override
    {
        if (const ShaderVisualContext* context = ShaderVisualContext::Instance())
            context->SetCube(nullptr);
    }

private:
    // Set by designers
    Ref<SceneObject> shared;
    CubeTexture* surroundings = nullptr; // none for the usual ones
};
static const ComponentClass<LocationLook> componentClass{"LocationLook"};
