/*
 * Declares an adapter that records calls in a list which can be read without having the adapter at
 * hand.
 */
#pragma once

#include "Engine/Objects/Component.h"
#include "Global/Analytics/IAnalyticsAdapter.h"

#include <vector>

// Keeps what it is told, for whoever develops the game.
class DummyAnalyticsAdapter final : public Component, public IAnalyticsAdapter
{
public:
    // One list for all adapters of this class; it outlives them until somebody clears it.
    static inline std::vector<std::string> LogList;
    static void ResetLog() { LogList.clear(); }

    // Each start begins with an empty list. AnalyticsManager calls this before its first event, so
    // the session start is kept.
    void Init(IPrimaryAnalyticsManager&) override { ResetLog(); }
    void SetUserProperty(const std::string& propName, const std::string& value) override;
    void SendEvent(const std::string& eventName, const std::string& valueName, const std::string& value) override;
    void SendEventParam(const std::string& eventName, const std::string& valueName, const std::string& value,
                        const AnalyticsParameters& parameters) override;
};
