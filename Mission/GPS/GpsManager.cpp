#include "Mission/GPS/GpsManager.h"

#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<GpsManager> componentClass{"GpsManager", Singleton};

void GpsManager::Describe(Fields& fields)
{
    fields("useAdvancedLogic", useAdvancedLogic)("rerenderThreshold", rerenderThreshold)("timeStep", timeStep);
    fields("gpsMap", gpsMap)("gpsLines", gpsLines);
}

void GpsManager::PostResolved()
{
    if (!gpsMap)
        throw DataError(ToText() + ": gpsMap must be set");
    calculator.emplace(*gpsMap);
    for (const Ref<GpsLine>& line : gpsLines)
        line->Init(*gpsMap);
    SetActiveGps(false);
    lastRecalculateTime = Time::UnscaledNow();
    mapManager->SetGPSManager(*this);
}

GpsLine* GpsManager::FindLine(GpsLineType type) const
{
    const auto line =
        std::ranges::find(gpsLines, type, [](const Ref<GpsLine>& other) { return other->GetGpsLineType(); });
    return line == gpsLines.end() ? nullptr : line->Get();
}

void GpsManager::SetNewDestination(const Vector3& position, GpsLineType type)
{
    GpsLine* line = FindLine(type);
    if (!line)
        line = FindLine(GpsLineType::Free);
    if (!line)
        return;
    line->SetGpsLineType(type);
    line->Activate(position);
    SeparateCrossingLines(*line);
}

void GpsManager::DeleteDestination(GpsLineType type)
{
    if (GpsLine* line = FindLine(type))
        line->Deactivate();
    SeparateShownLines();
}

void GpsManager::SetActiveGps(bool active)
{
    Object().SetActive(active);
    SeparateShownLines();
}

void GpsManager::Frame()
{
    if (Time::UnscaledNow() - lastRecalculateTime < timeStep)
        return;
    lastRecalculateTime = Time::UnscaledNow();
    const Vector3 player = playerManager->GetPlayerPosition();
    const bool hasMoved = Distance(player, lastRerenderPlayerPos) >= rerenderThreshold;
    for (const Ref<GpsLine>& line : gpsLines)
    {
        if (!line->IsGpsActive() || !(hasMoved || line->IsFirstRender()))
            continue;
        line->Recalculate(*calculator, player, useAdvancedLogic);
        lastRerenderPlayerPos = player;
    }
}

void GpsManager::SeparateShownLines()
{
    for (const Ref<GpsLine>& line : gpsLines)
        if (line->IsGpsActive())
            SeparateCrossingLines(*line);
}

// Lines along the same street lie side by side. Whether they do, only routes from here tell.
void GpsManager::SeparateCrossingLines(GpsLine& line)
{
    const Vector3 player = playerManager->GetPlayerPosition();
    for (const Ref<GpsLine>& shown : gpsLines)
        if (shown->IsGpsActive())
            shown->Recalculate(*calculator, player, useAdvancedLogic);

    constexpr Vector3 Aside{1.0f, 0.0f, 1.0f};
    bool isAlone = true;
    for (const Ref<GpsLine>& other : gpsLines)
    {
        if (other == &line || !other->IsGpsActive())
            continue;
        isAlone = false;
        if (line.CountTouches(*other) == 0)
            continue;
        line.SetGpsDelta(Aside);
        other->SetGpsDelta(-Aside);
    }
    if (isAlone)
        line.ResetGpsLine();
}
