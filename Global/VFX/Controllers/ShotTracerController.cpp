/*
 * Shows a shot as a flying particle or as a line, both from ShotTracerVFXParameters. The particle
 * is done after Emit. The line keeps its muzzle and end points between calls: Emit sets them,
 * UpdateProcess may move the start along with the muzzle, and Stop clears the line.
 */
#include "Engine/Picture/LineRenderer.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Global/VFX/BaseVFXRendererController.h"
#include "Global/VFX/VFXException.h"

#include <array>

// A particle that flies as far as the shot.
class ShotTracerRendererController final : public BaseVFXRendererController
{
public:
    void Emit(const VFXParameters& parameters) override
    {
        const auto& shot = Expect<ShotTracerVFXParameters>(parameters, *this);
        // Time is distance over speed: with a start speed of 1 and a multiplier of 200, a shot of
        // length 50 gives a lifetime of 0.25.
        particles->SetStartLifetime(shot.length / particles->SpeedMultiplier());
        particles->Emit(1);
    }
    void Describe(Fields& fields) override { fields("particles", particles); }

private:
    Ref<ParticleSystem> particles; // with a start speed of 1
};

// A line along the shot.
class ShotTracerLineRendererController final : public BaseVFXRendererController
{
public:
    void Emit(const VFXParameters& parameters) override
    {
        const auto& shot = Expect<ShotTracerVFXParameters>(parameters, *this);
        muzzle = shot.muzzle;
        positions = {shot.position, shot.position + shot.direction * shot.length};
        lineRenderer->SetPoints(positions);
    }
    void UpdateProcess() override
    {
        // If the muzzle is gone, the line stays where it was last drawn.
        if (!startPositionByMuzzle || !muzzle)
            return;
        positions[0] = muzzle->Position();
        lineRenderer->SetPoints(positions);
    }
    void Stop() override
    {
        // Dropped so that a later UpdateProcess does not draw the line again. The single point set
        // below spans no line.
        muzzle = nullptr;
        lineRenderer->SetPoints(std::array{Vector3::Zero});
    }
    void Describe(Fields& fields) override
    {
        fields("lineRenderer", lineRenderer)("startPositionByMuzzle", startPositionByMuzzle);
    }

private:
    Ref<LineRenderer> lineRenderer;
    bool startPositionByMuzzle = false;

    Ref<SceneObject> muzzle;
    std::array<Vector3, 2> positions;
};

static const ComponentClass<ShotTracerRendererController> particleClass{"ShotTracerRendererController"};
static const ComponentClass<ShotTracerLineRendererController> lineClass{"ShotTracerLineRendererController"};
