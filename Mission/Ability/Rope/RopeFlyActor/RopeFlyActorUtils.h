#pragma once

#include "Engine/Animation/AnimatorHash.h"

#include <functional>
#include <string_view>

class IPlayerPresenter;
class RopeVisualController;
struct Vector3;

// What the modes share that can shoot a rope.
namespace RopeFlyActorUtils
{
inline constexpr std::string_view ShootRopeAnimationStateNameAndTag = "ShootRope"; // of the trigger, too
inline constexpr int ShootRopeAnimationHash = AnimatorHash(ShootRopeAnimationStateNameAndTag);

// Faces the target, level.
void RotatePresenter(IPlayerPresenter& presenter, const Vector3& target);

// What ends a flight along this rope.
std::function<void()> LetGoOf(RopeVisualController& rope);
}
