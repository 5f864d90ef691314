/*
 * Turns a wall climb into the base actor's plain Play() and ignores stop requests, wall data and
 * roof jumps.
 */
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinWallClimbPlayerActor final : public StandinPlayerActor<IWallClimbPlayerActor>
{
public:
    using StandinPlayerActor::Play;
    // Drops the parameters; without the using-declaration, this overload would hide the inherited
    // Play().
    void Play(const WallClimbAbilityParametrs&) override { Play(); }
    void StopClimbing(bool) override {}
    void WallInfo(const Vector3&, float) override {}
    void JumpOnRoof() override {}
};
static const ComponentClass<StandinWallClimbPlayerActor> componentClass{"WallClimbPlayerActor", Singleton};
