#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Map/IMapManager.h"
#include "Mission/GPS/GpsLine.h"
#include "Mission/Player/IPlayerManager.h"

#include <optional>

// Gives each destination a line. They are below its object, which is active while they are wanted.
class GpsManager final : public Component, public IGpsManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IMapManager>;

    void SetNewDestination(const Vector3& position, GpsLineType type) override;
    void DeleteDestination(GpsLineType type) override;
    void SetActiveGps(bool active) override;

    void PostResolved() override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    GpsLine* FindLine(GpsLineType type) const;
    void SeparateShownLines();
    void SeparateCrossingLines(GpsLine& line);

    // Set by designers
    bool useAdvancedLogic = false;  // lines begin and end on the street beside the player and the destination
    float rerenderThreshold = 5.0f; // metres that the player moves before they are calculated anew
    float timeStep = 0.5f;          // seconds between two checks of that
    GpsMap* gpsMap = nullptr;
    std::vector<Ref<GpsLine>> gpsLines;

    Inject<IPlayerManager> playerManager;
    Inject<IMapManager> mapManager;

    std::optional<GpsCalculator> calculator;
    double lastRecalculateTime = 0.0; // unscaled time
    Vector3 lastRerenderPlayerPos;
};
