#include "Engine/Physics/Collider.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<BoxCollider> boxClass{"BoxCollider"};
static const ComponentClass<SphereCollider> sphereClass{"SphereCollider"};
static const ComponentClass<CapsuleCollider> capsuleClass{"CapsuleCollider"};
static const ComponentClass<MeshCollider> meshClass{"MeshCollider"};

void Collider::Describe(Fields& fields)
{
    fields("trigger", trigger)("material", material);
}

void Collider::SetTrigger(bool isTrigger) { trigger = isTrigger; }
void Collider::SetMaterial(PhysicsMaterial* newMaterial) { material = newMaterial; }
Rigidbody* Collider::Body() const { return Object().GetInParents<Rigidbody>(); }
Bounds Collider::WorldBounds() const { return {Object().Position(), Vector3::Zero}; }
Vector3 Collider::ClosestPoint(const Vector3& point) const { return WorldBounds().ClosestPoint(point); }

void BoxCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("centre", centre)("size", size);
}

void BoxCollider::SetCentre(const Vector3& newCentre) { centre = newCentre; }
void BoxCollider::SetSize(const Vector3& newSize) { size = newSize; }

void SphereCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("centre", centre)("radius", radius);
}

void SphereCollider::SetCentre(const Vector3& newCentre) { centre = newCentre; }
void SphereCollider::SetRadius(float newRadius) { radius = newRadius; }

void CapsuleCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("centre", centre)("radius", radius)("height", height)("axis", axis);
}

void CapsuleCollider::SetCentre(const Vector3& newCentre) { centre = newCentre; }
void CapsuleCollider::SetRadius(float newRadius) { radius = newRadius; }
void CapsuleCollider::SetHeight(float newHeight) { height = newHeight; }

void MeshCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("points", points)("triangles", triangles)("convex", convex);
}

void MeshCollider::SetMesh(std::vector<Vector3> newPoints, std::vector<int> newTriangles)
{
    points = std::move(newPoints);
    triangles = std::move(newTriangles);
}
