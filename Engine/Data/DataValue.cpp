#include "Engine/Data/DataValue.h"

#include <nlohmann/json.hpp>

bool DataValue::IsNull() const
{
    return json->is_null();
}
bool DataValue::IsBool() const
{
    return json->is_boolean();
}
bool DataValue::IsNumber() const
{
    return json->is_number();
}
bool DataValue::IsInteger() const
{
    return json->is_number_integer() && !(json->is_number_unsigned() && json->get<uint64_t>() > INT64_MAX);
}
bool DataValue::IsText() const
{
    return json->is_string();
}
bool DataValue::IsList() const
{
    return json->is_array();
}
bool DataValue::IsObject() const
{
    return json->is_object();
}

bool DataValue::Bool() const
{
    return json->get<bool>();
}
double DataValue::Number() const
{
    return json->get<double>();
}
int64_t DataValue::Integer() const
{
    return json->get<int64_t>();
}
const std::string& DataValue::Text() const
{
    return json->get_ref<const std::string&>();
}

std::string DataValue::ToText() const
{
    return json->dump();
}

int DataValue::Size() const
{
    return static_cast<int>(json->size());
}

DataValue DataValue::At(int index) const
{
    return json->is_object() ? std::next(json->begin(), index).value() : (*json)[index];
}

const std::string& DataValue::KeyAt(int index) const
{
    return std::next(json->begin(), index).key();
}
bool DataValue::Has(std::string_view key) const
{
    return json->is_object() && json->contains(std::string(key));
}
DataValue DataValue::operator[](std::string_view key) const
{
    return json->at(std::string(key));
}
