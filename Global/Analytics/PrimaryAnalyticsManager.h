#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/SharedPreferences/ISharedPreferencesManager.h"

#include <memory>
#include <mutex>
#include <vector>

class PrimaryAnalyticsManager final : public Component, public IPrimaryAnalyticsManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ISharedPreferencesManager>;

    void PostResolved() override;
    bool IsInit() const override { return start->IsReady(); }
    void OnPrimaryAnalyticsReady(std::function<void()> listener) override { start->Join(std::move(listener)); }

private:
    // Shared with the service, which answers on any thread.
    class Start
    {
    public:
        bool IsReady();

        // Calls now when the service is ready, never when it cannot be had.
        void Join(std::function<void()> listener);

        // Only the first answer counts.
        void End(bool isAvailable, bool consent);

    private:
        enum class State
        {
            Waiting,
            Ready,
            Failed
        };

        std::mutex mutex;
        State state = State::Waiting;
        std::vector<std::function<void()>> listeners;
    };

    bool HasConsent() const;

    Inject<ISharedPreferencesManager> sharedPreferencesManager;

    const std::shared_ptr<Start> start = std::make_shared<Start>();
};
