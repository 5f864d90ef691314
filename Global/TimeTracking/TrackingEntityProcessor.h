#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Global/Analytics/AnalyticsEventType.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"

#include <map>

class IPreferenceManager;

// Counters that are reported together.
NAMED_ENUM(TrackingType, None = 0, KillDestroy = 10, ItemSpend = 20, Ads = 30)

// Counts what the player does, since the last report and ever. Before Init it counts nothing.
class TrackingEntityProcessor
{
public:
    // Continues the counts of earlier runs. Fails when a report would have too many counters.
    void Init(IPreferenceManager& newPreferenceManager);

    void Increment(TrackingId id, int valueToAdd);

    // Adds the counters of one kind.
    void Fill(AnalyticsParameters& parameters, TrackingType type, bool isTotal) const;

    // Stores the counts, and begins the next report.
    void SaveAndRenew();

private:
    std::map<TrackingId, int> currentCounter;
    std::map<TrackingId, int> permanentCounter;
    IPreferenceManager* preferenceManager = nullptr;
};
