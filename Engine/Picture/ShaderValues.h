#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Matrix4.h"
#include "Engine/Objects/Ref.h"

#include <string_view>
#include <vector>

class Texture;

// Values for shaders by name. A shader looks for each of its uniforms among the values of the renderer, then of the
// material, then among those for all; a number that nobody gives is 0, a texture white.
class ShaderValues
{
public:
    // Names are turned into numbers once, such as `static const int color = ShaderValues::IdOf("_Color");`
    static int IdOf(std::string_view name);

    // For all shaders.
    static ShaderValues& Global();

    void SetFloat(int id, float value) { SetVector(id, {value, 0.0f, 0.0f, 0.0f}); }
    void SetColour(int id, const Colour& value) { SetVector(id, {value.r, value.g, value.b, value.a}); }
    void SetVector(int id, const Vector4& value);
    void SetMatrix(int id, const Matrix4& value);
    void SetTexture(int id, Texture* value);

    bool Has(int id) const { return Find(id) != nullptr; }
    float GetFloat(int id) const { return GetVector(id).x; }
    Colour GetColour(int id) const;
    Vector4 GetVector(int id) const;
    Texture* GetTexture(int id) const;

    bool IsEmpty() const { return values.empty(); }
    void Clear();

private:
    friend class DrawList;
    friend class ShaderProgram;

    struct Value
    {
        int id;
        Vector4 vector;
        Ref<Texture> texture;
        Matrix4 matrix;
    };

    const Value* Find(int id) const
    {
        for (const Value& value : values)
            if (value.id == id)
                return &value;
        return nullptr;
    }
    Value& Make(int id);

    std::vector<Value> values;
};

class DataReader;
class DataValue;

// {"_Color": "#ff8000", "_Gloss": 0.5, "_Range": [1, 2], "_MainTex": "/Pictures/Wall.png"}
bool ReadField(const DataValue& value, ShaderValues& field, DataReader& reader);
