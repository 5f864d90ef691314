#include "Mission/Vehicle/Helicopter/SearchLight.h"

#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Physics.h"

static const ComponentClass<SearchLight> componentClass{"SearchLight"};

void SearchLight::Describe(Fields& fields)
{
    Required(fields)("beam", beam)("spot", spot);
    fields("solid", solid)("turnRate", turnRate)("reach", reach)("width", width);
}

void SearchLight::Follow(const Vector3& point, float deltaTime)
{
    const Vector3 way = point - Object().Position();
    Object().SetRotation(TurnTowards(Object().Rotation(), Quaternion::LookRotation(way), turnRate * deltaTime));

    const Vector3 direction = Object().Forward();
    RaycastHit hit;
    const bool isMet =
        Physics::Raycast(Object().Position() + direction, direction, reach, hit, solid, Triggers::Ignored);
    const float length = isMet ? hit.distance + 1.0f : reach;
    const float size = 2.0f * length * std::tan(width * 0.5f * DegreesToRadians);
    beam->SetLocalScale({size, size, length});
    beam->SetActive(true);
    spot->SetActive(isMet);
    if (!isMet)
        return;
    spot->SetPose(hit.point + hit.normal * 0.08f, Quaternion::LookRotation(-hit.normal, direction));
    spot->SetLocalScale({size * 1.6f, size * 1.6f, 1.0f});
}

void SearchLight::SwitchOff()
{
    beam->SetActive(false);
    spot->SetActive(false);
}

bool SearchLight::IsOn(const Vector3& point) const
{
    return beam->IsActive() && Angle(Object().Forward(), point - Object().Position()) < width * 0.5f;
}
