#include "Engine/Data/DataReader.h"

#include "Engine/Data/Assets.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/DataWalk.h"
#include "Engine/Data/NameKind.h"
#include "Engine/Data/Templates.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/SceneObject.h"

#include <fmt/ranges.h>
#include <nlohmann/json.hpp>

namespace
{
constexpr int DeepestNesting = 64;
constexpr size_t LargestFile = 64 << 20;
constexpr size_t MostErrorsTold = 50;
constexpr int MostObjects = 200'000;

struct WaitingName
{
    const NameKind* kind;
    std::string name;
    std::string message;
};
std::vector<WaitingName> waitingNames;
}

DataReader::DataReader(std::string file) : file(std::move(file)) {}
DataReader::~DataReader() = default;

DataValue DataReader::Parse()
{
    const DataValue value = Parse(ContentFiles::Read(file));
    DataWalk::LeaveOutEmptyEntries(file, value);
    return value;
}

DataValue DataReader::Parse(std::string_view text)
{
    if (text.size() > LargestFile)
        throw DataError(file + ": larger than 64 MB");
    const auto checkDepth = [&](int depth, nlohmann::ordered_json::parse_event_t, nlohmann::ordered_json&)
    {
        if (depth > DeepestNesting)
            throw DataError(file + ": nested deeper than 64 levels");
        return true;
    };
    try
    {
        json = std::make_unique<nlohmann::ordered_json>(nlohmann::ordered_json::parse(text, checkDepth, true, true));
    }
    catch (const nlohmann::ordered_json::exception& error)
    {
        const std::string_view what = error.what(); // "[json.exception...] parse error at line ..."
        throw DataError(fmt::format("{}: {}", file, what.substr(what.find("] ") + 2)));
    }
    return *json;
}

std::string DataReader::WithPlace(std::string_view message) const
{
    return places.empty() ? fmt::format("{}: {}", file, message)
                          : fmt::format("{}: {}: {}", file, fmt::join(places, "."), message);
}

void DataReader::Error(std::string_view message)
{
    errors.push_back(WithPlace(message));
}

void DataReader::Finish() const
{
    if (errors.empty())
        return;
    const size_t told = std::min(errors.size(), MostErrorsTold);
    std::string text = fmt::format("{}", fmt::join(errors.begin(), errors.begin() + told, "\n"));
    if (told < errors.size())
        text += fmt::format("\n{}: {} more errors", file, errors.size() - told);
    throw DataError(text);
}

void DataReader::ReadReference(const DataValue& value, const TypeKey* component, void* field, SetReference set)
{
    if (value.IsNull())
        return set(field, nullptr);
    if (!value.IsText() && !value.IsObject())
        return Error("must be the path of an object, or an object");
    ReadLater(
        [=, this](SceneObject* owner)
        {
            SceneObject* object = nullptr;
            if (value.IsText())
                object = FindObject(value.Text(), owner);
            else
            {
                // A template described on the spot has a reader of its own: its paths begin at its top.
                DataReader part(file);
                part.places = places;
                object = Templates::Make(value, part);
                errors.insert(errors.end(), part.errors.begin(), part.errors.end());
                if (!object)
                    return;
            }

            if (!object)
                Error(fmt::format("there is no object '{}'", value.Text()));
            else if (!component)
                set(field, object);
            else if (void* found = object->GetComponent(*component))
                set(field, found);
            else
                Error(fmt::format("object '{}' has no {}", object->Name(), component->Name()));
        });
}

void DataReader::ReadLater(std::function<void(SceneObject* owner)> resolve)
{
    later.push_back({std::move(resolve), places, owner});
}

SceneObject* DataReader::FindObject(std::string_view path, SceneObject* from) const
{
    if (path.starts_with('/'))
    {
        const size_t colon = path.find(':');
        SceneObject& root = Templates::Get(std::string(path.substr(1, colon - 1)));
        return colon == std::string_view::npos ? &root : root.Find(path.substr(colon + 1));
    }

    if (path.starts_with('.'))
    {
        SceneObject* object = from;
        while (object && path.starts_with('.'))
        {
            const bool isAbove = path.starts_with("..");
            if (isAbove)
                object = object->Parent();
            path.remove_prefix(isAbove ? 2 : 1);
            if (path.starts_with('/'))
                path.remove_prefix(1);
        }
        if (object || path.empty())
            return path.empty() ? object : object->Find(path);
        // Above a root object is the top of the file.
    }

    const size_t slash = path.find('/');
    for (const auto& object : *top)
        if (object->Name() == path.substr(0, slash))
            return slash == std::string_view::npos ? object.get() : object->Find(path.substr(slash + 1));
    return nullptr;
}

