#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/SceneObject.h"

class PhysicsMaterial;
class Rigidbody;

// A solid shape, or a trigger: a volume that only notices what is in it. It belongs to the nearest body on its object
// or above; all colliders of a body move as one. Without a body it stands still, or is moved by hand.
class Collider : public Component
{
public:
    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool isTrigger);

    // None is the default material.
    PhysicsMaterial* Material() const { return material; }
    void SetMaterial(PhysicsMaterial* newMaterial);

    // None for a collider that stands alone.
    Rigidbody* Body() const;

    // The box along the world's axes around the shape.
    Bounds WorldBounds() const;

    // The point of the shape that is nearest to a world point; the point itself when it lies inside. Meshes answer for
    // their bounds.
    Vector3 ClosestPoint(const Vector3& point) const;

    // The first T on the root object, such as the identity of a whole car. Remembered, so it may be asked for each
    // contact.
    template <class T> T* OnRoot() const
    {
        const TypeKey& key = KeyOf<T>();
        if (rootKey != &key || rootVersion != SceneObject::TreeVersion())
        {
            rootComponent = Object().Root().GetComponent(key);
            rootKey = &key;
            rootVersion = SceneObject::TreeVersion();
        }
        return static_cast<T*>(rootComponent);
    }

    void Describe(Fields& fields) override;

protected:
    Collider() = default;

private:
    PhysicsMaterial* material = nullptr;
    bool trigger = false;

    mutable void* rootComponent = nullptr;
    mutable const TypeKey* rootKey = nullptr;
    mutable uint64_t rootVersion = 0;
};

class BoxCollider final : public Collider
{
public:
    const Vector3& Centre() const { return centre; }
    const Vector3& Size() const { return size; }
    void SetCentre(const Vector3& newCentre);
    void SetSize(const Vector3& newSize);

    void Describe(Fields& fields) override;

private:
    Vector3 centre;
    Vector3 size = Vector3::One;
};

class SphereCollider final : public Collider
{
public:
    const Vector3& Centre() const { return centre; }
    float Radius() const { return radius; }
    void SetCentre(const Vector3& newCentre);
    void SetRadius(float newRadius);

    void Describe(Fields& fields) override;

private:
    Vector3 centre;
    float radius = 0.5f;
};

NAMED_ENUM(CapsuleAxis, X = 0, Y = 1, Z = 2)

class CapsuleCollider final : public Collider
{
public:
    const Vector3& Centre() const { return centre; }
    float Radius() const { return radius; }

    // With both round ends.
    float Height() const { return height; }
    CapsuleAxis Axis() const { return axis; }

    void SetCentre(const Vector3& newCentre);
    void SetRadius(float newRadius);
    void SetHeight(float newHeight);

    void Describe(Fields& fields) override;

private:
    Vector3 centre;
    float radius = 0.5f;
    float height = 2.0f;
    CapsuleAxis axis = CapsuleAxis::Y;
};

// Corner points and triangles, three indices each. Convex ones may move and take the hull of the points; the others
// stand still.
class MeshCollider final : public Collider
{
public:
    const std::vector<Vector3>& Points() const { return points; }
    const std::vector<int>& Triangles() const { return triangles; }
    bool IsConvex() const { return convex; }
    void SetMesh(std::vector<Vector3> newPoints, std::vector<int> newTriangles);

    void Describe(Fields& fields) override;

private:
    std::vector<Vector3> points;
    std::vector<int> triangles;
    bool convex = false;
};
