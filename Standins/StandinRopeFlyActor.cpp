/*
 * Plays the rope flight through the Play inherited from StandinPlayerActor and leaves out the rope
 * itself. Both checks for starting answer false.
 */
#include "Mission/Ability/Rope/RopeFlyActor/IRopeFlyActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinRopeFlyActor final : public StandinPlayerActor<IRopeFlyActor>
{
public:
    using StandinPlayerActor::Play;
    // Neither the points nor the callback is passed on. The using line above keeps the inherited
    // Play overloads visible, which this override would otherwise hide.
    void Play(const Vector3&, const Vector3&, std::function<void()>) override { Play(); }
    void StopProcess() override {}
    void OnRopeShootStart(const Vector3&) override {}
    bool IsRopeShotAnimationComplite() const override { return false; }
    void AbortRopeShot() override {}
    void OnRopeShootStop() override {}
    bool IsCanStartRopeShoot() const override { return false; }
    bool IsCanStartRopeFly() const override { return false; }
    void StartRopeFly(const Vector3&, const Vector3&, RopeVisualController&) override {}
    void OnRopeShotFailed(const Vector3&, RopeVisualController&) override {}
};
static const ComponentClass<StandinRopeFlyActor> componentClass{"RopeFlyActor", Singleton};
