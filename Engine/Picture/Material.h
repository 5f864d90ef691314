#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Picture/ShaderValues.h"

#include <memory>
#include <string>

class Shader;

// How surfaces look: a shader and its values. Shared by all who use it.
//
//     {"class": "Material", "shader": "/Shaders/World.glsl", "values": {"_Color": "#ffd0a0"}}
class Material final : public Asset, public Tracked
{
public:
    // Anything but Opaque is drawn after the sky, from far to near.
    NAMED_MEMBER_ENUM(Blend, Opaque = 0, Transparent = 1, Add = 2, Multiply = 3)

    // How the depth that is already there decides. The numbers are those of the shader value "_ZTest", which goes
    // before this.
    NAMED_MEMBER_ENUM(DepthTest, LessOrEqual = 4, Greater = 5, Always = 8)

    // Marks the pixels that it covers, or is drawn only where none did.
    NAMED_MEMBER_ENUM(Stencil, None = 0, Mark = 1, Outside = 2)

    Material() = default;
    explicit Material(Shader& shader) : shader(&shader) {}

    // What renderers without a material use.
    static Material& Standard();

    // One's own, to be changed without changing the others. Takes itself off no renderer when it is destroyed.
    std::unique_ptr<Material> Copy(std::string name) const;

    // Of a copy; else the file's.
    const std::string& Name() const { return name.empty() ? FileName() : name; }

    Shader* GetShader() const { return shader; }
    ShaderValues& Values() { return values; }
    const ShaderValues& Values() const { return values; }

    // Whether its shader reads this value.
    bool Has(int id) const;

    // The shader's own where the material has none.
    Colour GetColour(int id) const;

    bool IsTransparent() const { return blend != Blend::Opaque; }
    bool CastsShadows() const { return castsShadows && !IsTransparent(); }

    // Higher ones are drawn later among opaque or transparent things.
    int Order() const { return order; }

    // Whether transparent things are drawn from far to near. Those that hardly cover what is behind them can do
    // without, and are drawn together.
    bool IsSorted() const { return isSorted; }

    // Tells materials apart, to draw like things together.
    int SortId() const { return sortId; }

    // Makes blending, depth and stencil as it wants them.
    void ApplyState() const;

    void Describe(Fields& fields) override;

private:
    static inline int lastSortId = 0;
    const int sortId = ++lastSortId;

    std::string name;
    Shader* shader = nullptr;
    ShaderValues values;
    Blend blend = Blend::Opaque;
    DepthTest depthTest = DepthTest::LessOrEqual;
    Stencil stencil = Stencil::None;
    int order = 0;
    bool isTwoSided = false;
    bool castsShadows = true;
    bool isSorted = true;
    bool hidesPixels = true; // what lies behind, by writing its depth; transparent ones never do
};
