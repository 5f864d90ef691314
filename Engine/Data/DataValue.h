#pragma once

#include <nlohmann/json_fwd.hpp>

#include <cstdint>
#include <string>
#include <string_view>

// One value of a data file: a view into the parsed text, which the reader keeps.
class DataValue
{
public:
    DataValue(const nlohmann::ordered_json& json) : json(&json) {}

    bool IsNull() const;
    bool IsBool() const;
    bool IsNumber() const;
    bool IsInteger() const;
    bool IsText() const;
    bool IsList() const;
    bool IsObject() const;

    bool Bool() const;
    double Number() const;
    int64_t Integer() const;
    const std::string& Text() const;

    // As JSON.
    std::string ToText() const;

    // Of lists and objects.
    int Size() const;
    DataValue At(int index) const;

    // Of objects, in the order of the file.
    const std::string& KeyAt(int index) const;
    bool Has(std::string_view key) const;
    DataValue operator[](std::string_view key) const;

    const nlohmann::ordered_json& Json() const { return *json; }

private:
    const nlohmann::ordered_json* json;
};
