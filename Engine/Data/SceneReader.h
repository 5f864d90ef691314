#pragma once

#include "Engine/Data/DataReader.h"

#include <memory>
#include <string>

class ComponentClassInfo;
class Scene;
class SceneObject;

// Turns data files into objects. All errors of a file are reported together, and nothing of it remains then.
class SceneReader
{
public:
    // The scene does not run yet.
    static std::unique_ptr<Scene> ReadScene(const std::string& name, const std::string& file);

    // Calls known(object) before references are looked up, so that the template can be found meanwhile.
    static std::unique_ptr<SceneObject> ReadTemplate(const std::string& file, void (*known)(SceneObject&));

    // A template within another file. Its errors are the reader's.
    static std::unique_ptr<SceneObject> ReadTemplate(const DataValue& value, DataReader& reader,
                                                     void (*known)(SceneObject&) = nullptr);

private:
    static std::unique_ptr<SceneObject> ReadObject(const DataValue& value, const std::string& place,
                                                   DataReader& reader);
    static const SceneObject* FindTemplate(const DataValue& value, DataReader& reader);
    static void Apply(const DataValue& value, SceneObject& object, DataReader& reader);
    static void ReadComponents(const DataValue& value, SceneObject& object, DataReader& reader);
    static void ReadComponent(const ComponentClassInfo& info, const DataValue& value, SceneObject& object,
                              DataReader& reader);
    static void AddMissingComponents(SceneObject& object);
    static void ReadChildren(const DataValue& value, SceneObject& object, DataReader& reader);
    static void CheckRequiredComponents(const SceneObject& object, DataReader& reader);
};
