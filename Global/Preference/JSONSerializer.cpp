#include "Global/Preference/JSONSerializer.h"

#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<JSONSerializer> componentClass{"JSONSerializer"};

namespace
{
// Holds what is no object, so that there is room for the type beside it.
constexpr std::string_view ContentMember = "$content";

void ReadContent(const DataValue& stored, const FieldType& type, void* value, DataReader& reader)
{
    reader.SetForeign();
    type.Read(stored.IsObject() && stored.Has(ContentMember) ? stored[ContentMember] : stored, value, reader);
    reader.Finish();
}
}

std::string JSONSerializer::Serialize(const StoredValue& value) const
{
    if (!value.HasValue())
        return "null";
    std::string json;
    value.Type()->Fields().Write(value.Data(), json);

    if (json.front() != '{')
        json = "{\"" + std::string(ContentMember) + "\":" + json;
    else
        json.pop_back();
    if (json.size() > 1)
        json += ',';
    return json + "\"" + std::string(TypeMember) + "\":\"" + value.Type()->Name() + "\"}";
}

StoredValue JSONSerializer::Deserialize(std::string_view text) const
{
    DataReader reader("stored value");
    const DataValue stored = reader.Parse(text);
    if (stored.IsNull())
        return {};
    if (!stored.IsObject() || !stored.Has(TypeMember) || !stored[TypeMember].IsText())
        throw DataError("The stored value names no type");
    const StoredType* type = StoredType::Find(stored[TypeMember].Text());
    if (!type)
        throw DataError("Nothing of the stored type '" + stored[TypeMember].Text() + "' is known");

    const std::shared_ptr<void> value = type->Create();
    ReadContent(stored, type->Fields(), value.get(), reader);
    return StoredValue(*type, value);
}

void JSONSerializer::Deserialize(std::string_view text, const FieldType& type, void* value) const
{
    DataReader reader("text");
    ReadContent(reader.Parse(text), type, value, reader);
}
