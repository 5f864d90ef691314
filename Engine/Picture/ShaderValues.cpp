#include "Engine/Picture/ShaderValues.h"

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
