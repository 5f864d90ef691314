#pragma once

#include "Engine/Maths/Vector.h"

#include <vector>

class ModelHelper;
class Rigidbody;
enum class ForceMode;
struct Collision;

struct ForceCheckParametrs
{
    float BigMassForceMultipler;
    float MinVelocityMagForBigMassMultipler; // metres a second
};

namespace ModelUtils
{
// Puts one model where another is, in the pose that it has or had a moment ago.
void CopyModelTransforms(ModelHelper& source, ModelHelper& target);

// Whether a hit throws over somebody who looks in a direction. The speed counts more from behind and from heavy things.
bool IsEnoughForceForRagdoll(const Collision& collision, const Vector3& sourceForward,
                             const ForceCheckParametrs& parametrs, float& relativeSpeed);
bool IsEnoughForceForRagdoll(const Collision& collision, const Vector3& sourceForward,
                             const ForceCheckParametrs& parametrs);

// Pushes all parts of a falling body as one. The impulse is in newton seconds.
void PushBodies(const std::vector<Rigidbody*>& bodies, const Vector3& impulseOnEach);

// Pushes a falling body, most of all the part that is nearest to a point. The impulse is in newton seconds.
void KickBody(const std::vector<Rigidbody*>& bodies, const Vector3& point, const Vector3& impulse);

// What a blast does to a falling body. Its parts share a force or an impulse; a change of velocity is that of each.
void BlowAway(const std::vector<Rigidbody*>& bodies, const Vector3& push, ForceMode mode);
}
