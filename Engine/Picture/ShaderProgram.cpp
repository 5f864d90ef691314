#include "Engine/Picture/ShaderProgram.h"

#include "Engine/Picture/CubeTexture.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

#include <stdexcept>

namespace
{
uint32_t Compile(uint32_t kind, const std::string& source)
{
    const uint32_t shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (isCompiled)
        return shader;
    char message[2048] = "";
    glGetShaderInfoLog(shader, sizeof(message), nullptr, message);
    glDeleteShader(shader);
    throw std::runtime_error(message);
}
}

ShaderProgram::ShaderProgram(const std::string& vertexSource, const std::string& fragmentSource)
{
    const uint32_t vertex = Compile(GL_VERTEX_SHADER, vertexSource);
    const uint32_t fragment = Compile(GL_FRAGMENT_SHADER, fragmentSource);
    handle = glCreateProgram();
    glAttachShader(handle, vertex);
    glAttachShader(handle, fragment);
    glLinkProgram(handle);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint isLinked = 0;
    glGetProgramiv(handle, GL_LINK_STATUS, &isLinked);
    if (!isLinked)
    {
        char message[2048] = "";
        glGetProgramInfoLog(handle, sizeof(message), nullptr, message);
        glDeleteProgram(handle);
        throw std::runtime_error(message);
    }
    ReadUniforms();
}

ShaderProgram::~ShaderProgram()
{
    if (Window::IsOpen())
        glDeleteProgram(handle);
}

void ShaderProgram::ReadUniforms()
{
    glUseProgram(handle);
    GLint count = 0;
    glGetProgramiv(handle, GL_ACTIVE_UNIFORMS, &count);
    int units = 0;
    for (GLint i = 0; i < count; ++i)
    {
        char name[128];
        GLint size;
        Uniform uniform{};
        glGetActiveUniform(handle, i, sizeof(name), nullptr, &size, &uniform.type, name);
        uniform.id = ShaderValues::IdOf(name);
        uniform.location = glGetUniformLocation(handle, name);
        if (uniform.type == GL_SAMPLER_2D || uniform.type == GL_SAMPLER_2D_SHADOW || uniform.type == GL_SAMPLER_CUBE)
            glUniform1i(uniform.location, uniform.unit = units++);
        uniforms.push_back(uniform);
    }
}

void ShaderProgram::Use(std::initializer_list<const ShaderValues*> values)
{
    glUseProgram(handle);
    for (const Uniform& uniform : uniforms)
    {
        const ShaderValues::Value* found = nullptr;
        for (const ShaderValues* some : values)
            if (some && (found = some->Find(uniform.id)))
                break;
        Set(uniform, found);
    }
}

void ShaderProgram::Set(const Uniform& uniform, const ShaderValues::Value* value)
{
    static const ShaderValues::Value none{};
    const Vector4& vector = (value ? value : &none)->vector;
    switch (uniform.type)
    {
    case GL_FLOAT:
        return glUniform1f(uniform.location, vector.x);
    case GL_FLOAT_VEC2:
        return glUniform2f(uniform.location, vector.x, vector.y);
    case GL_FLOAT_VEC3:
        return glUniform3f(uniform.location, vector.x, vector.y, vector.z);
    case GL_FLOAT_VEC4:
        return glUniform4f(uniform.location, vector.x, vector.y, vector.z, vector.w);
    case GL_FLOAT_MAT4:
        return glUniformMatrix4fv(uniform.location, 1, false, (value ? value : &none)->matrix.m[0]);
    case GL_SAMPLER_2D:
    case GL_SAMPLER_2D_SHADOW:
    case GL_SAMPLER_CUBE:
        Texture* texture = value ? value->texture.Get() : nullptr;
        const bool isCube = uniform.type == GL_SAMPLER_CUBE;
        if (!texture || texture->IsCube() != isCube)
            texture = isCube ? &CubeTexture::White() : &Texture::White();
        texture->Bind(uniform.unit);
    }
}

void ShaderProgram::SetInteger(int id, int value) const
{
    for (const Uniform& uniform : uniforms)
        if (uniform.id == id)
            glUniform1i(uniform.location, value);
}
