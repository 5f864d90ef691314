#include "Mission/Aerostat/AerostatController.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"

constexpr float AerostatDrag = 1.0f;
constexpr float FollowDistance = 1.0f; // metres

AerostatController::Slowed::Slowed(Rigidbody* newBody) : body(newBody)
{
    if (!newBody)
        return;
    damping = newBody->Damping();
    angularDamping = newBody->AngularDamping();
    newBody->SetDamping(AerostatDrag);
    newBody->SetAngularDamping(AerostatDrag);
}

void AerostatController::Slowed::Release()
{
    if (body)
    {
        body->SetDamping(damping);
        body->SetAngularDamping(angularDamping);
    }
    body = nullptr;
}

AerostatController::AerostatController(float accelerationMultiplier, float followAccelerationMultiplier)
    : accelerationMultiplier(accelerationMultiplier), followAccelerationMultiplier(followAccelerationMultiplier)
{
}

AerostatController::~AerostatController()
{
    if (ballon)
        OnBlow(*ballon);
    target.Release();
    ReleaseFollowObjects();
}

void AerostatController::Init(Ballon& newBallon)
{
    ballon = &newBallon;
    newBallon.FillBallon(*this);
    newBallon.liftForce *= accelerationMultiplier;
    timer = 0.0f;
}

void AerostatController::Attach(Rigidbody& body, const Vector3& localPoint)
{
    const Ref<Rigidbody> before = target.body;
    target.Release();
    if (before)
        body.SetVelocity(before->Velocity());
    target = Slowed(&body);
    localAttachPoint = localPoint;
    isFollow = false;
    followPoint = body.Object().ToWorldPoint(localPoint);
}

void AerostatController::SetAdditionalFollowObjects(std::span<Rigidbody* const> bodies)
{
    ReleaseFollowObjects();
    for (Rigidbody* body : bodies)
        additionalFollowObjects.emplace_back(body);
}

void AerostatController::ReleaseFollowObjects()
{
    for (Slowed& object : additionalFollowObjects)
        object.Release();
    additionalFollowObjects.clear();
}

void AerostatController::MoveToPoint(const Vector3& point)
{
    followPoint = point;
    SetHeight(point.y);
    isFollow = true;
}

void AerostatController::SetHeight(float height)
{
    if (ballon)
        ballon->liftHeight = height;
}

SceneObject* AerostatController::GetAttachPoint(Vector3& localPoint) const
{
    localPoint = localAttachPoint;
    return target.body ? &target.body->Object() : nullptr;
}

void AerostatController::ProceedFixedUpdate()
{
    if (!ballon || !target.body)
        return;
    const Vector3 attachPoint = target.body->Object().ToWorldPoint(localAttachPoint);
    ballon->HangOn(target.body->Object(), localAttachPoint);

    // It carries nothing while it fills.
    timer += Time::Delta();
    if (timer < ballon->BlowAnimationTime())
        return;
    Lift(attachPoint);
    if (isFollow && (attachPoint - followPoint).Flat().Length() > FollowDistance)
        Tow(attachPoint);
}

// The lift grows below the wanted height and shrinks above. What hangs far down is pulled up harder.
void AerostatController::Lift(const Vector3& attachPoint)
{
    const float below = ballon->liftHeight - target.body->Object().Position().y;
    const float change = ballon->Acceleration() * Time::Delta() * accelerationMultiplier;
    if (below != 0.0f)
        ballon->liftForce = std::max(0.0f, ballon->liftForce + (below > 0.0f ? change : -change));
    target.body->AddForceAt(Vector3::Up * ballon->liftForce * std::max(below, 1.0f), attachPoint,
                            ForceMode::Acceleration);
}

void AerostatController::Tow(const Vector3& attachPoint)
{
    const Vector3 pull = (followPoint - attachPoint).Flat() * (Time::Delta() * followAccelerationMultiplier);
    target.body->AddForceAt(pull, attachPoint, ForceMode::VelocityChange);
    for (const Slowed& object : additionalFollowObjects)
        if (object.body)
            object.body->AddForceAt(pull, attachPoint, ForceMode::VelocityChange);
}

void AerostatController::OnBlow(Ballon& blown)
{
    ReleaseFollowObjects();
    target.Release();
    blown.LetGo();
}
