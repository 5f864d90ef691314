#include "Mission/PlayerShoot/ShootUtils.h"

#include "Common/Weapon/IWeapon.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/PlayerShoot/Hittable.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

float ShootUtils::GetAttackDelay(const IRangeWeapon& weapon)
{
    return 1.0f / weapon.fireRate;
}

float ShootUtils::GetRechargeTime(const IRangeWeapon& weapon)
{
    return 1.0f / weapon.reloadSpeed;
}

float ShootUtils::GetScatterValue(const IRangeWeapon& weapon, float timeSinceLastShot)
{
    if (timeSinceLastShot > weapon.scatterRecoveryTime || weapon.scatterRecoveryTime <= 0.0f)
        return weapon.startScatter;
    const float shake = std::pow(0.1f, timeSinceLastShot / weapon.scatterRecoveryTime);
    return weapon.startScatter + (1.0f / weapon.stability + weapon.startScatter) * shake;
}

Vector3 ShootUtils::GetScatterVector(float scatter, const Vector3& shootDirection)
{
    const float vertical = Random::Range(-scatter, scatter);
    const float horizontal = Random::Range(-scatter, scatter);
    return Cross(shootDirection, Vector3::Right).Normalised() * vertical +
           Cross(shootDirection, Vector3::Up).Normalised() * horizontal;
}

float ShootUtils::CalculateDamage(const IRangeWeapon& weapon, const Hittable* hittable, float shotRange)
{
    const float body = hittable ? GetBodyPartDamageMultipler(hittable->bodyPartType) : 1.0f;
    return weapon.damage / static_cast<float>(weapon.bulletsCount) * body *
           GetRangeDamageMultipler(shotRange, weapon.maxRange, weapon.rangeModifier);
}

float ShootUtils::GetBodyPartDamageMultipler(BodyPartType bodyPart)
{
    switch (bodyPart)
    {
    case BodyPartType::Body:
        return 1.0f;
    case BodyPartType::Head:
        return HeadshotDamageMultipler;
    }
    throw std::out_of_range("Unknown part of a body");
}

float ShootUtils::GetRangeDamageMultipler(float range, float maxRange, float rangeModifier)
{
    return range < maxRange ? 1.0f : std::pow(rangeModifier, range / maxRange);
}

Vector3 ShootUtils::GetClampDirection(const SceneObject& muzzle, const Vector3& direction, float xMaxAngle,
                                      float yMaxAngle)
{
    Vector3 local = muzzle.ToLocalDirection(direction);
    const float side = std::abs(std::cos(xMaxAngle)); // the wider the angle, the narrower: vehicles are tuned to it
    const float height = std::abs(std::sin(yMaxAngle));
    local.x = std::clamp(local.x, -side, side);
    local.y = std::clamp(local.y, -height, height);
    local.z = std::clamp(local.z, std::cos(std::max(xMaxAngle, yMaxAngle)), 1.0f);
    return muzzle.ToWorldDirection(local);
}

bool ShootUtils::CheckBodyAtPositionHitted(const Vector3& hitPoint, const Vector3& hitDirection,
                                           const SceneObject& seat, float cylinderRadius, float cylinderHeight,
                                           Vector3& entryPoint)
{
    entryPoint = {};
    const Vector3 direction = hitDirection.Normalised();
    if (Dot((hitPoint - seat.Position()).Normalised(), direction) > 0.0f)
        return false;

    // Seen from above, the shot cuts the cylinder where |point + t * way| is its radius.
    const Vector3 point = seat.ToLocalPoint(hitPoint);
    const Vector3 way = seat.ToLocalDirection(direction);
    const float a = way.x * way.x + way.z * way.z;
    const float b = 2.0f * (point.x * way.x + point.z * way.z);
    const float c = point.x * point.x + point.z * point.z - cylinderRadius * cylinderRadius;
    const float discriminant = b * b - 4.0f * a * c;
    if (discriminant < 0.0f || a == 0.0f)
        return false;

    const float root = std::sqrt(discriminant);
    const float entry = (-b - root) / (2.0f * a);
    const float exit = (root - b) / (2.0f * a);
    entryPoint = seat.ToWorldPoint(point + way * entry);
    const auto isWithinHeight = [&](float distance)
    {
        const float height = point.y + way.y * distance;
        return height >= 0.0f && height <= cylinderHeight;
    };
    return isWithinHeight(exit) || isWithinHeight(entry);
}
