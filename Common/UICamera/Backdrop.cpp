#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Picture/SpriteRenderer.h"

#include <algorithm>

// Lets a sprite fill all that a camera sees behind its models, on screens of any shape.
class Backdrop final : public Component
{
public:
    void LateFrame() override
    {
        if (!camera)
            return;
        const float distance = camera->FarDistance() * 0.95f;
        const Vector3 low = camera->ViewportToWorld({0.0f, 0.0f, distance});
        const Vector3 high = camera->ViewportToWorld({1.0f, 1.0f, distance});
        const Vector3 size = camera->Object().ToLocalDirection(high - low);
        const Sprite& sprite = *Object().Get<SpriteRenderer>()->GetSprite();
        const Vector2 own = sprite.Size() / sprite.PixelsPerUnit();
        const float scale = std::max(size.x / own.x, size.y / own.y);
        Object().SetPose((low + high) * 0.5f, camera->Object().Rotation());
        Object().SetLocalScale({scale, scale, 1.0f});
    }
    void Describe(Fields& fields) override { fields("camera", camera); }

private:
    Ref<Camera> camera; // set by designers
};
static const ComponentClass<Backdrop> componentClass{"Backdrop"};