void DataReader::ResolveReferences(const std::vector<std::unique_ptr<SceneObject>>& topObjects)
{
    top = &topObjects;
    for (size_t i = 0; i < later.size(); ++i) // one may add others
    {
        Later entry = std::move(later[i]);
        places = std::move(entry.places);
        try
        {
            entry.resolve(entry.owner);
        }
        catch (const DataError& error)
        {
            Error(fmt::format("cannot be used:\n{}", error.what()));
        }
    }
    places.clear();
    later.clear();
}

void DataReader::CountObjects(int more)
{
    objectCount += more;
    if (objectCount > MostObjects)
        throw DataError(fmt::format("{}: has more than {} objects", file, MostObjects));
}

Asset* DataReader::ReadAsset(const DataValue& value)
{
    try
    {
        if (value.IsText())
        {
            if (value.Text().starts_with('/'))
            {
                // A wrong picture or sound is replaced by its loader, who doesn't know who asked for it.
                const auto errorsBefore = Log::ErrorCount();
                Asset& asset = Assets::Get(value.Text().substr(1));
                if (Log::ErrorCount() > errorsBefore && value.Text().find('.') != std::string::npos)
                    Log::Error("{}", WithPlace(fmt::format("'{}' cannot be used", value.Text())));
                return &asset;
            }
            Error(fmt::format("'{}' is not the name of a file: those begin with '/'", value.Text()));
        }
        else if (value.IsObject())
            return Assets::Make(value, *this);
        else
            Error("must be an asset");
    }
    catch (const DataError& error)
    {
        Error(fmt::format("cannot be used:\n{}", error.what()));
    }
    return nullptr;
}

void DataReader::ReadEntries(const DataValue& value, const EntryList& entries)
{
    if (!value.IsList())
        return Error("must be a list");
    ReadLater(
        [=, this](SceneObject*)
        {
            for (int i = 0; i < value.Size(); ++i)
                ReadEntry(value.At(i), entries, DataWalk::EntryPlace(value.At(i), i));
        });
}

void DataReader::ReadEntry(const DataValue& value, const EntryList& entries, const std::string& place)
{
    DataReader entry(file);
    entry.places = places;
    entry.places.push_back(place);
    entry.owner = owner;
    try
    {
        Assets::ReadApart(
            [&]
            {
                entries.add(entries.list, value, entry);
                entry.ResolveReferences(*top);
                entry.Finish();
            });
    }
    catch (const DataError& error)
    {
        entries.removeLast(entries.list);
        Log::Error("{}", error.what());
    }
}

void DataReader::CheckNames(const DataValue& value, const NameKind& kind)
{
    if (value.IsText())
        return CheckName(value.Text(), kind);
    for (int i = 0; (value.IsList() || value.IsObject()) && i < value.Size(); ++i)
    {
        const Place place(*this, value.IsList() ? fmt::format("[{}]", i) : value.KeyAt(i));
        CheckNames(value.At(i), kind);
    }
}

void DataReader::CheckName(const std::string& name, const NameKind& kind)
{
    if (name.empty() || (kind.IsKnown() && kind.Has(name)))
        return;
    const std::string fault = fmt::format("there is no {} '{}'", kind.Title(), name);
    if (!kind.IsKnown())
        waitingNames.push_back({&kind, name, WithPlace(fault)});
    else if (Assets::IsReadingEntry())
        Error(fault);
    else
        Log::Error("{}", WithPlace(fault));
}

void DataReader::CheckWaitingNames()
{
    std::erase_if(waitingNames,
                  [](const WaitingName& waiting)
                  {
                      if (!waiting.kind->IsKnown())
                          return false;
                      if (!waiting.kind->Has(waiting.name))
                          Log::Error("{}", waiting.message);
                      return true;
                  });
}

void DataReader::ForgetWaitingNames()
{
    waitingNames.clear();
}
