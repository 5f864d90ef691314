#pragma once

#include "Engine/Data/Assets.h"

#include <string>

// A field that names a file which its owner can do without. The file is read when it is asked for, so a fault in it is
// told and costs nothing else.
class DispensableFile
{
public:
    // None when it isn't set or is wrong.
    SceneObject* FindTemplate() const;
    template <class T>
    T* FindAsset() const
    {
        T* asset = nullptr;
        Try([&] { asset = &Assets::Get<T>(name); });
        return asset;
    }

    friend bool ReadField(const DataValue& value, DispensableFile& field, DataReader& reader);

private:
    void Try(const std::function<void()>& read) const;

    mutable std::string name; // emptied once it has turned out wrong
};
