#pragma once

#include "Engine/Objects/Component.h"
#include "Global/RemoteConfig/IRemoteConfigService.h"

// Plays the outside service where there is none: Config/RemoteConfig.json holds the values.
class FileRemoteConfigService final : public Component, public IRemoteConfigService
{
public:
    void SetDefaults(const Values& defaults, std::function<void()> done) override;
    void Fetch(std::function<void(const RemoteFetch&)> done) override;
    void Activate(std::function<void()> done) override;
    std::string GetValue(const std::string& key) const override;

private:
    Values fetched;
    Values active;
};
