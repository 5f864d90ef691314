#pragma once

#include <string>

class DataReader;
class DataValue;
class SceneObject;

// Objects in files of their own, made to be copied. A template lies in no scene, and its components get no callbacks.
class Templates
{
public:
    // Loads a file once; later calls return the same object. Fails with a DataError.
    static SceneObject& Get(const std::string& name);

    // A template described within another file. None after an error.
    static SceneObject* Make(const DataValue& value, DataReader& reader);

    static bool IsReading();

private:
    friend class World;
    static void Clear();
};
