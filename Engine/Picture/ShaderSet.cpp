#include "Engine/Picture/ShaderSet.h"

#include "Engine/Picture/Material.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Window/Window.h"

static const AssetClass<ShaderSet> assetClass{"ShaderSet"};

void ShaderSet::Describe(Fields& fields)
{
    fields("materials", materials);
}

void ShaderSet::Compile()
{
    if (!Window::IsOpen())
        return;
    for (const Material* material : materials)
        if (material && material->GetShader())
            for (const bool isSkinned : {false, true})
                material->GetShader()->Program({.isSkinned = isSkinned});
}
