#pragma once

#include <string>

class SceneObject;

// Objects in files of their own, made to be copied. A template lies in no scene, and its components get no callbacks.
class Templates
{
public:
    // Loads a file once; later calls return the same object. Fails with a DataError.
    static SceneObject& Get(const std::string& name);

    static bool IsReading();

private:
    friend class World;
    static void Clear();
};
