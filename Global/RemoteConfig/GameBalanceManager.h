#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"

#include <optional>
#include <tuple>

// Keeps a place for a balance of the game that operators set. There is none yet, so nobody is ever called.
class GameBalanceManager final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IRemoteConfigManager>;

    void PostResolved() override {}
    std::optional<std::tuple<int64_t, std::string, std::string>> GetConfigStatus() const { return {}; }

    Signal<> onRemoteBalanceConfigApply;
};
