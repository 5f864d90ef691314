#pragma once

#include "Global/RemoteConfig/IRemoteConfigManager.h"

#include <string_view>
#include <variant>
#include <vector>

// A setting that operators can change, with its present value, which keeps its type.
struct RemoteConfigParameter
{
    using Value = std::variant<std::string, int64_t, double, bool>;

    RemoteConfigParameterName parameterName;
    Value value;

    // All that there are, with what holds until operators say otherwise.
    static std::vector<RemoteConfigParameter> Defaults();

    // At the outside service.
    std::string Key() const { return ToText(parameterName); }

    std::string ValueText() const;

    // For messages: "must be " + TypeText().
    std::string_view TypeText() const;

    // False and unchanged when the text is no value of the type.
    bool Parse(std::string_view text);
};
