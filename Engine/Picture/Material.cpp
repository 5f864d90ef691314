/*
 * Keeps a shader with its values and sets OpenGL up for drawing with them. Has and GetColour look
 * at the material's own values first, then at what the shader declares. ApplyState sets each state
 * that it governs on every call, so the material drawn before leaves nothing of these behind.
 */
#include "Engine/Picture/Material.h"

#include "Engine/Picture/Shader.h"

#include <GLES3/gl3.h>

#include <algorithm>

static const AssetClass<Material> assetClass{"Material"};

void Material::Describe(Fields& fields)
{
    fields("shader", shader)("values", values)("blend", blend)("depthTest", depthTest)("stencil", stencil)("order",
                                                                                                           order);
    fields("isTwoSided", isTwoSided)("castsShadows", castsShadows)("hidesPixels", hidesPixels)("isSorted", isSorted);
}

Material& Material::Standard()
{
    return Assets::Get<Material>("Materials/World");
}

std::unique_ptr<Material> Material::Copy(std::string name) const
{
    // The copy gets a sortId of its own, so lists tell the two apart. A new field has to be added
    // here too, or copies will have its default.
    auto copy = std::make_unique<Material>();
    copy->name = std::move(name);
    copy->shader = shader;
    copy->values = values;
    copy->blend = blend;
    copy->depthTest = depthTest;
    copy->stencil = stencil;
    copy->order = order;
    copy->isTwoSided = isTwoSided;
    copy->castsShadows = castsShadows;
    copy->hidesPixels = hidesPixels;
    copy->isSorted = isSorted;
    return copy;
}

bool Material::Has(int id) const
{
    if (values.Has(id) || !shader)
        return values.Has(id);
    const auto& known = shader->ObjectValues();
    return std::any_of(known.begin(), known.end(), [=](const Shader::ObjectValue& value) { return value.id == id; });
}

Colour Material::GetColour(int id) const
{
    if (!values.Has(id) && shader)
        for (const Shader::ObjectValue& value : shader->ObjectValues())
            if (value.id == id)
                return {value.normal.x, value.normal.y, value.normal.z, value.normal.w};
    return values.GetColour(id);
}

namespace
{
void Set(uint32_t capability, bool on)
{
    on ? glEnable(capability) : glDisable(capability);
}
}

void Material::ApplyState() const
{
    static const int depthTestId = ShaderValues::IdOf("_ZTest");
    // Shader values are floats, so the number is rounded: 5 means Greater, 8 Always, and anything
    // else ends as GL_LEQUAL below.
    const auto test =
        values.Has(depthTestId) ? static_cast<DepthTest>(RoundToInt(values.GetFloat(depthTestId))) : depthTest;
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(test == DepthTest::Always ? GL_ALWAYS : test == DepthTest::Greater ? GL_GREATER : GL_LEQUAL);
    glDepthMask(hidesPixels && !IsTransparent());
    Set(GL_CULL_FACE, !isTwoSided);

    Set(GL_BLEND, IsTransparent());
    // Multiply darkens what is there: 0.5 over 0.8 gives 0.4. The others weigh the colour by its
    // alpha, and Add keeps all that is behind. Alpha has its own factors so that cover builds up:
    // 0.5 over 0.5 gives 0.75.
    if (blend == Blend::Multiply)
        glBlendFunc(GL_DST_COLOR, GL_ZERO);
    else
        glBlendFuncSeparate(GL_SRC_ALPHA, blend == Blend::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                            GL_ONE_MINUS_SRC_ALPHA);

    Set(GL_STENCIL_TEST, stencil != Stencil::None);
    // Mark writes 1 where the depth test passes, and Outside draws where there is no 1. So what
    // marks has to be drawn first.
    glStencilFunc(stencil == Stencil::Mark ? GL_ALWAYS : GL_NOTEQUAL, 1, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, stencil == Stencil::Mark ? GL_REPLACE : GL_KEEP);
}
