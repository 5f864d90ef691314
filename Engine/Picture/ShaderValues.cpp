#include "Engine/Picture/ShaderValues.h"

#include "Engine/Data/Assets.h"
#include "Engine/Data/Fields.h"
#include "Engine/Picture/Texture.h"

#include <string>
#include <unordered_map>

int ShaderValues::IdOf(std::string_view name)
{
    static std::unordered_map<std::string, int> ids;
    return ids.emplace(name, static_cast<int>(ids.size())).first->second;
}

ShaderValues& ShaderValues::Global()
{
    static ShaderValues global;
    return global;
}

ShaderValues::Value& ShaderValues::Make(int id)
{
    if (const Value* value = Find(id))
        return const_cast<Value&>(*value);
    return values.emplace_back(Value{id});
}

void ShaderValues::SetVector(int id, const Vector4& value)
{
    Make(id).vector = value;
}

void ShaderValues::SetMatrix(int id, const Matrix4& value)
{
    Make(id).matrix = value;
}

void ShaderValues::SetTexture(int id, Texture* value)
{
    Make(id).texture = value;
}

Vector4 ShaderValues::GetVector(int id) const
{
    const Value* value = Find(id);
    return value ? value->vector : Vector4{};
}

Colour ShaderValues::GetColour(int id) const
{
    const Vector4 vector = GetVector(id);
    return {vector.x, vector.y, vector.z, vector.w};
}

Texture* ShaderValues::GetTexture(int id) const
{
    const Value* value = Find(id);
    return value ? value->texture.Get() : nullptr;
}

void ShaderValues::Clear()
{
    values.clear();
}

namespace
{
void ReadValue(const DataValue& value, int id, ShaderValues& values, DataReader& reader)
{
    Vector4 vector;
    if (value.IsNumber())
        return values.SetFloat(id, static_cast<float>(value.Number()));
    if (value.IsList() && value.Size() <= 4)
    {
        for (int i = 0; i < value.Size(); ++i)
            ReadField(value.At(i), (&vector.x)[i], reader);
        return values.SetVector(id, vector);
    }
    Colour colour;
    if (value.IsText() && Colour::Parse(value.Text(), colour))
        return values.SetColour(id, colour);
    if (Texture* texture = dynamic_cast<Texture*>(reader.ReadAsset(value)))
        return values.SetTexture(id, texture);
    reader.Error("must be a number, a list of up to 4, a colour or a texture");
}
}

bool ReadField(const DataValue& value, ShaderValues& field, DataReader& reader)
{
    if (!value.IsObject())
    {
        reader.Error("must be an object with values");
        return false;
    }
    for (int i = 0; i < value.Size(); ++i)
    {
        const DataReader::Place place(reader, value.KeyAt(i));
        ReadValue(value.At(i), ShaderValues::IdOf(value.KeyAt(i)), field, reader);
    }
    return true;
}
