/*
 * Declares the manager that stands between the game and the analytics adapters. Callers name an
 * event by its type; the table supplies the texts that go out, and the adapters on the same object
 * receive them. The injected managers supply the time, the stored days and the profile reports
 * that the retention events need.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Analytics/AnalyticsEvents.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/TimeManager/ITimeManager.h"

#include <map>
#include <vector>

class IAnalyticsAdapter;

// Hands events to the adapters on its object, under the names of the table.
class AnalyticsManager final : public Component, public IAnalyticsManager
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, ITimeManager, IPreferenceManager>;

    void PostResolved() override;
    void SendEvent(AnalyticsEventType type, std::string_view eventValue) override;
    void SendEventParams(AnalyticsEventType type, std::string_view eventValue,
                         const AnalyticsParameters& parameters) override;
    void SetUserProperty(std::string_view propName, std::string_view value) override;
    // Counts from the next call on. What is sent while it is off isn't kept for later.
    void SetAnalyticsEnabled(bool enabled) override { isEnabled = enabled; }

    void Describe(Fields& fields) override;

private:
    // Fails for a type without a row.
    const AnalyticsEvent& RowOf(AnalyticsEventType type) const;

    // Whether players come back.
    void SendRetention();

    // Set by designers
    AnalyticsEvents* analyticsEvents = nullptr;
    // Also decides whether the events of the start itself go out.
    bool isEnabled = true;

    // Cleaned copies of the rows, one for each type, filled by PostResolved.
    std::map<AnalyticsEventType, AnalyticsEvent> eventDictionary;
    // Components of the same object, not owned here.
    std::vector<IAnalyticsAdapter*> adapters;

    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;
    Inject<IPrimaryAnalyticsManager> primaryAnalyticsManager;
    Inject<IDravonProfileAnalyticsManager> dravonProfileAnalyticsManager;
};
