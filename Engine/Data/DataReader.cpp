#include "Engine/Data/DataReader.h"

#include "Engine/Data/Assets.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/Templates.h"
#include "Engine/Objects/SceneObject.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace
{
constexpr int DeepestNesting = 64;
constexpr size_t LargestFile = 64 << 20;
constexpr size_t MostErrorsTold = 50;
constexpr int MostObjects = 200'000;
}

DataReader::DataReader(std::string file) : file(std::move(file)) {}
DataReader::~DataReader() = default;

DataValue DataReader::Parse()
{
    return Parse(ContentFiles::Read(file));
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
        throw DataError(file + ": " + error.what());
    }
    return *json;
}

std::string DataReader::CurrentPlace() const
{
    return fmt::format("{}", fmt::join(places, "."));
}

void DataReader::Error(std::string_view message)
{
    const std::string place = CurrentPlace();
    errors.push_back(place.empty() ? fmt::format("{}: {}", file, message)
                                   : fmt::format("{}: {}: {}", file, place, message));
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
    for (Later& entry : later)
    {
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
                return &Assets::Get(value.Text().substr(1));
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
