#pragma once

#include <functional>

class IPlayerPresenter;
class RopeVisualController;
struct Vector3;

// What the modes share that can shoot a rope.
namespace RopeFlyActorUtils
{
// The throw: the body turns to the target, without looking up or down, and reaches out.
void StartRopeShot(IPlayerPresenter& presenter, const Vector3& target);
bool IsShootingRope(const IPlayerPresenter& presenter);
void AbortRopeShot(IPlayerPresenter& presenter);

// What ends a flight along this rope.
std::function<void()> LetGoOf(RopeVisualController& rope);
}
