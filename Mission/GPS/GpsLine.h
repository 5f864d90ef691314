#pragma once

#include "Mission/GPS/GpsCalculator.h"
#include "Mission/GPS/IGpsManager.h"
#include "Mission/GPS/PathFinderAlgorithm.h"
#include "Mission/GPS/SimpleGpsRenderer.h"

#include <memory>

// A route to one destination.
class GpsLine final : public Component
{
public:
    void Init(const GpsMap& map);

    GpsLineType GetGpsLineType() const { return type; }
    void SetGpsLineType(GpsLineType newType) { type = newType; }
    void SetAlgorithm(std::unique_ptr<PathFinderAlgorithm> newAlgorithm) { algorithm = std::move(newAlgorithm); }
    void SetTargetPos(const Vector3& target) { targetPos = target; }

    void Activate(const Vector3& target);
    void Deactivate() { gpsRenderer->SetActive(false); }
    bool IsGpsActive() const { return gpsRenderer->IsActive(); }

    // Whether it must be calculated though the player stands still.
    bool IsFirstRender() const { return firstRender; }
    void Recalculate(const GpsCalculator& calculator, const Vector3& player, bool advanced);
    const std::vector<Vector3>& GetGpsPath() const { return pathArray; }

    // How often it touches another one.
    int CountTouches(const GpsLine& other) const;

    // Makes way for another one: it gets thinner and moves aside.
    void SetGpsDelta(const Vector3& direction);
    void ResetGpsLine();

    void Describe(Fields& fields) override { fields("gpsRenderer", gpsRenderer)("type", type); }

private:
    // Set by designers
    Ref<SimpleGpsRenderer> gpsRenderer;
    GpsLineType type = GpsLineType::Free;

    std::unique_ptr<PathFinderAlgorithm> algorithm;
    Vector3 targetPos;
    std::vector<Vector3> pathArray;
    Vector3 deltaForPath; // aside
    bool firstRender = false;
};
