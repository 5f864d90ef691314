/*
 * Collects checks from static objects and runs them on an asset once its reader has resolved what
 * it names.
 */
#include "Engine/Data/AssetCheck.h"

static auto& KnownAssetChecks()
{
    static std::vector<std::function<void(const Asset&, AssetFaults&)>> checks;
    return checks;
}

void AssetFaults::Require(bool isRight, std::string field, std::string_view message)
{
    if (isRight)
        return;
    const DataReader::Place place(reader, std::move(field));
    reader.Error(message);
}

AssetChecks::AssetChecks(std::function<void(const Asset&, AssetFaults&)> check)
{
    KnownAssetChecks().push_back(std::move(check));
}

void AssetChecks::RunLater(const Asset& asset, DataReader& reader)
{
    // The lambda holds references, so the asset and the reader must both live until the reader
    // calls it.
    reader.ReadLater(
        [&](SceneObject*)
        {
            if (reader.HasErrors())
                return; // what could not be read would be told again as missing
            AssetFaults faults(reader);
            // Each check sees every asset and passes over foreign classes itself.
            for (const auto& check : KnownAssetChecks())
                check(asset, faults);
        });
}
