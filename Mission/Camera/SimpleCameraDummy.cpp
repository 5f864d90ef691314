#include "Engine/Physics/Rigidbody.h"
#include "Mission/Camera/CameraDummy.h"

// A ball around the camera that only tells whether it touches something. Cheaper than the box, and knows no way out.
class SimpleCameraDummy final : public CameraDummy
{
public:
    using RequiredComponents = Types<Rigidbody, SphereCollider>;
    using CameraDummy::PostureIsClear;

    bool PostureIsClear(SceneObject*, const Vector3&, float& maxOffset) override
    {
        maxOffset = 0.0f;
        return !IsTouched();
    }

    void SetPosture(const CameraPosture& posture) override
    {
        Object().Get<Rigidbody>()->MoveTo(posture.position, posture.rotation);
    }

    void ChangeSize(float halfWidth, float halfHeight) override
    {
        Ball().SetRadius(Vector2{halfWidth, halfHeight}.Length() * sizeMultiplier);
    }

    float GetSize() const override { return Ball().Radius() + Ball().Centre().z; }
    void ChangeNearPlaneOffset(float offset) override { Ball().SetCentre({0.0f, 0.0f, offset}); }
    Vector3 GetLastCollisionNormal() const override { return Vector3::Zero; }

    void Describe(Fields& fields) override { fields("sizeMultiplier", sizeMultiplier); }

private:
    SphereCollider& Ball() const { return *Object().Get<SphereCollider>(); }

    float sizeMultiplier = 1.3f;
};
static const ComponentClass<SimpleCameraDummy> componentClass{"SimpleCameraDummy", Singleton};
