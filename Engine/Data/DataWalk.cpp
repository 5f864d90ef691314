#include "Engine/Data/DataWalk.h"

#include "Engine/Data/DataReader.h"
#include "Engine/Data/Templates.h"
#include "Engine/Log/Log.h"

#include <nlohmann/json.hpp>

#include <set>

namespace
{
// Values are views into what their reader owns, and nothing refers into a list before it is read.
template <class Condition>
void EraseEntries(const DataValue& list, Condition isErased)
{
    auto& json = const_cast<nlohmann::ordered_json&>(list.Json());
    for (int i = 0, index = 0; i < list.Size(); ++index)
        if (isErased(list.At(i), index))
            json.erase(static_cast<size_t>(i));
        else
            ++i;
}

std::string TextOfMember(const DataValue& object, std::string_view key)
{
    return object.Has(key) && object[key].IsText() ? object[key].Text() : "";
}

class WrongThings
{
public:
    explicit WrongThings(std::string file) : file(std::move(file)) {}

    // Returns the paths of those that were below the object, each as "Street/Bench/".
    std::vector<std::string> LeaveOutBelow(const DataValue& object)
    {
        std::vector<std::string> paths;
        if (!object.Has("children") || !object["children"].IsList())
            return paths;
        EraseEntries(object["children"],
                     [&](const DataValue& child, int)
                     {
                         const std::string path = TextOfMember(child, "name") + "/";
                         if (IsWrong(child))
                         {
                             paths.push_back(path);
                             return true;
                         }
                         for (const std::string& below : LeaveOutBelow(child))
                             paths.push_back(path + below);
                         return false;
                     });
        for (int i = 0; !paths.empty() && i < object.Size(); ++i)
            if (object.KeyAt(i) != "children")
                EraseReferences(object.At(i), paths);
        return paths;
    }

private:
    bool IsWrong(const DataValue& object)
    {
        const std::string source = TextOfMember(object, "template");
        if (source.empty() || wrongTemplates.contains(source))
            return !source.empty();
        try
        {
            Templates::Get(source.substr(source.starts_with('/') ? 1 : 0));
            return false;
        }
        catch (const DataError& error)
        {
            Log::Error("{}: {}.template: cannot be used:\n{}", file, TextOfMember(object, "name"), error.what());
            wrongTemplates.insert(source);
            return true;
        }
    }

    static void EraseReferences(const DataValue& value, const std::vector<std::string>& paths)
    {
        const auto leadsThere = [&](const DataValue& entry, int)
        {
            if (!entry.IsText() || !entry.Text().starts_with("./"))
                return false;
            const std::string named = entry.Text().substr(2) + "/";
            return std::ranges::any_of(paths, [&](const std::string& path) { return named.starts_with(path); });
        };
        if (value.IsList())
            EraseEntries(value, leadsThere);
        for (int i = 0; (value.IsList() || value.IsObject()) && i < value.Size(); ++i)
            EraseReferences(value.At(i), paths);
    }

    std::string file;
    std::set<std::string> wrongTemplates; // told once
};
}

std::string DataWalk::EntryPlace(const DataValue& entry, int index)
{
    for (int i = 0; entry.IsObject() && i < entry.Size(); ++i)
        if (entry.KeyAt(i) != "class" && entry.At(i).IsText())
            return entry.At(i).Text();
    return fmt::format("[{}]", index);
}

void DataWalk::VisitObjects(const DataValue& value, const VisitObject& visit, const std::string& place)
{
    if (value.IsObject())
        visit(value, place);
    for (int i = 0; (value.IsList() || value.IsObject()) && i < value.Size(); ++i)
    {
        const DataValue part = value.At(i);
        const bool isNumbers = part.IsList() && part.Size() > 0 && part.At(0).IsNumber();
        if (part.IsObject() || (part.IsList() && !isNumbers))
            VisitObjects(part, visit, place + (value.IsList() ? EntryPlace(part, i) : value.KeyAt(i)) + ".");
    }
}

void DataWalk::LeaveOutEmptyEntries(const std::string& file, const DataValue& value)
{
    VisitObjects(value,
                 [&](const DataValue& object, const std::string& place)
                 {
                     for (int i = 0; i < object.Size(); ++i)
                         if (object.At(i).IsList())
                             EraseEntries(object.At(i),
                                          [&](const DataValue& entry, int index)
                                          {
                                              if (entry.IsNull())
                                                  Log::Error("{}: {}{}.[{}]: must not be empty", file, place,
                                                             object.KeyAt(i), index);
                                              return entry.IsNull();
                                          });
                 });
}

void DataWalk::LeaveOutWrongThings(const std::string& file, const DataValue& objects)
{
    WrongThings things(file);
    for (int i = 0; i < objects.Size(); ++i)
        things.LeaveOutBelow(objects.At(i));
}
