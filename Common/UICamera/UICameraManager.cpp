#include "Common/UICamera/IUICameraManager.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"

// The camera of the stage in the menu. It is switched on with the menu.
class UICameraManager final : public Component, public IUICameraManager
{
public:
    Vector3 GetCameraPosition() const override { return camera->Object().Position(); }
    Vector3 GetCameraRotation() const override { return camera->Object().EulerAngles(); }
    Vector3 GetCameraRightDirection() const override { return camera->Object().Right(); }
    float GetFarClipPlane() const override { return camera->FarDistance(); }
    Vector3 ViewportToWorldPoint(const Vector3& point) const override { return camera->ViewportToWorld(point); }
    void SetMenuCameraState(bool state) override { camera->Object().SetActive(state); }
    void SetCameraPosition(const Vector3& position) override { camera->Object().SetPosition(position); }
    void SetCameraRotation(const Vector3& angles) override { camera->Object().SetRotation(Quaternion::Euler(angles)); }
    const Rect& GetCameraFrame() const override { return camera->GetFrame(); }
    void SetCameraFrame(const Rect& viewport) override { camera->SetFrame(viewport); }

    void Describe(Fields& fields) override { fields("camera", camera); }

private:
    Ref<Camera> camera;
};
static const ComponentClass<UICameraManager> componentClass{"UICameraManager", Singleton};
