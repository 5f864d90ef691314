#include "Engine/Maths/Colour.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/Renderer.h"

#include <algorithm>

// Hides a figure that the camera would look into, when a wall pushes it close.
class FadesBeforeCamera final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("hiddenDistance", hiddenDistance)("seenDistance", seenDistance)("height", height);
    }

    void SwitchedOn() override { alpha = -1.0f; }

    void LateFrame() override
    {
        const Camera* camera = Camera::Main();
        if (!camera)
            return;
        Vector3 nearest = Object().Position();
        const Vector3 eye = camera->Object().Position();
        nearest.y += std::clamp(eye.y - nearest.y, 0.0f, height);
        const float wanted = InverseLerp(hiddenDistance, seenDistance, Distance(eye, nearest));
        // Clothes may have been changed since the last frame.
        if (wanted != alpha || wanted < 1.0f)
            Show(wanted);
    }

private:
    void Show(float newAlpha)
    {
        static const int colourId = ShaderValues::IdOf("_Color");
        alpha = newAlpha;
        Object().Visit(
            [this](const SceneObject& object)
            {
                Renderer* renderer = object.Get<Renderer>();
                if (!renderer)
                    return true;
                ShaderValues& values = renderer->Values();
                Colour colour = values.Has(colourId) ? values.GetColour(colourId) : Colour{1.0f, 1.0f, 1.0f, 1.0f};
                colour.a = alpha;
                values.SetColour(colourId, colour);
                return true;
            });
    }

    // Set by designers, in metres; the first two from the line between feet and head. A backpack is nearer.
    float hiddenDistance = 0.5f;
    float seenDistance = 1.0f;
    float height = 1.6f;

    float alpha = -1.0f; // unknown at first, since the model may have been hidden when it was last in use
};
static const ComponentClass<FadesBeforeCamera> componentClass{"FadesBeforeCamera"};
