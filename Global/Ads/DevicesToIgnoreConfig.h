#pragma once

#include "Engine/Data/Assets.h"

#include <string>
#include <string_view>
#include <vector>

// Models of devices on which the services for advertisements don't work. Those only see advertisements for our own
// games.
class DevicesToIgnoreConfig final : public Asset
{
public:
    // The case of Latin letters doesn't matter.
    bool Contains(std::string_view model) const;

    void Describe(Fields& fields) override { fields("devicesToIgnore", devicesToIgnore); }

private:
    std::vector<std::string> devicesToIgnore;
};
