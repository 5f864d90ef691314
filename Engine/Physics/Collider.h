#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/QueryShape.h"

class PhysicsMaterial;
class Rigidbody;
class btCollisionShape;
struct SimulatedObject;

// A solid shape, or a trigger: a volume that only notices what is in it. It belongs to the nearest body on its object
// or above; all colliders of a body move as one. Without a body it stands still, or is moved by hand.
class Collider : public Component
{
public:
    ~Collider() override;

    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool isTrigger);

    // None is the default material.
    PhysicsMaterial* Material() const { return material; }
    void SetMaterial(PhysicsMaterial* newMaterial) { material = newMaterial; }

    // None for a collider that stands alone.
    Rigidbody* Body() const;

    // The box along the world's axes around the shape.
    Bounds WorldBounds() const { return WorldShape().WorldBounds(); }

    // The point of the shape that is nearest to a world point; the point itself when it lies inside. Meshes answer for
    // the box around them.
    Vector3 ClosestPoint(const Vector3& point) const { return WorldShape().ClosestPoint(point); }

    // The first T on the root object, such as the identity of a whole car. Remembered, so it may be asked for each
    // contact.
    template <class T>
    T* OnRoot() const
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
    void SwitchedOn() override;
    void SwitchedOff() override;

protected:
    Collider();

    // In the object's own directions, in metres for an object of this scale.
    virtual QueryShape ScaledShape(const Vector3& scale) const = 0;
    virtual std::unique_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool isPartOfBody) const;
    virtual bool IsMesh() const { return false; }

    // To be called after every change of the shape.
    void ShapeChanged();

private:
    friend class ColliderPlace;
    friend class ContactReports;
    friend class PhysicsWorld;
    friend class Rigidbody;

    QueryShape WorldShape() const;

    // Whether it is elsewhere in its body than before.
    bool FindPlaceInBody();

    PhysicsMaterial* material = nullptr;
    bool trigger = false;

    // What the simulation keeps with the collider.
    SimulatedObject* simulated = nullptr;   // its body's, or its own
    std::unique_ptr<SimulatedObject> alone; // of one without a body, and of triggers
    std::unique_ptr<btCollisionShape> shape;
    Vector3 shapeScale;
    QueryShape outline; // of the shape: the ScaledShape for that scale
    Vector3 positionInBody;
    Quaternion rotationInBody;
    uint32_t serial = 0;
    bool isOn = false;
    bool waits = false; // for its place in the simulation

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
    QueryShape ScaledShape(const Vector3& scale) const override;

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
    QueryShape ScaledShape(const Vector3& scale) const override;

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
    QueryShape ScaledShape(const Vector3& scale) const override;

    Vector3 centre;
    float radius = 0.5f;
    float height = 2.0f;
    CapsuleAxis axis = CapsuleAxis::Y;
};

// Corner points and triangles, three indices each. On a body, and when marked convex, the hull of the points counts.
class MeshCollider final : public Collider
{
public:
    const std::vector<Vector3>& Points() const { return points; }
    const std::vector<int>& Triangles() const { return triangles; }
    void SetMesh(std::vector<Vector3> newPoints, std::vector<int> newTriangles);

    void Describe(Fields& fields) override;

private:
    QueryShape ScaledShape(const Vector3& scale) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool isPartOfBody) const override;
    bool IsMesh() const override { return true; }

    std::vector<Vector3> points;
    std::vector<int> triangles;
    bool convex = false;
};
