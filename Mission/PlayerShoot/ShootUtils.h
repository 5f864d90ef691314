#pragma once

#include "Engine/Maths/Vector.h"

class Hittable;
class IRangeWeapon;
class SceneObject;
enum class BodyPartType;

// What all shooters reckon with: times, scatter and damage of a shot.
namespace ShootUtils
{
inline constexpr float HeadshotDamageMultipler = 2.0f;

// In seconds: between two shots, and for a new clip.
float GetAttackDelay(const IRangeWeapon& weapon);
float GetRechargeTime(const IRangeWeapon& weapon);

// How far shots may leave their direction, as a share of their length. The last shot shakes the weapon.
float GetScatterValue(const IRangeWeapon& weapon, float timeSinceLastShot);

// A random offset to a direction of length 1.
Vector3 GetScatterVector(float scatter, const Vector3& shootDirection);

// Of one bullet. Beyond the weapon's range it gets less.
float CalculateDamage(const IRangeWeapon& weapon, const Hittable* hittable, float shotRange);
float GetBodyPartDamageMultipler(BodyPartType bodyPart);
float GetRangeDamageMultipler(float range, float maxRange, float rangeModifier);

// Keeps a direction near the muzzle's; angles in radians. Of length 1 only when nothing was cut.
Vector3 GetClampDirection(const SceneObject& muzzle, const Vector3& direction, float xMaxAngle, float yMaxAngle);

// Whether a shot that hits a vehicle there goes on into whoever sits on the seat, a cylinder that stands on it. The
// entry point is where it enters them.
bool CheckBodyAtPositionHitted(const Vector3& hitPoint, const Vector3& hitDirection, const SceneObject& seat,
                               float cylinderRadius, float cylinderHeight, Vector3& entryPoint);
}
