#include "Mission/Common/BaseSource.h"

#include "Engine/Physics/Collider.h"

void BaseSource::Init(int newId, SceneObject& newRootTransform)
{
    id = newId;
    rootTransform = &newRootTransform;
}

Collider* BaseSource::GetSourceCollider() const
{
    return Object().Get<Collider>();
}

void BaseSource::SetCollider(const Vector3& size, const Vector3& offset)
{
    if (auto* box = dynamic_cast<BoxCollider*>(GetSourceCollider()))
    {
        box->SetSize(size);
        box->SetCentre(offset);
    }
}
