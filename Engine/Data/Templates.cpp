#include "Engine/Data/Templates.h"

#include "Engine/Data/SceneReader.h"
#include "Engine/Objects/SceneObject.h"

#include <map>

namespace
{
std::map<std::string, std::unique_ptr<SceneObject>> templates;

// Templates whose references are being looked up: they may refer to each other.
std::vector<std::pair<std::string, SceneObject*>> beingRead;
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

    beingRead.emplace_back(name, nullptr);
    std::unique_ptr<SceneObject> object;
    try
    {
        object = SceneReader::ReadTemplate(name, [](SceneObject& object) { beingRead.back().second = &object; });
    }
    catch (...)
    {
        beingRead.pop_back();
        throw;
    }
    beingRead.pop_back();
    return *(templates[name] = std::move(object));
}

void Templates::Clear()
{
    templates.clear();
}
