/*
 * Loads assets by name, keeps them and undoes loads that fail. Get returns a known asset or has
 * Read make one, either through the loader for the file's ending or through Create, which fills an
 * object from data. Loads nest when assets name each other, and only the outermost one resolves
 * templates, after which the waiting readers are done. `all` owns the assets, while byFile and
 * waitingAssets merely point to them.
 */
#include "Engine/Data/Assets.h"

#include "Engine/Data/AssetCheck.h"
#include "Engine/Data/Templates.h"
#include "Engine/Objects/SceneObject.h"

#include <filesystem>
#include <set>
#include <unordered_map>

namespace
{
// A local static, since asset classes register from other source files during static
// initialisation, in no fixed order.
std::unordered_map<std::string, AssetClassInfo*>& Classes()
{
    static std::unordered_map<std::string, AssetClassInfo*> classes;
    return classes;
}

std::unordered_map<std::string, AssetFiles::Load>& FileKinds()
{
    static std::unordered_map<std::string, AssetFiles::Load> kinds;
    return kinds;
}

// Assets that may name templates, which are looked up when no template is being read: the two may name each other.
struct WaitingAsset
{
    const Asset* asset;
    std::unique_ptr<DataReader> reader;
};
std::vector<WaitingAsset> waitingAssets;

std::unordered_map<std::string, Asset*> byFile;

// Files that could not be read while others are being read: told once, not for each use.
std::set<std::string> brokenAssets;
// Counts nested calls of Get; the outermost runs at 1. The next one counts nested calls of
// ReadApart.
int depth = 0;
int entryDepth = 0;
}

AssetClassInfo::AssetClassInfo(std::string name, size_t size, std::unique_ptr<Asset> (*create)())
    : name(std::move(name)), size(size), create(create)
{
    // The map keeps this object's address, so it must stay in place, as the static AssetClass
    // objects do.
    if (!Classes().emplace(this->name, this).second)
        throw std::logic_error("Two asset classes are named " + this->name);
}

AssetFiles::AssetFiles(std::string ending, Load load)
{
    // When an ending is registered twice, the first loader stays.
    FileKinds().emplace(std::move(ending), load);
}

Asset& Assets::Get(const std::string& name)
{
    if (const auto found = byFile.find(name); found != byFile.end())
        return *found->second;
    if (brokenAssets.contains(name))
        throw DataError(name + ": has errors");

    // Whatever joins `all` from here on belongs to this load and is forgotten if it fails.
    const size_t before = all.size();
    ++depth;
    try
    {
        Asset& asset = Read(name);
        // Still inside the try, so a template that fails undoes the whole load.
        if (depth == 1)
            ResolveTemplates();
        // Broken names are remembered only until the outermost load ends. A later Get then tries
        // the file again.
        if (--depth == 0)
            brokenAssets.clear();
        return asset;
    }
    catch (...)
    {
        ForgetSince(before);
        brokenAssets.insert(name);
        if (--depth == 0)
            brokenAssets.clear();
        throw;
    }
}

Asset& Assets::Read(const std::string& name)
{
    // "cars/van.png" gives ".png" and needs a registered loader; "cars/van" gives an empty ending
    // and is read as data.
    const std::string ending = std::filesystem::path(name).extension();
    if (!ending.empty())
    {
        const auto kind = FileKinds().find(ending);
        if (kind == FileKinds().end())
            throw DataError(name + ": files that end with '" + ending + "' are not known");
        std::unique_ptr<Asset> asset = kind->second(name);
        asset->fileName = name;
        return *(byFile[name] = &Add(std::move(asset)));
    }

    auto reader = std::make_unique<DataReader>(name);
    Asset* asset = Create(reader->Parse(), *reader, name);
    reader->Finish();
    // The reader is kept because it still holds the references to resolve.
    waitingAssets.push_back({asset, std::move(reader)});
    return *asset;
}

void Assets::ResolveTemplates()
{
    while (!waitingAssets.empty() && !Templates::IsReading())
    {
        // Taken off the list first, since resolving can read further assets that use the same
        // list.
        const WaitingAsset next = std::move(waitingAssets.back());
        waitingAssets.pop_back();
        // Forgotten assets remain in `all`, so this pointer is still valid.
        if (next.asset->isBroken)
            continue;
        next.reader->ResolveReferences({});
        next.reader->Finish();
    }
}

Asset* Assets::Make(const DataValue& value, DataReader& reader)
{
    return Create(value, reader, "");
}

void Assets::ReadApart(const std::function<void()>& read)
{
    // Sets the state of the surrounding load aside, so that a Get within starts at depth 0 and
    // resolves its own templates. The destructor restores it on success and failure alike, and
    // adds what is still waiting to the outer list.
    struct Aside
    {
        std::vector<WaitingAsset> waiting = std::exchange(waitingAssets, {});
        std::set<std::string> broken = std::exchange(brokenAssets, {});
        int outerDepth = std::exchange(depth, 0);

        Aside() { ++entryDepth; }
        ~Aside()
        {
            --entryDepth;
            std::ranges::move(waitingAssets, std::back_inserter(waiting)); // while templates are being read
            waitingAssets = std::move(waiting);
            brokenAssets = std::move(broken);
            depth = outerDepth;
        }
    } aside;

    const size_t before = all.size();
    try
    {
        read();
    }
    catch (...)
    {
        ForgetSince(before);
        throw;
    }
}

// What was read since then may refer to what turned out wrong, so it must be read again, too.
void Assets::ForgetSince(size_t count)
{
    for (size_t i = count; i < all.size(); ++i)
    {
        // Marked instead of deleted, as others may still point to it. Assets described within a
        // file have an empty name, which is never a key in byFile.
        all[i]->isBroken = true;
        byFile.erase(all[i]->fileName);
    }
}

bool Assets::IsReadingEntry()
{
    return entryDepth > 0;
}

Asset* Assets::Create(const DataValue& value, DataReader& reader, const std::string& fileName)
{
    if (!value.Has("class") || !value["class"].IsText())
    {
        reader.Error("an asset must name its \"class\"");
        return nullptr;
    }
    const auto found = Classes().find(value["class"].Text());
    if (found == Classes().end())
    {
        reader.Error("there is no asset class '" + value["class"].Text() + "'");
        return nullptr;
    }

    AssetClassInfo& info = *found->second;
    Asset& asset = Add(info.create());
    asset.fileName = fileName;

    // Known before it is read, so that two assets can refer to each other.
    if (!fileName.empty())
        byFile[fileName] = &asset;
    // The first asset of a class serves to build the field list that all later ones share.
    if (!info.isDescribed)
    {
        info.fields = FieldList::Of(asset, info.name, info.size);
        info.isDescribed = true;
    }
    info.fields.Read(value, &asset, reader);
    if (!reader.HasErrors())
    {
        // Turns a DataError into an error of the reader, told like those of the fields. Other
        // exceptions pass through.
        try
        {
            asset.Loaded();
        }
        catch (const DataError& error)
        {
            reader.Error(error.what());
        }
    }
    AssetChecks::RunLater(asset, reader);
    asset.isBroken = reader.HasErrors();
    return &asset;
}

void Assets::Clear()
{
    // Everything that points to assets goes before the assets themselves.
    waitingAssets.clear();
    DataReader::ForgetWaitingNames();
    byFile.clear();
    all.clear();
}
