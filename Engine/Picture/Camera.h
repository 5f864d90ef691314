#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/Layers.h"

#include <vector>

class RenderTexture;

// Where the world is seen from. All that are active draw, in their order, onto the screen or into a texture of their
// own. Conversions work on inactive ones, too, and without a window.
//
// Viewport points run from (0, 0) at the lower left to (1, 1); screen points are pixels from the lower left; z of both
// is the distance before the camera in metres, negative behind it, where x and y are mirrored.
class Camera final : public Component
{
public:
    // What it puts behind its own picture.
    NAMED_MEMBER_ENUM(Background, Sky = 0, Colour = 1, Picture = 2, Nothing = 3)

    // The active camera whose object has the tag "MainCamera", or none. Of several the one that draws last.
    static Camera* Main();

    // Active ones, in the order of drawing.
    static const std::vector<Camera*>& Active();

    // Vertical, in degrees.
    float FieldOfView() const { return fieldOfView; }
    void SetFieldOfView(float degrees) { fieldOfView = degrees; }

    // The part of the picture, in viewport points, that shows what the field of view covers. The rest of the picture
    // goes on around it, so that a model can stand beside the middle without being turned.
    const Rect& GetFrame() const { return frame; }
    void SetFrame(const Rect& viewport) { frame = viewport; }

    bool IsOrthographic() const { return isOrthographic; }
    void SetOrthographic(bool orthographic) { isOrthographic = orthographic; }

    // Half the height of what an orthographic camera sees.
    float OrthographicSize() const { return orthographicSize; }
    void SetOrthographicSize(float metres) { orthographicSize = metres; }

    float NearDistance() const { return nearDistance; }
    float FarDistance() const { return farDistance; }
    void SetNearDistance(float metres) { nearDistance = metres; }
    void SetFarDistance(float metres) { farDistance = metres; }

    // Of its texture, else of the screen.
    int PixelWidth() const;
    int PixelHeight() const;
    float Aspect() const { return static_cast<float>(PixelWidth()) / static_cast<float>(PixelHeight()); }

    // None draws on the screen.
    RenderTexture* Target() const { return target; }
    void SetTarget(RenderTexture* texture) { target = texture; }

    // The layers of objects that it sees.
    LayerMask SeenLayers() const { return layers; }

    Background GetBackground() const { return background; }
    const Colour& BackgroundColour() const { return backgroundColour; }

    // Whether the render features work on its picture.
    bool HasFeatures() const { return hasFeatures; }
    void SetFeatures(bool on) { hasFeatures = on; }

    // Draws one picture at once, into its texture.
    void DrawNow();

    // From the world into the camera's space, which looks along +z.
    Matrix4 ViewMatrix() const;
    Matrix4 ProjectionMatrix() const;

    Vector3 WorldToViewport(const Vector3& point) const;
    Vector3 ViewportToWorld(const Vector3& point) const;
    Vector3 ViewportToScreen(const Vector3& point) const;
    Vector3 ScreenToViewport(const Vector3& point) const;
    Vector3 WorldToScreen(const Vector3& point) const { return ViewportToScreen(WorldToViewport(point)); }
    Vector3 ScreenToWorld(const Vector3& point) const { return ViewportToWorld(ScreenToViewport(point)); }

    // Begins at the near distance.
    Ray ViewportRay(const Vector3& point) const;
    Ray ScreenRay(const Vector3& point) const { return ViewportRay(ScreenToViewport(point)); }

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    // Half the size of what is seen at a distance.
    Vector2 HalfSizeAt(float distance) const;

    float FrameAspect() const { return Aspect() * frame.width / frame.height; }

    float fieldOfView = 60.0f;
    Rect frame{0.0f, 0.0f, 1.0f, 1.0f};
    float orthographicSize = 5.0f;
    float nearDistance = 0.3f;
    float farDistance = 1000.0f;
    int order = 0; // lower ones draw first
    LayerMask layers = Layers::All;
    Background background = Background::Sky;
    Colour backgroundColour = Colour::Black;
    RenderTexture* target = nullptr;
    bool isOrthographic = false;
    bool hasFeatures = true;
};
