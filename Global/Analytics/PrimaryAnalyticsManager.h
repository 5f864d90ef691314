#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/Analytics/ServiceStart.h"
#include "Global/SharedPreferences/ISharedPreferencesManager.h"

#include <memory>

class PrimaryAnalyticsManager final : public Component, public IPrimaryAnalyticsManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ISharedPreferencesManager>;

    void PostResolved() override;
    bool IsInit() const override { return start->IsReady(); }
    void OnPrimaryAnalyticsReady(std::function<void()> listener) override { start->Join(std::move(listener)); }
    void CrashLog(const std::string& message) override;
    void CrashLogException(const std::string& message) override;

private:
    bool HasConsent() const;

    Inject<ISharedPreferencesManager> sharedPreferencesManager;

    const std::shared_ptr<ServiceStart> start = std::make_shared<ServiceStart>();
};
