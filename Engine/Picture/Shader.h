#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Picture/ShaderProgram.h"

#include <memory>
#include <string>
#include <vector>

struct ShaderVariant
{
    int pass = 0;
    bool isSkinned = false;
    bool isShadow = false;
};

// A .glsl file in Content/Shaders/, for OpenGL ES 3. One file holds both stages:
//
//     #include "Light.glsl"              a file beside it
//     object vec4 _Color = 1 1 1 1;      differs from object to object; see below
//     uniform sampler2D _MainTex;        the same for a material
//     passed vec2 uv;                    from the vertex to the fragment stage
//     #vertex
//     void main() { ... }
//     #fragment
//     out vec4 colour;
//     void main() { ... }
//
// `object` values are given by renderers, else by the material. Objects that differ in nothing else are drawn
// together. Other values that a renderer gives cost a drawing call of its own.
//
// The stages can ask for PASS (a number; 0 unless a render feature draws with another), SKINNED, SHADOW (only depth is
// drawn) and LEVEL (600 low, 700 middle, 800 high, 900 ultra). A broken shader is told to the log and draws magenta.
class Shader final : public Asset
{
public:
    static std::unique_ptr<Asset> FromFile(const std::string& file);

    // By name, such as "Paint" for Content/Shaders/Paint.glsl.
    static Shader& Get(const std::string& name) { return Assets::Get<Shader>("Shaders/" + name + ".glsl"); }

    // Compiled when it is first asked for.
    ShaderProgram& Program(const ShaderVariant& variant = {});

    // Where a value lies among the data of an object, counted in fours of numbers, then in numbers.
    struct ObjectValue
    {
        int id;
        int four;
        int number;     // of a float; -1 for those that fill the four
        Vector4 normal; // when nobody gives one
    };
    const std::vector<ObjectValue>& ObjectValues() const { return objectValues; }

    // Fours of numbers that an object takes.
    int ObjectSize() const { return objectSize; }

    // The highest level that shaders may use from now on.
    static void SetLevel(int newLevel) { level = newLevel; }
    static int Level() { return level; }

private:
    struct Compiled
    {
        int key;
        std::unique_ptr<ShaderProgram> program;
    };

    void Read(const std::string& text, std::string* part);
    void ReadObjectValue(const std::string& line);
    std::string Source(bool isVertex, const ShaderVariant& variant) const;
    std::unique_ptr<ShaderProgram> Compile(const ShaderVariant& variant) const;

    static inline int level = 900;

    std::string file;
    std::string common;
    std::string vertex;
    std::string fragment;
    std::string objectDeclarations;
    std::string objectAssignments;
    std::vector<ObjectValue> objectValues;
    int objectSize = 4;
    int freeFour = 3; // whose numbers are given to floats next
    int freeNumber = 1;
    std::vector<Compiled> programs;
};
