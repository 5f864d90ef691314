#include "Engine/Picture/Shader.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"

#include <fmt/format.h>

#include <sstream>

static const AssetFiles shaderFiles{".glsl", Shader::FromFile};

namespace
{
constexpr const char* Beginning = R"(#version 300 es
precision highp float;
precision highp int;
precision highp sampler2D;
precision highp sampler2DShadow;
)";

constexpr const char* VertexBeginning = R"(#define VERTEX 1
#define passed out
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in uvec4 vertexBones;
layout(location = 5) in vec4 vertexWeights;
layout(location = 6) in vec3 vertexExtra;
)";

constexpr const char* FragmentBeginning = R"(#define FRAGMENT 1
#define passed in
)";

// All objects of a frame lie one after the other in a texture: the world matrix in three rows, then where the bones
// begin, then the shader's own values; floats fill the gaps. Bones are matrices in three rows, too. For Geometry.glsl
// the first gap tells where the matrix or the bones of the last picture lie.
constexpr const char* ObjectReading = R"(
uniform sampler2D _Objects;
uniform int _FirstObject;
vec4 DataAt(int i) { return texelFetch(_Objects, ivec2(i & 1023, i >> 10), 0); }
int objectStart;
vec3 TransformRows(int start, vec4 v)
{
    return vec3(dot(DataAt(start), v), dot(DataAt(start + 1), v), dot(DataAt(start + 2), v));
}
vec3 Posed(int poses, vec4 v)
{
#ifdef SKINNED
    vec3 result = vec3(0.0);
    for (int i = 0; i < 4; ++i)
        if (vertexWeights[i] > 0.0)
            result += vertexWeights[i] * TransformRows(poses + 3 * int(vertexBones[i]), v);
    return result;
#else
    return TransformRows(poses, v);
#endif
}
#ifdef SKINNED
vec3 ToWorld(vec4 v) { return Posed(int(DataAt(objectStart + 3).x), v); }
#else
vec3 ToWorld(vec4 v) { return Posed(objectStart, v); }
#endif
vec3 WorldPosition() { return ToWorld(vec4(vertexPosition, 1.0)); }
vec3 WorldNormal() { return normalize(ToWorld(vec4(vertexNormal, 0.0))); }
#define main ObjectMain
)";

const std::string Broken[2] = {R"(
uniform mat4 _ViewProjection;
void main() { gl_Position = _ViewProjection * vec4(vertexPosition, 1.0); }
)",
                               R"(
out vec4 colour;
void main() { colour = vec4(1.0, 0.0, 1.0, 1.0); }
)"};
}

std::unique_ptr<Asset> Shader::FromFile(const std::string& file)
{
    auto shader = std::make_unique<Shader>();
    shader->file = file;
    shader->Read(ContentFiles::Read(file), &shader->common);
    return shader;
}

void Shader::Read(const std::string& text, std::string* part)
{
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);)
    {
        if (line.starts_with("#vertex"))
            part = &vertex;
        else if (line.starts_with("#fragment"))
            part = &fragment;
        else if (line.starts_with("object "))
            ReadObjectValue(line);
        else if (line.starts_with("#include \""))
            Read(ContentFiles::Read("Shaders/" + line.substr(10, line.find('"', 10) - 10)), part);
        else
            *part += line + '\n';
    }
}

void Shader::ReadObjectValue(const std::string& line)
{
    std::istringstream words(line);
    std::string word, type, name;
    words >> word >> type >> name >> word;
    const bool hasNormal = !name.ends_with(';');
    if (!hasNormal)
        name.pop_back();

    ObjectValue value{ShaderValues::IdOf(name), objectSize, -1, {}};
    if (type == "float")
    {
        if (freeNumber == 4)
        {
            freeFour = objectSize++;
            freeNumber = 0;
        }
        value.four = freeFour;
        value.number = freeNumber++;
    }
    else
        ++objectSize;
    for (float* number : {&value.normal.x, &value.normal.y, &value.normal.z, &value.normal.w})
        if (hasNormal)
            words >> *number;
    const char* const numbers[] = {".x", ".y", ".z", ".w"};
    const char* part = type == "float" ? numbers[value.number] : type == "vec2" ? ".xy" : type == "vec3" ? ".xyz" : "";
    objectDeclarations += fmt::format("flat passed {} {};\n", type, name);
    objectAssignments += fmt::format("    {} = DataAt(objectStart + {}){};\n", name, value.four, part);
    objectValues.push_back(value);
}

std::string Shader::Source(bool isVertex, const ShaderVariant& variant) const
{
    std::string source = Beginning;
    source += fmt::format("#define LEVEL {}\n#define PASS {}\n", level, variant.pass);
    if (variant.isSkinned)
        source += "#define SKINNED 1\n";
    if (variant.isShadow)
        source += "#define SHADOW 1\n";
    source += isVertex ? VertexBeginning : FragmentBeginning;
    source += objectDeclarations;
    const bool readsObjects =
        isVertex && (!objectValues.empty() || vertex.find("WorldPosition()") != std::string::npos);
    if (readsObjects)
        source += ObjectReading;
    source += common;
    source += isVertex ? vertex : fragment;
    if (readsObjects)
        source += fmt::format("#undef main\nvoid main()\n{{\n    objectStart = _FirstObject + gl_InstanceID * {};\n{}"
                              "    ObjectMain();\n}}\n",
                              objectSize, objectAssignments);
    return source;
}

std::unique_ptr<ShaderProgram> Shader::Compile(const ShaderVariant& variant) const
{
    try
    {
        return std::make_unique<ShaderProgram>(Source(true, variant), Source(false, variant));
    }
    catch (const std::exception& error)
    {
        Log::Error("{}: {}", file, error.what());
        return std::make_unique<ShaderProgram>(Beginning + (VertexBeginning + Broken[0]), Beginning + Broken[1]);
    }
}

ShaderProgram& Shader::Program(const ShaderVariant& variant)
{
    const int key = level << 8 | variant.pass << 2 | variant.isSkinned << 1 | int(variant.isShadow);
    for (const Compiled& compiled : programs)
        if (compiled.key == key)
            return *compiled.program;
    return *programs.emplace_back(Compiled{key, Compile(variant)}).program;
}
