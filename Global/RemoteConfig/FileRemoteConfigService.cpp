#include "Global/RemoteConfig/FileRemoteConfigService.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/RemoteConfig/RemoteConfigParameter.h"

#include <algorithm>

static const ComponentClass<FileRemoteConfigService> componentClass{"FileRemoteConfigService"};

namespace
{
constexpr const char* RemoteConfigFile = "Config/RemoteConfig";

// A wrong value is told and keeps its default.
IRemoteConfigService::Values ReadValues()
{
    DataReader reader(RemoteConfigFile);
    const DataValue file = reader.Parse();
    if (!file.IsObject())
        throw DataError(std::string(RemoteConfigFile) + ": must be an object with values");
    IRemoteConfigService::Values values;
    std::vector<RemoteConfigParameter> parameters = RemoteConfigParameter::Defaults();
    for (int i = 0; i < file.Size(); ++i)
    {
        const std::string& key = file.KeyAt(i);
        const DataValue value = file.At(i);
        const std::string text = value.IsText() ? value.Text() : value.ToText();
        const auto parameter = std::ranges::find(parameters, key, &RemoteConfigParameter::Key);
        if (parameter == parameters.end())
            Log::Error("{}: {}: there is no such setting", RemoteConfigFile, key);
        else if (value.IsList() || value.IsObject() || value.IsNull() || !parameter->Parse(text))
            Log::Error("{}: {}: must be {}", RemoteConfigFile, key, parameter->TypeText());
        else
            values[key] = text;
    }
    return values;
}
}

void FileRemoteConfigService::SetDefaults(const Values& defaults, std::function<void()> done)
{
    active = defaults;
    done();
}

void FileRemoteConfigService::Fetch(std::function<void(const RemoteFetch&)> done)
{
    const RemoteFetch failure{RemoteFetch::Ending::Faulted, RemoteFetchStatus::Failure};
    if (!ContentFiles::Exists(RemoteConfigFile))
        return done(failure);
    try
    {
        fetched = ReadValues();
    }
    catch (const DataError& error)
    {
        Log::Error("{}", error.what());
        return done(failure);
    }
    done({});
}

void FileRemoteConfigService::Activate(std::function<void()> done)
{
    for (const auto& [key, value] : fetched)
        active[key] = value;
    done();
}

std::string FileRemoteConfigService::GetValue(const std::string& key) const
{
    const auto value = active.find(key);
    return value == active.end() ? std::string() : value->second;
}
