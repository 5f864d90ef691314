#include "Engine/Data/Templates.h"

#include "Engine/Data/Assets.h"
#include "Engine/Data/SceneReader.h"
#include "Engine/Objects/SceneObject.h"

#include <map>
#include <set>
#include <vector>

namespace
{
std::map<std::string, std::unique_ptr<SceneObject>> templates;
std::vector<std::unique_ptr<SceneObject>> withoutFile;

// Templates whose references are being looked up: they may refer to each other.
std::vector<std::pair<std::string, SceneObject*>> beingRead;

// In the order in which they were completed.
std::vector<std::string> completed;

// Those that could not be read while others are being read: told once, not for each use.
std::set<std::string> brokenTemplates;
}

SceneObject& Templates::Get(const std::string& name)
{
    if (const auto found = templates.find(name); found != templates.end())
        return *found->second;
    for (const auto& [reading, object] : beingRead)
        if (reading == name)
        {
            if (!object)
                throw DataError(name + ": contains itself");
            return *object;
        }

    if (brokenTemplates.contains(name))
        throw DataError(name + ": has errors");

    beingRead.emplace_back(name, nullptr);
    const size_t completedBefore = completed.size();
    std::unique_ptr<SceneObject> object;
    try
    {
        object = SceneReader::ReadTemplate(name, [](SceneObject& object) { beingRead.back().second = &object; });
    }
    catch (...)
    {
        // What was read meanwhile may refer to this one, so it goes too.
        for (; completed.size() > completedBefore; completed.pop_back())
            templates.erase(completed.back());
        beingRead.pop_back();
        brokenTemplates.insert(name);
        if (beingRead.empty())
            brokenTemplates.clear();
        throw;
    }
    beingRead.pop_back();
    if (beingRead.empty())
        brokenTemplates.clear();
    completed.push_back(name);
    SceneObject& result = *(templates[name] = std::move(object));
    Assets::ResolveTemplates();
    return result;
}

SceneObject* Templates::Make(const DataValue& value, DataReader& reader)
{
    std::unique_ptr<SceneObject> object = SceneReader::ReadTemplate(value, reader);
    if (reader.HasErrors())
        return nullptr;
    return withoutFile.emplace_back(std::move(object)).get();
}

bool Templates::IsReading()
{
    return !beingRead.empty();
}

void Templates::Clear()
{
    templates.clear();
    withoutFile.clear();
    completed.clear();
}
