#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/Aerostat/Ballon.h"

#include <span>
#include <vector>

class Rigidbody;

// One balloon lifts one body. The owner of the body keeps it, and steps it once a physics step.
class AerostatController final : public IBollonBlow
{
public:
    // More for what is light or easily held up: multiplies the lift, and the pull when it is towed.
    explicit AerostatController(float accelerationMultiplier = 1.0f, float followAccelerationMultiplier = 1.0f);
    ~AerostatController() override;

    void Init(Ballon& ballon);

    // May be called again, when the body was exchanged.
    void Attach(Rigidbody& body, const Vector3& localPoint);

    // Other bodies that are towed along, such as limbs.
    void SetAdditionalFollowObjects(std::span<Rigidbody* const> bodies);

    // Tows it there, and up to the height of the point.
    void MoveToPoint(const Vector3& point);
    void StopFollow() { isFollow = false; }
    void SetHeight(float height);

    Ballon* GetBallon() const { return ballon.Get(); }
    const Vector3& GetAttachPoint() const { return localAttachPoint; }
    // The body's object, or none.
    SceneObject* GetAttachPoint(Vector3& localPoint) const;

    void ProceedFixedUpdate();
    void OnBlow(Ballon& ballon) override;

private:
    // A body is slower in the air on a balloon. Gets back what it had.
    struct Slowed
    {
        Ref<Rigidbody> body;
        float damping = 0.0f;
        float angularDamping = 0.0f;

        explicit Slowed(Rigidbody* newBody = nullptr);
        void Release();
    };

    void ReleaseFollowObjects();
    void Tow(const Vector3& attachPoint);
    void Lift(const Vector3& attachPoint);

    float accelerationMultiplier;
    float followAccelerationMultiplier;

    Ref<Ballon> ballon;
    Slowed target;
    std::vector<Slowed> additionalFollowObjects;
    Vector3 localAttachPoint;
    Vector3 followPoint;
    bool isFollow = false;
    float timer = 0.0f; // seconds since the balloon began to fill
};
