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
}

DataReader::DataReader(std::string file) : file(std::move(file)) {}
DataReader::~DataReader() = default;

DataValue DataReader::Parse()
{
    const std::string text = ContentFiles::Read(file);
    if (text.size() > LargestFile)
        throw DataError(file + ": larger than 64 MB");
    const auto checkDepth = [&](int depth, nlohmann::ordered_json::parse_event_t, nlohmann::ordered_json&) {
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
    ErrorAt(CurrentPlace(), message);
}

void DataReader::ErrorAt(const std::string& place, std::string_view message)
{
    errors.push_back(place.empty() ? fmt::format("{}: {}", file, message) : fmt::format("{}: {}: {}", file, place, message));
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
    if (!value.IsText())
        return Error("must be the path of an object");
    references.push_back({value.Text(), CurrentPlace(), owner, component, field, set});
}

SceneObject* DataReader::Resolve(const Reference& reference, const std::vector<std::unique_ptr<SceneObject>>& top)
{
    std::string_view path = reference.path;
    if (path.starts_with('/'))
    {
        const size_t colon = path.find(':');
        SceneObject& root = Templates::Get(std::string(path.substr(1, colon - 1)));
        return colon == std::string_view::npos ? &root : root.Find(path.substr(colon + 1));
    }

    if (path.starts_with('.'))
    {
        SceneObject* object = reference.owner;
        while (object && path.starts_with('.'))
        {
            const bool isAbove = path.starts_with("..");
            if (isAbove)
                object = object->Parent();
            path.remove_prefix(isAbove ? 2 : 1);
            if (path.starts_with('/'))
                path.remove_prefix(1);
        }
        return !object || path.empty() ? object : object->Find(path);
    }

    const size_t slash = path.find('/');
    for (const auto& object : top)
        if (object->Name() == path.substr(0, slash))
            return slash == std::string_view::npos ? object.get() : object->Find(path.substr(slash + 1));
    return nullptr;
}

void DataReader::ResolveReferences(const std::vector<std::unique_ptr<SceneObject>>& top)
{
    for (const Reference& reference : references)
    {
        try
        {
            SceneObject* object = Resolve(reference, top);
            if (!object)
                ErrorAt(reference.place, fmt::format("there is no object '{}'", reference.path));
            else if (!reference.component)
                reference.set(reference.field, object);
            else if (void* component = object->GetComponent(*reference.component))
                reference.set(reference.field, component);
            else
                ErrorAt(reference.place,
                        fmt::format("object '{}' has no {}", reference.path, reference.component->Name()));
        }
        catch (const DataError& error)
        {
            ErrorAt(reference.place, fmt::format("'{}' cannot be used:\n{}", reference.path, error.what()));
        }
    }
    references.clear();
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
