#pragma once

#include <any>
#include <optional>
#include <stdexcept>

// A stored value was asked for as a type that it cannot become.
class InvalidConversion : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// A value of any type that the game stores: booleans, numbers, texts, dates, enums with names, and lists, sets and maps
// of these; records with an operation Describe; or no value, from an empty std::optional.
class StoredValue
{
public:
    StoredValue() = default;
    template <class T>
    explicit StoredValue(const T& value) : value(value)
    {
    }

    // Refers to a value that its owner keeps.
    template <class T>
    static StoredValue InPlace(const T& value)
    {
        return StoredValue(value);
    }

    bool HasValue() const { return value.has_value(); }

    // None when the stored text turns out to be damaged.
    template <class T>
    std::optional<T> Get() const
    {
        return std::any_cast<T>(value);
    }

private:
    std::any value;
};
