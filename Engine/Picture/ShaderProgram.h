#pragma once

#include "Engine/Picture/ShaderValues.h"

#include <cstdint>
#include <string>
#include <vector>

// A vertex and a fragment shader that run together.
class ShaderProgram
{
public:
    // Fails with a std::runtime_error that holds the compiler's messages.
    ShaderProgram(const std::string& vertexSource, const std::string& fragmentSource);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;

    // The next triangles are drawn by it. Each uniform takes its value from the first that has one.
    void Use(std::initializer_list<const ShaderValues*> values);

    // Sets one uniform of the program in use, if it has it.
    void SetInteger(int id, int value) const;

private:
    struct Uniform
    {
        int id;
        int location;
        uint32_t type;
        int unit; // of a texture
    };

    void ReadUniforms();
    static void Set(const Uniform& uniform, const ShaderValues::Value* value);

    uint32_t handle;
    std::vector<Uniform> uniforms;
};
