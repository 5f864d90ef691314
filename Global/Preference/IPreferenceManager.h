#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/Preference/StoredValue.h"

#include <optional>
#include <string>
#include <string_view>

// Remembers values between runs of the game, each under a text key. What is saved reaches the device within three
// seconds.
class IPreferenceManager : public virtual IBean
{
public:
    // The value as it is now: a container that changes later must be saved again.
    template <class T>
    void SaveValue(std::string_view key, const T& value)
    {
        Save(key, StoredValue(value));
    }
    void SaveValue(std::string_view key, const char* value) { SaveValue(key, std::string(value)); }

    // For a large value that changes often: it is read from its owner when it is written to the device. The owner calls
    // this after each change, and outlives the store.
    template <class T>
    void SaveInPlace(std::string_view key, const T& value)
    {
        Save(key, StoredValue::InPlace(value));
    }

    // The stored value. A key without one gets the default, which is saved at once. Numbers and booleans convert into
    // each other; a value of another type is damaged, so a copy is kept and the default takes its place.
    template <class T>
    T LoadValue(std::string_view key, const T& defaultValue)
    {
        if (std::optional<T> value = LoadAs<T>(key))
            return *std::move(value);
        SaveValue(key, defaultValue);
        return defaultValue;
    }
    std::string LoadValue(std::string_view key, const char* defaultValue)
    {
        return LoadValue(key, std::string(defaultValue));
    }

    // The same without a default: none when nothing is stored.
    template <class T>
    std::optional<T> LoadValue(std::string_view key)
    {
        std::optional<T> value = LoadAs<T>(key);
        if (!value)
            Save(key, StoredValue());
        return value;
    }

    // Writes everything at once, for changes that must survive a sudden end.
    virtual void EmergencySave() = 0;

    virtual bool HasValue(std::string_view key) const = 0;

protected:
    virtual void Save(std::string_view key, StoredValue value) = 0;

    virtual StoredValue Load(std::string_view key) = 0;

    // What is stored under the key makes no sense and will be replaced.
    virtual void KeepDamaged(std::string_view key) = 0;

private:
    template <class T>
    std::optional<T> LoadAs(std::string_view key)
    {
        const StoredValue stored = Load(key);
        if (!stored.HasValue())
            return std::nullopt;
        try
        {
            return stored.Get<T>();
        }
        catch (const std::exception&) // which may quote what is secret
        {
            KeepDamaged(key);
            return std::nullopt;
        }
    }
};
