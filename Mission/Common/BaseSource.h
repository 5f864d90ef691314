#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Common/ISourceWithID.h"

class Collider;

// The trigger volume of one kind of entities.
class BaseSource : public Component, public ISourceWithID
{
public:
    void Init(int newId, SceneObject& newRootTransform);
    void SetTransform(SceneObject& newTransform) { rootTransform = &newTransform; }

    int GetID() const override { return id; }
    SceneObject* GetMainObjectTransform() const override { return rootTransform.Get(); }
    Vector3 GetMainObjectPosition() const { return rootTransform->Position(); }
    Quaternion GetMainObjectRotation() const { return rootTransform->Rotation(); }

    Collider* GetSourceCollider() const override;

    // Boxes only.
    void SetCollider(const Vector3& size, const Vector3& offset);

protected:
    Ref<SceneObject> rootTransform;

private:
    int id = 0;
};
